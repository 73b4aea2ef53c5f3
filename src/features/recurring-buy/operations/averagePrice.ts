import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { RecurringCoin } from '../recurringBot';

export interface NewAverage {
  price: SafeDecimal;
  /** Change of the average price, in percent of the price so far. */
  change: SafeDecimal;
}

/** Average price of a bot's coins after one more buy; nothing before its first one. */
export function averageAfter(
  { averagePrice, rawBaseAmount }: Pick<RecurringCoin, 'averagePrice' | 'rawBaseAmount'>,
  sum: string,
  price: number | undefined,
): NewAverage | undefined {
  const spending = new SafeDecimal(sum);
  if (!averagePrice || !price || !spending.gt(0)) return undefined;
  const coins = spending.div(price).add(rawBaseAmount);
  const next = SafeDecimal.mul(averagePrice, rawBaseAmount).add(spending).div(coins);
  return { price: next, change: next.sub(averagePrice).div(averagePrice).mul(100) };
}
