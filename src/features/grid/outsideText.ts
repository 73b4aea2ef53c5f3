import { startPrice } from '@/lib/bot-trading/grid/createRequest';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { isSet } from '@/lib/bot-trading/isSet';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

type Range = Pick<GridUserParams, 'symbol' | 'top' | 'bottom' | 'currentPrice' | 'triggerPrice'>;

/**
 * Names the coin in which a grid waits if it starts outside its range. Below the range, a usual grid buys that coin at
 * once, for nearly all of its money; above the range, a reverse grid sells for it. Nothing for a start within the range.
 */
export function outsideText(params: Range, $st: TextLookup): string | undefined {
  const { symbol, top, bottom } = params;
  const price = startPrice(params);
  if (!isSet(price)) return undefined;
  if (new SafeDecimal(price).lt(bottom)) return $st('grid_outside_range', { coin: symbol.baseDisplay });
  return new SafeDecimal(price).gt(top) ? $st('grid_outside_range', { coin: symbol.quote }) : undefined;
}
