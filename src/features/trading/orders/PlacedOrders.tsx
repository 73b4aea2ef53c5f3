/*
 * Shows the open orders of the signed-in user, with tabs for the traded pair or all pairs.
 * `useOpenOrders` supplies the live list, which is filtered here and then passed to the cards.
 * Route parameters can select the tab for all pairs, after which the user's presses decide.
 * Canceling one order or all of the pair runs through `cancelOrders`, which asks first; nothing is
 * removed from the list here, since the live data does that.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { useOpenOrders } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { OutdatedNote } from '@/ui/lists/OutdatedNote';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { UnderlinedTab } from '../manual/UnderlinedTab';
import { tradingIds } from '../testIds';
import { cancelOrders } from './cancelOrders';
import { ManualOpenOrderCard } from './ManualOpenOrderCard';
import { cancelQuestion } from './orderFigures';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 12, fontSize: 16, fontWeight: '700', color: theme.accent },
    filter: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 20 },
    cancelAll: { height: 40, marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4 },
    small: { fontSize: 13, color: theme.accentSub },
    note: { marginTop: 12 },
    more: { height: 48, alignItems: 'center', justifyContent: 'center' },
  });

/** Number of cards at first, and of those that each press on "more" adds. */
const STEP = 20;

/** Whether the orders of all pairs are listed, as the user or the page that led here wants it. */
function useAllPairs() {
  // `currentPairTab` alone isn't enough to notice a visit: two visits in a row may carry the same
  // value, and the choice made in between would then remain.
  const { currentPairTab, routeId } = useRouteParams<'BUY_SELL'>();
  const [isAll, setAll] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit has a `routeId` of its own
  useEffect(() => {
    // Any value selects all pairs, whatever it says. Without one the present choice stays, which
    // at first is the current pair.
    if (currentPairTab !== undefined) setAll(true);
  }, [currentPairTab, routeId]);
  return [isAll, setAll] as const;
}

/**
 * Draws a limited number of cards and adds more on demand, so that a long list doesn't mount all
 * of them at once.
 */
function OrderCards({ orders }: { orders: readonly SpotOrder[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const api = useTradeAPI();
  const [most, setMost] = useState(STEP);
  // Memoized because each `ManualOpenOrderCard` gets it: a new function on each render would
  // redraw every card whenever the live list changes.
  const cancel = useCallback(
    (order: SpotOrder) => void cancelOrders([order], cancelQuestion(order, $st), api, $st),
    [api, $st],
  );
  // With 45 orders, 20 cards are drawn and the button counts 25 more; after one press it is 40 and
  // 5, and after the next the button is gone.
  return (
    <>
      {orders.slice(0, most).map((order) => (
        <ManualOpenOrderCard key={order.id} order={order} onCancel={cancel} />
      ))}
      {orders.length > most && (
        <TouchableOpacity style={styles.more} onPress={() => setMost(most + STEP)}>
          <Text style={styles.small}>{$st('manual_more_orders', { count: orders.length - most })}</Text>
        </TouchableOpacity>
      )}
    </>
  );
}

/** The user's orders that wait for their price: of the pair that is traded, or of all. */
export function PlacedOrders({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const api = useTradeAPI();
  const { userId } = useAccountInfo();
  const [isAll, setAll] = useAllPairs();
  const live = useOpenOrders();
  const pair = `${symbol.baseDisplay}/${symbol.quoteDisplay}`;
  // Compares the symbol and not the displayed names. While nothing has been loaded `live.data` is
  // undefined and stays so, which keeps "not known yet" distinct from "no orders".
  const orders = isAll ? live.data : live.data?.filter((order) => order.symbol === symbol.symbol);
  // Stands after the hooks, because React needs them to run in the same order on each render,
  // signed in or not.
  if (!userId) return null;

  // Cancels the orders that were listed at the moment of the press; those that arrive while the
  // question is open aren't included. The question names the traded pair, which is why the button
  // appears only while that pair's tab is selected.
  const cancelAll = (open: readonly SpotOrder[]) => {
    const question = $st('trading_confirmCancelAllOrders_1', { count: open.length, tradePairType: pair });
    void cancelOrders(open, question, api, $st);
  };
  // `isAll` and the name are compared as booleans, so exactly one of the two tabs is selected.
  const tab = (name: 'current' | 'all', text: string) => (
    <UnderlinedTab
      testID={tradingIds.orders(name)}
      text={text}
      isSelected={isAll === (name === 'all')}
      color={theme.primary}
      onPress={() => setAll(name === 'all')}
    />
  );
  // The note and the loader get the live state with the filtered data, so the empty text also
  // appears when only other pairs have orders. The key on `OrderCards` changes with the tab, which
  // mounts it anew and brings the number of cards back to `STEP`.
  return (
    <View>
      <Text role="heading" style={styles.title}>
        {$st('trading_placed_order')}
      </Text>
      <View style={styles.filter} role="tablist">
        {tab('current', pair)}
        {tab('all', $st('manual_all_pair'))}
        {!isAll && orders && orders.length > 0 && (
          <TouchableOpacity testID={tradingIds.cancelAll} style={styles.cancelAll} onPress={() => cancelAll(orders)}>
            <Icon name="trash" size={16} color={theme.accentSub} />
            <Text style={styles.small}>{$st('manual_cancel_all')}</Text>
          </TouchableOpacity>
        )}
      </View>
      <OutdatedNote of={{ ...live, data: orders }} style={styles.note} />
      <Loaded of={{ ...live, data: orders }} height={160} empty={$st('trading_noOrders')}>
        {(open) => <OrderCards key={String(isAll)} orders={open} />}
      </Loaded>
    </View>
  );
}
