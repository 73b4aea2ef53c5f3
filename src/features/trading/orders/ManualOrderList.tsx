/*
 * Lists finished manual orders page by page, each drawn by a `ManualHistoryOrderCard`. The hook
 * gives `useTokenPages` a function that reads one page and a stream of orders that have just
 * ended, and the component spreads the resulting list source into `CommonRefreshList`. A change of
 * pair makes a new read function.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { ListSource } from '@/lib/common/listSource';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { isBotRunning } from '@/lib/trade/orderStates';
import { ManualOrderStatus } from '@/lib/trade/vocabulary';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { ManualHistoryOrderCard } from './ManualHistoryOrderCard';

const PAGESIZE = 20;
const styles = StyleSheet.create({ row: { paddingHorizontal: 16 } });

/**
 * Serves both as the key of a row and as the id by which pages are told apart, so it must be
 * unique among the listed orders.
 */
const idOf = ({ id }: SpotOrder) => id;
const renderOrder = ({ item }: { item: SpotOrder }) => (
  <View style={styles.row}>
    <ManualHistoryOrderCard order={item} />
  </View>
);

/** The user's finished orders, newest first; one that is filled or canceled meanwhile joins them. */
function useFinishedOrders({ base, quote }: Partial<PairName>): ListSource<SpotOrder> {
  const api = useTradeAPI();
  // Both names are needed to ask for one pair; if either is absent, `symbol` stays undefined and
  // the request covers all pairs.
  const read = useCallback(
    (fromId?: string) =>
      api.queryManualOrders({
        state: ManualOrderStatus.finished,
        symbol: base && quote ? { base, quote } : undefined,
        includeStrategy: false,
        limit: PAGESIZE,
        fromId,
      }),
    [api, base, quote],
  );
  // Built once, so that renders don't hand a new stream to `useTokenPages`. Messages without a
  // status are dropped before `isBotRunning` judges the rest.
  const endings = useMemo(
    () =>
      ExchangeDataProvider.accountWebSocket
        .getExchangeOrderObservable()
        .pipe(filter(({ status }) => status !== undefined && !isBotRunning(status))),
    [],
  );
  return useTokenPages({ read, idOf, news: endings });
}

/** The manual tab of the order history: of one pair, or all. */
export default function ManualOrderList({ pair }: { pair: PairName | undefined }) {
  // A missing pair becomes an empty object, because the hook takes its argument apart.
  return (
    <CommonRefreshList
      {...useFinishedOrders(pair ?? {})}
      renderItem={renderOrder}
      keyExtractor={idOf}
      ItemSeparatorComponent={null}
      initialNumToRender={8}
    />
  );
}
