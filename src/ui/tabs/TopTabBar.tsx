import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { Animated, StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useComponentSize } from '../layout/useComponentSize';
import { Text } from '../text/Text';

const MARK_WIDTH = 6;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { zIndex: 1, paddingHorizontal: 10, backgroundColor: theme.c_F8F9FB_1 },
    tabs: { height: AppConstants.NavigatorTopBarHeight, flexDirection: 'row' },
    tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    title: { fontSize: 14, lineHeight: 28, color: theme.c_6E727D_1 },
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

/** The tab bar of the app's top-tab navigators: `tabBar={(props) => <TopTabBar {...props} />}`. */
export function TopTabBar({ state, descriptors, navigation, position }: MaterialTopTabBarProps) {
  const styles = useStyle(createStyles);
  const [{ width }, onLayout] = useComponentSize();
  const tabWidth = width / state.routes.length;
  const open = (key: string, name: string, isCurrent: boolean) => {
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    if (!isCurrent && !event.defaultPrevented) navigation.navigate(name);
  };
  return (
    <View style={styles.bar}>
      <View role="tablist" style={styles.tabs} onLayout={onLayout}>
        {state.routes.map(({ key, name }, index) => {
          const { title, tabBarLabel, tabBarButtonTestID } = descriptors[key]?.options ?? {};
          const selected = index === state.index;
          return (
            <TouchableOpacity
              key={key}
              testID={tabBarButtonTestID}
              accessibilityRole="tab"
              aria-selected={selected}
              style={styles.tab}
              onPress={() => open(key, name, selected)}
            >
              <Text numberOfLines={1} style={[styles.title, selected && styles.current]}>
                {typeof tabBarLabel === 'string' ? tabBarLabel : (title ?? name)}
              </Text>
            </TouchableOpacity>
          );
        })}
        {width > 0 && (
          <Animated.View
            style={[
              styles.mark,
              {
                transform: [
                  {
                    translateX: Animated.add(Animated.multiply(position, tabWidth), (tabWidth - MARK_WIDTH) / 2),
                  },
                ],
              },
            ]}
          />
        )}
      </View>
    </View>
  );
}
