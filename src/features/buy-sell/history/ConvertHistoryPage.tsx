/*
 * Shows the order history in three tabs, for purchases, sales and conversions. Each tab loads its
 * own orders, turns the exchange's records into the common shape `HistoryOrder`, and hands them to
 * the same list, which draws a card for each. Purchases take a path of their own, since they are
 * joined with card payments and need the configured error texts. Sales and conversions share one
 * query that differs only in its mode.
 */
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { LiveData } from '@/core/useLive';
import type { ConvertOrderMode } from '@/lib/trade/wireOneStep';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { refreshStateOf } from '@/ui/lists/refreshStateOf';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import { PillTabs } from '../parts/PillTabs';
import { BuySellScreenName } from '../routes';
import { joinCardPayments } from './cardPayments';
import { OrderHistoryCard } from './OrderHistoryCard';
import { type HistoryOrder, purchase, saleOrConversion } from './orderTexts';
import { useOrderHistory } from './useOrderHistory';

const styles = StyleSheet.create({
  list: { flex: 1 },
  end: { paddingBottom: 24 },
  scene: { backgroundColor: 'transparent' },
});

/**
 * These route names also name the tabs, so `PillTabs` receives them through the navigator's state.
 */
const { buy, sell, convert } = BuySellScreenName;
const Tab = createMaterialTopTabNavigator();

/**
 * Orders that haven't come yet are drawn as an empty list. `refreshState` is worked out from the
 * whole live value, not from that list, so it can still tell loading from having no orders.
 */
function OrderList({ orders }: { orders: LiveData<readonly HistoryOrder[]> }) {
  const $st = useStr();
  return (
    <RefreshFlatList
      style={styles.list}
      contentContainerStyle={styles.end}
      data={orders.data ?? []}
      refreshState={refreshStateOf(orders)}
      footerEmptyDataText={$st('convert_history_none')}
      onHeaderRefresh={orders.reload}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <OrderHistoryCard order={item} />}
    />
  );
}

/** Orders as the list shows them. The same answer gives the same list, so that only changes are drawn again. */
function useShown<T>(
  orders: LiveData<readonly T[]>,
  toShown: (order: T) => HistoryOrder,
): LiveData<readonly HistoryOrder[]> {
  // `toShown` is a new function at each draw. As a dependency it would rebuild the list each time,
  // and the memoized cards would get new orders and be drawn again.
  const { data } = orders;
  // biome-ignore lint/correctness/useExhaustiveDependencies: it says the same at each draw
  const shown = useMemo(() => data?.map(toShown), [data]);
  // Only the data is replaced. The remaining fields, such as `reload`, pass through for the list
  // to use.
  return { ...orders, data: shown };
}

/**
 * The mode is used twice, as the name of the history and as the filter of the query, and the two
 * must agree.
 */
function useConvertOrders(mode: ConvertOrderMode) {
  const $st = useStr();
  const api = useTradeAPI();
  return useShown(
    useOrderHistory(mode, () => api.queryConvertOrders({ mode })),
    (order) => saleOrConversion(order, $st),
  );
}

/**
 * The tab components are defined outside the page, so they stay the same between draws. Functions
 * made inside it would count as new components, and the lists would be mounted afresh.
 */
const SellList = () => <OrderList orders={useConvertOrders('sell')} />;
const ConvertList = () => <OrderList orders={useConvertOrders('convert')} />;

function BuyList() {
  const $st = useStr();
  const api = useTradeAPI();
  // Without configured texts an empty table is passed on, so `purchase` needs no check for
  // undefined.
  const texts = useGlobalConfig((config) => config.errorMap?.ach) ?? {};
  const orders = useOrderHistory('buy', () => joinCardPayments(api.getBuyCryptoOrderHistory()));
  return <OrderList orders={useShown(orders, (order) => purchase(order, texts, $st))} />;
}

/** Page with all purchases, sales and conversions, also those that are still under way. */
export default function ConvertHistoryPage() {
  // With `lazy`, a tab is mounted when it is first opened, and its orders are asked for only then.
  // With `backBehavior` "none", going back leaves the page instead of returning to an earlier tab.
  const $st = useStr();
  return (
    <TitledPage title={$st('buy_sell_history')}>
      <Tab.Navigator
        backBehavior="none"
        tabBar={(props) => <PillTabs {...props} />}
        screenLayout={(page) => <TopTabPage {...page} />}
        screenOptions={{ lazy: true, sceneStyle: styles.scene }}
      >
        <Tab.Screen name={buy} component={BuyList} />
        <Tab.Screen name={sell} component={SellList} />
        <Tab.Screen name={convert} component={ConvertList} />
      </Tab.Navigator>
    </TitledPage>
  );
}
