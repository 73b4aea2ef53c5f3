import { useMemo } from 'react';
import { map } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import { useApiKey } from '../account/useAccount';

/** What came and went today, and what the day began with. Decimal texts, in US dollars. */
export interface BalanceStat {
  depositInUSD: string;
  withdrawInUSD: string;
  totalInUSD: string;
  tradeTotalInUSD: string;
  financeTotalInUSD: string;
}

/** Asked for anew whenever `refreshKey` changes. */
export function useBalanceStat(refreshKey?: string | number): BalanceStat | undefined {
  const keyId = useApiKey()?.key_id;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new refresh key is a wish for a new answer
  const stream = useMemo(() => {
    if (!keyId) return undefined;
    return requestWithRetry(AssetAPILib.getBalancesStat, { name: 'balance_stat' }).pipe(
      map(({ today_deposit_withdraw: moved, today_init_balances: start }) => ({
        depositInUSD: moved.deposit_in_usd,
        withdrawInUSD: moved.withdraw_in_usd,
        totalInUSD: start.total_in_usd,
        tradeTotalInUSD: start.trade_total_in_usd,
        financeTotalInUSD: start.finance_total_in_usd,
      })),
    );
  }, [keyId, refreshKey]);
  return useLatest(stream, `${keyId}`);
}

const TOTALS = { all: 'totalInUSD', trade: 'tradeTotalInUSD', finance: 'financeTotalInUSD' } as const;

/** Today's profit and loss in US dollars; nothing until both its sides are known. */
export function todayPnl(
  kind: keyof typeof TOTALS,
  totals: BalanceTotals | undefined,
  stat: BalanceStat | undefined,
): string | undefined {
  if (!totals || !stat) return undefined;
  const change = new SafeDecimal(totals[TOTALS[kind]]).sub(stat[TOTALS[kind]]);
  if (kind === 'finance') return change.toString();
  // What came in or went out is no profit and no loss.
  return change.sub(stat.depositInUSD).add(stat.withdrawInUSD).toString();
}
