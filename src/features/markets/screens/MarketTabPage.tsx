/*
 * Builds the MARKET tab from four inner tabs under a bar of its own. `MarketTabPage` gets the
 * market view first and provides it through `marketContext`, so the navigator and its pages exist
 * only once there is a view. `MarketTabBar` follows the navigator's state: from the current route
 * it reports the page and decides whether the search button is shown. Marks for new listings come
 * from `useMarketsNewListing`, one for the whole tab and one for the inner tab.
 */
import { createMaterialTopTabNavigator, type MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ToolsPage } from '@/features/charts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import { ownSize } from '@/ui/text/ownSize';
import { UnseenTitle } from '@/ui/text/UnseenTitle';
import { useMarketView } from '../hooks/useMarketView';
import { marketContext } from '../marketContext';
import { useMarketsNewListing, useReadOnFocus } from '../newListings';
import { MarketSpotTabView } from '../parts/MarketSpotTabView';
import { NewListingPage } from '../parts/NewListingPage';
import { TopTabNewBadge } from '../parts/TopTabNewBadge';
import { RankPage } from '../rank/RankPage';
import { MarketRouterName } from '../routes';
import { marketIds } from '../testIds';

/**
 * The same constants name the screens below and are compared with the current route in the bar. A
 * literal in one of the two places could let them drift apart.
 */
const { spot, new_listing, rank, tools } = MarketRouterName;

/**
 * Created once, outside the component. A navigator made during a render would be a new component
 * type each time, and React would mount all tabs anew and lose their state.
 */
const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    bar: { flexDirection: 'row' },
    tabs: { flex: 1, backgroundColor: theme.bg, ...ownSize },
    search: { width: 50, alignItems: 'center', justifyContent: 'center' },
    scene: { backgroundColor: theme.bg },
  });

function openSearch(): void {
  // The report isn't awaited, so the search opens without waiting for it.
  void ReportManager.report('picks_search_app');
  navigate(MainRouterName.HomeSearchPage);
}

/** Bar of the MARKET tab. The search stands only beside lists of markets, not beside rankings and tools. */
function MarketTabBar(props: MaterialTopTabBarProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Falls back to the first tab if the index points to no route.
  const current = props.state.routes[props.state.index]?.name ?? spot;
  // The effect depends on the name alone. It runs for the first tab and after each change of tab,
  // but not when the bar is drawn again for another reason.
  useEffect(() => ReportUtils.marketPageTypeSelected(current), [current]);
  return (
    <View style={styles.bar}>
      <TopTabBar {...props} style={styles.tabs} />
      {(current === spot || current === new_listing) && (
        <TouchableOpacity
          testID={marketIds.search}
          accessibilityLabel={$st('search')}
          style={styles.search}
          onPress={openSearch}
        >
          <Icon name="search" size={22} />
        </TouchableOpacity>
      )}
    </View>
  );
}

/** The MARKET tab: live markets, new ones, rankings and tools. */
export default function MarketTabPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const view = useMarketView();
  const news = useMarketsNewListing();
  // Goes by the focus of the whole MARKET tab, not by that of the inner tab with new listings. The
  // badge on that inner tab depends on a separate flag.
  useReadOnFocus(useIsFocused(), news.marketNewDot, news.setMarketNewDotRead);
  // This return must stay below all the hooks, because React needs the same hooks in every render.
  // It also keeps the pages inside from reading the context before there is a view.
  if (!view) return <View style={styles.page} />;
  // With `lazy`, an inner tab is rendered only when it is first opened. With `backBehavior` set to
  // none, going back leaves the MARKET tab's inner tabs as they are instead of returning to an
  // earlier one. `tabBar` is a plain render function, so it returns `MarketTabBar` as an element,
  // which lets the bar use hooks.
  return (
    <marketContext.Provider value={view}>
      <View style={[styles.page, { paddingTop: top }]}>
        <UnseenTitle text={$st('tabBar_market')} />
        <Tab.Navigator
          backBehavior="none"
          tabBar={(props) => <MarketTabBar {...props} />}
          screenLayout={(page) => <TopTabPage {...page} />}
          // Swipes are left to the pages inside, which turn by them.
          screenOptions={{ lazy: true, swipeEnabled: false, sceneStyle: styles.scene }}
        >
          <Tab.Screen
            name={spot}
            component={MarketSpotTabView}
            options={{ title: $st('trade_spot'), tabBarButtonTestID: marketIds.tab(spot) }}
          />
          <Tab.Screen
            name={new_listing}
            component={NewListingPage}
            options={{
              title: $st('market_page_tab_new_listing'),
              tabBarButtonTestID: marketIds.tab(new_listing),
              tabBarBadge: news.marketNewListingTopTabNewDot ? () => <TopTabNewBadge /> : undefined,
            }}
          />
          <Tab.Screen
            name={rank}
            component={RankPage}
            options={{ title: $st('market_page_tab_indicator_rank'), tabBarButtonTestID: marketIds.tab(rank) }}
          />
          <Tab.Screen
            name={tools}
            component={ToolsPage}
            options={{ title: $st('tab_tools'), tabBarButtonTestID: marketIds.tab(tools) }}
          />
        </Tab.Navigator>
      </View>
    </marketContext.Provider>
  );
}
