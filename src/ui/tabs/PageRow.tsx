import type { ReactNode } from 'react';
import type { Animated, StyleProp, ViewStyle } from 'react-native';
import { TabView } from 'react-native-tab-view';

export interface PageRowProps {
  /** Keys of the pages, in their order. */
  pages: readonly string[];
  index: number;
  animates: boolean;
  /** Called with the next page as soon as it is certain. */
  onTurn: (index: number) => void;
  /** Draws the part above the pages. `position` has values between two pages while the user drags. */
  renderBar: (position: Animated.AnimatedInterpolation<number>) => ReactNode;
  /** Draws a page. Called for the first time when the page is first shown. */
  renderPage: (index: number) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Pages side by side, which the user can swipe. */
export function PageRow({ pages, index, animates, onTurn, renderBar, renderPage, style }: PageRowProps) {
  return (
    <TabView
      lazy
      navigationState={{ index, routes: pages.map((key, position) => ({ key, position })) }}
      animationEnabled={animates}
      keyboardDismissMode="on-drag"
      style={style}
      onIndexChange={onTurn}
      renderTabBar={({ position }) => renderBar(position)}
      renderScene={({ route }) => renderPage(route.position)}
    />
  );
}
