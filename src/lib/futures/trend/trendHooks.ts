import { useCallback, useMemo } from 'react';
import type { ListSource } from '@/lib/common/listSource';
import { futuresUsers } from '../FuturesUser';
import { type OpenList, useOfFuturesUser } from '../useOfFuturesUser';
import { useOwnPages } from '../useOwnPages';
import { getHistoryTrends, runningTrendsOf, type TrendOrder } from './trendOrders';

const reload = () => futuresUsers().value?.part(runningTrendsOf).reloads.next();

/** Orders that still wait for the price to meet their line on the chart, for `Loaded`. */
export function useTrendsOrders({ symbol, enabled }: OpenList = {}) {
  const live = useOfFuturesUser('trend orders', (user) => user.part(runningTrendsOf).live, enabled);
  return useMemo(() => {
    const data = live?.data?.filter((order) => !symbol || order.symbol === symbol);
    return { isReloading: false, ...live, data, reload };
  }, [live, symbol]);
}

const idOf = ({ qv_order_id: id }: TrendOrder) => id;

/** Ended orders of lines on the chart, for `CommonRefreshList`. */
export function usePastTrendsOrders({ symbol, limit = 10 }: { symbol?: string; limit?: number } = {}) {
  const read = useCallback(
    (page_token?: string) => getHistoryTrends({ page_size: limit, symbol, page_token }),
    [symbol, limit],
  );
  return useOwnPages(read, idOf) satisfies ListSource<TrendOrder>;
}
