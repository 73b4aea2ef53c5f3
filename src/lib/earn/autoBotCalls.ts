import { defer, map, type Observable, switchMap, take } from 'rxjs';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { withSpotToken } from '../trade/api/calls';
import { TrueDCAutoStrategyState, type WireAutoStrategy, type WireCopiedStrategies } from './wireAutoStrategy';

/** Reads data about the rounds or the copies of a strategy. Visitors may also ask, for strategies that others share. */
const read = <T>(path: string, query: object): Observable<T> =>
  defer(() => getTradeDependencyInstance().getUserId()).pipe(
    take(1),
    switchMap((userId) => {
      const url = `${hosts().FM_HOST}/dual_auto/${path}/`;
      return userId ? withSpotToken.get<T>(url, query) : ObservableUtils.get<T>(url, query);
    }),
  );

const ROUNDS = 3;
/** Reads the newest rounds of a strategy, or those up to a given round. */
const rounds =
  (path: string) =>
  (qv_order_id: string, end_cycle_round?: number, limit = ROUNDS): Observable<unknown> =>
    read(path, {
      qv_order_id,
      qv_order_type: 'dual_auto',
      limit,
      ...(end_cycle_round !== undefined && { end_cycle_round }),
    });

/** Calls for the rounds of a strategy, and for the strategies that copies were made of. */
export const BCBotApi = {
  bills: rounds('invest/cycle/bills'),
  trade: (qv_order_id: string) => read('invest/cycle/trades', { qv_order_id }),
  originBills: rounds('copy/origin/cycle/bills'),
  originDualBills: rounds('copy/origin/bills'),
  originOrderFromBot: (qv_order_id: string) => read<WireAutoStrategy>('copy/origin/invest', { qv_order_id }),
  originOrdersFromBot: (qv_order_id: string) => read<WireCopiedStrategies>('copy/origin/invests', { qv_order_id }),
};

/** Calls for the user's copies of other users' strategies. */
export const dualAutoCopies = {
  getCopyOrder: (copy_from: string) => read<WireAutoStrategy>('copy/invest', { copy_from }),
  /** Copies that still run, and figures over all of them. */
  getCopyOrders: (copy_from: string) =>
    read<WireCopiedStrategies | null>('copy/invests', { copy_from }).pipe(map(runningCopies)),
  /** Income of a copy's rounds over time, for a chart. */
  getBalancesLine: (qv_order_id: string) =>
    read<{ list?: { timestamp: number; cycle_income: string }[] }>('invest/cycle/balances_line', { qv_order_id }).pipe(
      map(({ list }) => list?.map(({ timestamp, cycle_income }) => ({ x: timestamp, y: Number(cycle_income) }))),
    ),
};

export const runningCopies = (answer: WireCopiedStrategies | null) => ({
  orders: (answer?.list ?? []).filter(({ strategy_state }) => strategy_state !== TrueDCAutoStrategyState.closed),
  totalStatic: answer?.total_static ?? {},
});
