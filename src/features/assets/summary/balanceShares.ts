import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/**
 * Splits the total into money that trades and money that earns interest, in whole percent. Together they are 100, and a
 * small part still shows as 1.
 */
export function balanceShares(totals: BalanceTotals): { trade: number; finance: number } {
  const total = new SafeDecimal(totals.totalInUSD);
  if (total.isZero()) return { trade: 0, finance: 0 };
  const shareOf = (part: string | undefined): number => {
    const share = new SafeDecimal(part).mul(100).div(total).toDP(0).toNumber();
    return Math.max(share, new SafeDecimal(part).gt(0) ? 1 : 0);
  };
  const [trade, finance] = [shareOf(totals.tradeTotalInUSD), shareOf(totals.financeTotalInUSD)];
  return trade >= finance ? { trade: 100 - finance, finance } : { trade, finance: 100 - trade };
}
