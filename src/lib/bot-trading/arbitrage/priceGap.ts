import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useOrderBookData } from '../../quotation/marketHooks';
import type { PairName } from '../../quotation/symbolRecord';
import { ExchangeID } from '../../trade/wireExchangeIds';

type Levels = readonly { price: number }[];
interface Book {
  asks: Levels;
  bids: Levels;
}

/**
 * Distance between the prices of the two markets at which both legs can be opened, or closed, now; undefined while it
 * isn't known. It is a fraction of the spot price for opening, and of the contract's price for closing.
 */
export function priceGap(spot: Book | undefined, swap: Book | undefined, isOpening: boolean): SafeDecimal | undefined {
  const [bought, sold] = isOpening
    ? [spot?.asks[0]?.price, swap?.bids[0]?.price]
    : [swap?.asks[0]?.price, spot?.bids[0]?.price];
  if (!bought || !sold) return undefined;
  const distance = new SafeDecimal(sold).sub(bought).div(bought);
  return isOpening ? distance : new SafeDecimal(0).sub(distance);
}

export const gapText = (gap: SafeDecimal | undefined): string =>
  gap ? percentText(gap.mul(100), { places: 3 }) : '--%';

/** The current price gap. Each of the two order books updates it once a second at most. */
export function useFSAPriceGap(
  spot: PairName,
  swap: PairName,
  isOpening = true,
  focused = true,
): SafeDecimal | undefined {
  const best = { limit: 1, duration: 1000, focused };
  const spotBook = useOrderBookData({ ...spot, exchange: ExchangeID.VURUDUZ2, ...best });
  const swapBook = useOrderBookData({ ...swap, exchange: ExchangeID.ZORVIK_SWAP, ...best });
  return priceGap(spotBook, swapBook, isOpening);
}
