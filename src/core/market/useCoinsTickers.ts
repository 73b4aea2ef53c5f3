import { useMemo } from 'react';
import { isDollar, type PriceOf } from '@/lib/earn/dollarSums';
import { usePageFocused } from '../PageFocusManager';
import { useTickerBatch } from './tickerHooks';

const QUOTE = 'USDT';

/** What each of some coins costs now, in dollars, for sums over them. */
export function useCoinsTickers(coins: readonly string[]): PriceOf {
  const names = [...new Set(coins)].filter((coin) => !isDollar(coin)).join();
  const pairs = useMemo(() => (names ? names.split(',').map((base) => ({ base, quote: QUOTE })) : []), [names]);
  const tickers = useTickerBatch(usePageFocused(), pairs);
  return (coin) => tickers?.get(`${coin}/${QUOTE}`)?.latest;
}
