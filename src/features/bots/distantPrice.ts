import { percentText, priceWithCoin } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

/** The smallest distance that is told, in percent. A price that is nearer can't be a typing mistake. */
const LEAST_TOLD = 0.1;

/**
 * A price that the user has set, with its distance from the current one: "50 USD, 99.9% below the price". A user who
 * writes thousands with a point may have meant 50,000. Without a current price, the set price stands alone.
 */
export function distantPrice(price: DecimalInput, quote: string, latest: DecimalInput, $st: TextLookup): string {
  const text = priceWithCoin(price, quote, { exact: true });
  const [set, now] = [new SafeDecimal(price), new SafeDecimal(latest)];
  if (!set.gt(0) || !now.gt(0)) return text;
  const percent = set.div(now).sub(1).mul(100);
  if (percent.abs().lt(LEAST_TOLD)) return text;
  const distance = percentText(percent.abs(), { places: 1 });
  return $st(percent.gt(0) ? 'price_above_current' : 'price_below_current', { price: text, distance });
}
