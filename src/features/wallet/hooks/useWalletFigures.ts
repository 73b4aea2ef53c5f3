import { useApiKey } from '@/core/account/useAccount';
import { useBalanceTotalInfo } from '@/core/balances/balanceHooks';
import { todayPnl, todayPnlPercent, useToday } from '@/core/balances/todayPnl';
import { usePageFocused } from '@/core/PageFocusManager';

export interface Profit {
  /** Profit in US dollars. */
  usd: string;
  /** Profit in percent of the total with which the day began; absent if that total was nothing. */
  percent?: string;
}

/** The user's total in US dollars, and today's profit. Each is undefined until it is known. */
export function useWalletFigures(): { total: string | undefined; profit: Profit | undefined } {
  const isActive = usePageFocused();
  const totals = useBalanceTotalInfo(useApiKey(), isActive);
  const today = useToday(isActive);
  const stat = today?.stat;
  const usd = todayPnl('all', today?.totals, stat);
  const profit = usd && stat?.totalInUSD ? { usd, percent: todayPnlPercent(usd, stat.totalInUSD) } : undefined;
  return { total: totals?.totalInUSD, profit };
}
