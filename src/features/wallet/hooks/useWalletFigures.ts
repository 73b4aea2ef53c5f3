import { useApiKey } from '@/core/account/useAccount';
import { useBalanceTotalInfo } from '@/core/balances/balanceHooks';
import { todayPnl, todayPnlPercent, useToday } from '@/core/balances/todayPnl';
import { usePageFocused } from '@/core/PageFocusManager';

export interface Profit {
  /** US dollars. */
  usd: string;
  /** Of what the day began with, if there was anything. */
  percent?: string;
}

/** What the user has, in US dollars, and how it has changed today. Each is nothing until it is known. */
export function useWalletFigures(): { total: string | undefined; profit: Profit | undefined } {
  const isActive = usePageFocused();
  const totals = useBalanceTotalInfo(useApiKey(), isActive);
  const today = useToday(isActive);
  const stat = today?.stat;
  const usd = todayPnl('all', today?.totals, stat);
  const profit = usd && stat?.totalInUSD ? { usd, percent: todayPnlPercent(usd, stat.totalInUSD) } : undefined;
  return { total: totals?.totalInUSD, profit };
}
