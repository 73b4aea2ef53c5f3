import type { ReactNode } from 'react';
import type { Animated, StyleProp, ViewStyle } from 'react-native';
import { TabView } from 'react-native-tab-view';

export interface PageRowProps {
  /** The pages' keys, in their order. */
  pages: readonly string[];
  index: number;
  animates: boolean;
  /** Asks for another page, as soon as it is known which. */
  onTurn: (index: number) => void;
  /** Stands above the pages. `position` tells where they are, also between two of them. */
  renderBar: (position: Animated.AnimatedInterpolation<number>) => ReactNode;
  /** Called for a page once it is first shown. */
  renderPage: (index: number) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Pages side by side. */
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
