import { parseDisplay } from '@/lib/trade/symbolNames';
import { COUNTED_IN } from './combinedPrices';

/** Name of a coin as the user knows it. */
export const coinName = (coin: string): string => parseDisplay(coin, COUNTED_IN).baseDisplay || coin;

export const pairName = ({ base, quote }: { base: string; quote: string }): string =>
  `${coinName(base)}/${coinName(quote)}`;
