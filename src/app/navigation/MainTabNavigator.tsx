/*
 * Draws the five main tabs with their bar and does the work that belongs to the start of the main
 * page. TABS drives the screens, labels and pictures, while the bar's look comes from the theme
 * and the safe area. On mount a page stored before a restart is read and opened once. Focusing a
 * tab plays its picture through a handle that the picture itself has left in a shared ref, and
 * pressing the home tab while it is open sends a refresh command.
 */
import {
  BottomTabBar,
  type BottomTabBarProps,
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { useNavigation } from '@react-navigation/native';
import { type Ref, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { forkJoin } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { RouterResolver } from '@/core/navigation/RouterResolver';
import { fullRoute, isRoute, MainRouterName, MainTabRouterName } from '@/core/navigation/routes';
import { navigationIds } from '@/core/navigation/testIds';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useTheme } from '@/core/theme/useTheme';
import { EventType, HomePageEvent } from '@/features/home';
import { useMarketsNewListing, useMarketsNewListingInitial } from '@/features/markets';
import { useChangeAppleBindEmail } from '@/features/sign-in/hooks/useChangeAppleBindEmail';
import { ComingSoon } from '@/ui/ComingSoon';
import { TabIcon, type TabIconHandle, type TabIconName } from '@/ui/icons/TabIcon';
import { ownSize } from '@/ui/text/ownSize';
import { initialRouteNameInfo } from './initialRoute';
import { keptInTabs } from './keptPages';
import { PricesStopped } from './PricesStopped';
import { tabScreens } from './screens';

const Tab = createBottomTabNavigator();

/**
 * The order here is the order in the bar. LABEL_SIZE divides the screen by five, so it has to
 * change along with the number of tabs.
 */
const TABS = [
  { name: MainTabRouterName.ZORVIK, label: 'tabBar_zorvik', icon: 'zorvik' },
  { name: MainTabRouterName.MARKET, label: 'tabBar_market', icon: 'market' },
  { name: MainTabRouterName.TRADE, label: 'tabBar_bot', icon: 'trade' },
  { name: MainTabRouterName.BUY_SELL, label: 'tabBar_buy_sell', icon: 'swap' },
  { name: MainTabRouterName.ACCOUNT, label: 'tabBar_account', icon: 'account' },
] as const;

/**
 * Letter size at which the names of five tabs stand side by side, also where a browser shows its pages twice as large.
 * The longest name is 4.8 times as wide as its letters are high, and the bar keeps 10 points free around each.
 */
const LABEL_SIZE = Math.min(12, (AppConstants.screenWidth / 5 - 10) / 4.8);

const styles = StyleSheet.create({
  label: { fontFamily: 'Roboto', fontSize: LABEL_SIZE, lineHeight: 16, fontWeight: '500', ...ownSize },
  icon: { height: 26 },
  dot: { position: 'absolute', top: -1, right: -1, width: 6, height: 6, borderRadius: 6 },
});

interface IconProps {
  icon: TabIconName;
  focused: boolean;
  color: string;
  hasDot?: boolean;
  handle: Ref<TabIconHandle>;
}

/**
 * The bar draws this twice for each tab, once focused and once not. Only the focused copy passes
 * its handle on, since otherwise both would write to the same place and the wrong picture might
 * move. The dot belongs to the unfocused copy, so it is hidden while its tab is open.
 */
function TabBarIcon({ icon, focused, color, hasDot, handle }: IconProps) {
  const theme = useTheme();
  return (
    <View>
      <TabIcon ref={focused ? handle : undefined} name={icon} focused={focused} color={color} />
      {hasDot && !focused && (
        <View testID={navigationIds.tabDot} style={[styles.dot, { backgroundColor: theme.red }]} />
      )}
    </View>
  );
}

/**
 * The bottom inset is added to the height and again as padding, so icon and label keep the full
 * NavigatorBarHeight. With an inset of 34 the bar grows by 34 and leaves those 34 empty.
 */
function useBarOptions(): BottomTabNavigationOptions {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  return {
    headerShown: false,
    tabBarAllowFontScaling: false,
    tabBarActiveTintColor: theme.primary,
    tabBarInactiveTintColor: theme.accentSub,
    tabBarLabelPosition: 'below-icon',
    tabBarLabelStyle: styles.label,
    tabBarIconStyle: styles.icon,
    tabBarStyle: {
      height: AppConstants.NavigatorBarHeight + bottom,
      // Each tab has 5 points of padding of its own.
      paddingTop: 0,
      paddingBottom: bottom,
      backgroundColor: theme.bg,
      borderTopWidth: 0,
      elevation: 0,
    },
    sceneStyle: { backgroundColor: theme.c_FFFFFF_3 },
  };
}

/**
 * The note comes before the bar and so stands right above it, taking no room while it draws
 * nothing.
 */
const drawBar = (props: BottomTabBarProps) => (
  <>
    <PricesStopped />
    <BottomTabBar {...props} />
  </>
);

/** Returns to the page where the user was after a restart that changed the edition. */
function useReturnAfterRestart(): void {
  const navigation = useNavigation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new navigation object is a new start
  useEffect(() => {
    // forkJoin emits once, after both reads are complete, so the name never arrives without its
    // parameters.
    const reading = forkJoin([
      LocalStorageManager.get(LocalStorageKey.BACK_ROUTER_NAME),
      LocalStorageManager.getObject(LocalStorageKey.BACK_ROUTER_PARAMS, {}),
    ]).subscribe(([stored, params]) => {
      // The empty string written below counts as nothing stored, just like a missing value.
      if (!stored) return;
      const route = fullRoute(stored);
      // Cleared before the name is checked, so even a name that is no route is tried only once.
      // The parameters may stay, as they are not used without a name.
      void LocalStorageManager.set(LocalStorageKey.BACK_ROUTER_NAME, '');
      // A stored name can be one that the app doesn't know; then the user stays on the first tab.
      if (isRoute(route)) navigate(route, params);
    });
    // If the tabs go away before the reading ends, nothing is opened any more.
    return () => reading.unsubscribe();
  }, [navigation]);
}

/** Loads the home page anew at a second press on its tab. */
const homeListeners = {
  // The event comes before the tab changes, so the state still shows the page on which the press
  // happened. A press from the market tab therefore only switches to home, and a press on home
  // itself refreshes it.
  tabPress: () => {
    const top = RouterResolver.getTopRouteName(navigationRef.getRootState());
    const isHomeOpen = top === MainTabRouterName.ZORVIK || top === MainRouterName.main;
    if (isHomeOpen) HomePageEvent.instance.sendCommand({ type: EventType.refreshPage, value: '' });
  },
};

export function MainTabNavigator() {
  const $st = useStr();
  const barOptions = useBarOptions();
  // The bar keeps both forms of every tab's picture drawn and only fades between them, so the pictures are told when to
  // move.
  const pictures = useRef<Partial<Record<MainTabRouterName, TabIconHandle | null>>>({});
  useReturnAfterRestart();
  useChangeAppleBindEmail();
  useMarketsNewListingInitial();
  const { marketNewDot } = useMarketsNewListing();
  return (
    <Tab.Navigator
      initialRouteName={initialRouteNameInfo.main}
      backBehavior="none"
      screenOptions={barOptions}
      tabBar={drawBar}
      {...keptInTabs}
    >
      {TABS.map(({ name, label, icon }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={tabScreens[name] ?? ComingSoon}
          listeners={{
            ...(name === MainTabRouterName.ZORVIK && homeListeners),
            // The handle is looked up when the event comes, since pictures mount after the
            // listeners are made. Without a mounted picture nothing plays.
            focus: () => pictures.current[name]?.play(),
          }}
          options={{
            title: $st(label),
            tabBarButtonTestID: navigationIds.tab(name),
            // The bar calls this for each of the two forms, and its state says which one is being
            // drawn.
            tabBarIcon: (state) => (
              <TabBarIcon
                {...state}
                icon={icon}
                hasDot={name === MainTabRouterName.MARKET && marketNewDot}
                handle={(handle) => {
                  // React passes null when a picture unmounts, which is why entries may be null.
                  // Writing to the ref causes no new render.
                  pictures.current[name] = handle;
                }}
              />
            ),
          }}
        />
      ))}
    </Tab.Navigator>
  );
}
