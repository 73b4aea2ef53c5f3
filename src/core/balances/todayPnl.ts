import { useMemo } from 'react';
import { concat, defer, forkJoin, map, merge, type Observable, of, repeat, switchAll, takeLast, tap } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { expecting, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { useApiKey } from '../account/useAccount';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { apiKey2ExchangeApiKey } from './balanceKey';

/** What came and went today, and what the day began with. Decimal texts, in US dollars. */
export interface BalanceStat {
  depositInUSD?: string;
  withdrawInUSD?: string;
  totalInUSD?: string;
  tradeTotalInUSD?: string;
  financeTotalInUSD?: string;
}

const readStat = recordOf({
  today_deposit_withdraw: recordOf({ deposit_in_usd: text, withdraw_in_usd: text }),
  today_init_balances: recordOf({ total_in_usd: text, trade_total_in_usd: text, finance_total_in_usd: text }),
});

const ASK_EVERY = 15_000;

const fetchStat = () =>
  requestWithRetry(AssetAPILib.getBalancesStat, { name: 'balance_stat' }).pipe(
    map(expecting(readStat)),
    map(({ today_deposit_withdraw: moved = {}, today_init_balances: start = {} }) => ({
      depositInUSD: moved.deposit_in_usd,
      withdrawInUSD: moved.withdraw_in_usd,
      totalInUSD: start.total_in_usd,
      tradeTotalInUSD: start.trade_total_in_usd,
      financeTotalInUSD: start.finance_total_in_usd,
    })),
  );

/** What a user has, and what came and went today, as both were at one moment. */
export interface Today {
  totals: BalanceTotals;
  stat: BalanceStat;
}

/**
 * Kept up to date, by both sides at once: a deposit that only one of them knows would look like a profit or a loss.
 * Nothing from the moment in which money came or went until both have been read again.
 */
export function followToday(key: ExchangeApiKey, moves: Observable<unknown>): Observable<Today | undefined> {
  const provider = BalanceProvider.instance;
  const read = () =>
    forkJoin({
      // The balances of the last time come first.
      totals: provider.getBalanceOnce(key).pipe(
        takeLast(1),
        map(({ total }) => total),
      ),
      stat: fetchStat(),
    });
  const moved = moves.pipe(tap(() => provider.notifyRefreshBalance()));
  // Counted from the answer: where one takes longer than that, it arrives all the same.
  const reads = defer(read).pipe(repeat({ delay: ASK_EVERY }));
  return merge(of(reads), moved.pipe(map(() => concat(of(undefined), reads)))).pipe(switchAll());
}

export function useToday(isActive: boolean): Today | undefined {
  const { exchange, key_id: keyId } = useApiKey() ?? {};
  const stream = useMemo(() => {
    const key = apiKey2ExchangeApiKey({ exchange, key_id: keyId, alias: '' });
    if (!key || !isActive) return undefined;
    return followToday(key, ExchangeDataProvider.accountWebSocket.getDWObservable());
  }, [exchange, keyId, isActive]);
  return useLatest(stream, `${keyId}`);
}

const TOTALS = { all: 'totalInUSD', trade: 'tradeTotalInUSD', finance: 'financeTotalInUSD' } as const;

/** Today's profit and loss in US dollars; nothing until both its sides are known. */
export function todayPnl(
  kind: keyof typeof TOTALS,
  totals: BalanceTotals | undefined,
  stat: BalanceStat | undefined,
): string | undefined {
  const [now, start] = [totals?.[TOTALS[kind]], stat?.[TOTALS[kind]]];
  if (now === undefined || start === undefined) return undefined;
  const change = new SafeDecimal(now).sub(start);
  if (kind === 'finance') return change.toString();
  // What came in or went out is no profit and no loss.
  const { depositInUSD, withdrawInUSD } = stat ?? {};
  if (depositInUSD === undefined || withdrawInUSD === undefined) return undefined;
  return change.sub(depositInUSD).add(withdrawInUSD).toString();
}

const MOST_PERCENT = 10_000;
const LEAST_PERCENT = -99.99;

/** Today's profit in percent of what the day began with; nothing where that says nothing, as of a day that began empty. */
export function todayPnlPercent(pnl: string, start: string): string | undefined {
  if (new SafeDecimal(start).isZero()) return undefined;
  const percent = new SafeDecimal(pnl).mul(100).div(start);
  return percent.gt(MOST_PERCENT) || percent.lt(LEAST_PERCENT) ? undefined : percent.toString();
}
