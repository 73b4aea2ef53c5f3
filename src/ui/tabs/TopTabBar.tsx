/*
 * Draws the titles of a top-tab navigator and a short mark that follows the swipe between pages.
 * Each tab reports its layout, the middles are kept in state, and the navigator's animated
 * `position` is mapped onto them, so the mark moves without a new render for each step. A press
 * goes through the `tabPress` event before it changes the page.
 */
import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { useState } from 'react';
import { Animated, type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

const MARK_WIDTH = 6;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { zIndex: 1, paddingHorizontal: 10, backgroundColor: theme.c_F8F9FB_1 },
    tabs: { height: AppConstants.NavigatorTopBarHeight, flexDirection: 'row' },
    tab: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 4, alignItems: 'center', justifyContent: 'center' },
    title: { fontSize: 14, lineHeight: 28, color: theme.c_6E727D_1 },
    badge: { position: 'absolute', top: -6, left: '100%', marginLeft: -8 },
    current: { fontSize: 20, fontWeight: '700', color: theme.colorTextAccent },
    mark: {
      position: 'absolute',
      left: 0,
      bottom: 6,
      width: MARK_WIDTH,
      height: 3,
      borderRadius: 21,
      backgroundColor: theme.colorText7,
    },
  });

/**
 * The tab bar for the app's top-tab navigators: `tabBar={(props) => <TopTabBar {...props} />}`. Long titles get more
 * room.
 */
export function TopTabBar(props: MaterialTopTabBarProps & { style?: StyleProp<ViewStyle> }) {
  const { state, descriptors, navigation, position, style } = props;
  const styles = useStyle(createStyles);
  // Middle of each tab, in points from the row's left edge, by the index of its route. Tabs that
  // haven't been laid out yet are missing.
  const [middles, setMiddles] = useState<Readonly<Record<number, number>>>({});
  const open = (key: string, name: string, isCurrent: boolean) => {
    // Sent for the current tab as well, so listeners can react to a press on it. A listener that
    // calls `preventDefault` keeps the page from changing.
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    if (!isCurrent && !event.defaultPrevented) navigation.navigate(name);
  };
  // Several tabs can report before the next render, so each update builds on the latest record;
  // otherwise one would overwrite another. A tab at 100 with a width of 60 gets the middle 130.
  const measure =
    (index: number) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setMiddles((known) => ({ ...known, [index]: layout.x + layout.width / 2 }));
  // Left edges of the mark: a middle of 130 gives 130 - 3 = 127.
  const places = state.routes.map((_, index) => (middles[index] ?? 0) - MARK_WIDTH / 2);
  // An interpolation needs at least two points, so a single tab gets a fixed place.
  const translateX =
    places.length > 1
      ? position.interpolate({ inputRange: places.map((_, index) => index), outputRange: places })
      : (places[0] ?? 0);
  return (
    <View style={[styles.bar, style]}>
      <View role="tablist" style={styles.tabs}>
        {state.routes.map(({ key, name }, index) => {
          const { title, tabBarLabel, tabBarBadge, tabBarButtonTestID } = descriptors[key]?.options ?? {};
          const selected = index === state.index;
          return (
            <TouchableOpacity
              key={key}
              testID={tabBarButtonTestID}
              accessibilityRole="tab"
              aria-selected={selected}
              style={styles.tab}
              onPress={() => open(key, name, selected)}
              onLayout={measure(index)}
            >
              <View>
                <Text numberOfLines={1} style={[styles.title, selected && styles.current]}>
                  {typeof tabBarLabel === 'string' ? tabBarLabel : (title ?? name)}
                </Text>
                {tabBarBadge && !selected && <View style={styles.badge}>{tabBarBadge()}</View>}
              </View>
            </TouchableOpacity>
          );
        })}
        {middles[state.index] !== undefined && <Animated.View style={[styles.mark, { transform: [{ translateX }] }]} />}
      </View>
    </View>
  );
}
