import { useMemo } from 'react';
import { isDollar, type PriceOf } from '@/lib/earn/dollarSums';
import { usePageFocused } from '../PageFocusManager';
import { useTickerBatch } from './tickerHooks';

const QUOTE = 'USDT';

/** Answers the current dollar price of some coins, for adding up their worth. */
export function useCoinsTickers(coins: readonly string[]): PriceOf {
  const names = [...new Set(coins)].filter((coin) => !isDollar(coin)).join();
  const pairs = useMemo(() => (names ? names.split(',').map((base) => ({ base, quote: QUOTE })) : []), [names]);
  const tickers = useTickerBatch(usePageFocused(), pairs);
  return (coin) => tickers?.get(`${coin}/${QUOTE}`)?.latest;
}
