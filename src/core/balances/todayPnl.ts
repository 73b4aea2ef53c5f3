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

/** Deposits and withdrawals of today, and the totals at the beginning of the day. Decimal texts, in US dollars. */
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

/** The user's totals, and the deposits and withdrawals of today, both read at the same moment. */
export interface Today {
  totals: BalanceTotals;
  stat: BalanceStat;
}

/**
 * Follows the totals together with the deposits and withdrawals of today: a deposit that only one side knows of would
 * look like a profit or a loss. After each deposit or withdrawal there is nothing until both sides have been read
 * again.
 */
export function followToday(key: ExchangeApiKey, moves: Observable<unknown>): Observable<Today | undefined> {
  const provider = BalanceProvider.instance;
  const read = () =>
    forkJoin({
      // The stored balances come first, so only the last value counts.
      totals: provider.getBalanceOnce(key).pipe(
        takeLast(1),
        map(({ total }) => total),
      ),
      stat: fetchStat(),
    });
  const moved = moves.pipe(tap(() => provider.notifyRefreshBalance()));
  // The pause begins after each answer, so that even an answer that takes longer than the pause arrives.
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

/** Today's profit or loss in US dollars; nothing until both the current totals and those of the morning are known. */
export function todayPnl(
  kind: keyof typeof TOTALS,
  totals: BalanceTotals | undefined,
  stat: BalanceStat | undefined,
): string | undefined {
  const [now, start] = [totals?.[TOTALS[kind]], stat?.[TOTALS[kind]]];
  if (now === undefined || start === undefined) return undefined;
  const change = new SafeDecimal(now).sub(start);
  if (kind === 'finance') return change.toString();
  // Deposits and withdrawals are neither profit nor loss.
  const { depositInUSD, withdrawInUSD } = stat ?? {};
  if (depositInUSD === undefined || withdrawInUSD === undefined) return undefined;
  return change.sub(depositInUSD).add(withdrawInUSD).toString();
}

const MOST_PERCENT = 10_000;
const LEAST_PERCENT = -99.99;

/**
 * Today's profit in percent of the total at the beginning of the day. Nothing when the figure would be meaningless,
 * such as after a start with nothing.
 */
export function todayPnlPercent(pnl: string, start: string): string | undefined {
  if (new SafeDecimal(start).isZero()) return undefined;
  const percent = new SafeDecimal(pnl).mul(100).div(start);
  return percent.gt(MOST_PERCENT) || percent.lt(LEAST_PERCENT) ? undefined : percent.toString();
}
