import { useMemo, useState } from 'react';
import { BehaviorSubject } from 'rxjs';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { TickerPageName } from '@/core/market/marketVocabulary';
import { usePageSymbols } from '@/core/market/symbolListHooks';
import { withPriority } from '@/core/market/symbolLists';
import { useAllTicker } from '@/core/market/tickerHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { usePageFocused } from '@/core/PageFocusManager';
import { useSubject } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap } from '@/lib/quotation/ticker';

/** Coins that most users look for. */
const FIRST_COINS = ['BTC', 'ETH', 'USDT'];
const NO_PRICES: TickerMap = new Map();

/**
 * Whether a coin can be bought for dollars: only coins that trade against dollars can. False until the markets are
 * known.
 */
export function isSoldForDollars(coin: string): boolean {
  const market = ExchangeSymbolCache.spot.getCachedSymbolData()?.symbolMap.get(`${coin}_USD`);
  return market !== undefined && !market.isLeverage;
}

/** Coin that the form buys. It isn't kept in the form, because the page that lists all coins changes it too. */
const chosen = new BehaviorSubject<string | undefined>(undefined);

export const chooseBuyCoin = (coin: string): void => chosen.next(coin);

/** Market of the coin that the form buys: the chosen coin as long as it is offered, or else the first one. */
export function useBuyCoin(): SymbolRecord | undefined {
  const coin = useSubject(chosen);
  const markets = usePageSymbols(TickerPageName.USD);
  return useMemo(
    () => markets && (markets.find(({ base }) => base === coin) ?? withPriority(FIRST_COINS, markets)(NO_PRICES)[0]),
    [markets, coin],
  );
}

/**
 * Markets of all coins that can be bought for dollars: first the usual coins, then those that are traded most. Prices
 * that come late don't change the order: the user would buy the coin that has moved under their finger.
 */
export function useAllUSDSymbols(): { markets?: readonly SymbolRecord[]; hasPrices: boolean } {
  const members = usePageSymbols(TickerPageName.USD);
  const prices = useAllTicker(usePageFocused(), true, true);
  const isReady = useKnownOrLate(prices !== undefined);
  const [sortPrices, sortBy] = useState<TickerMap>();
  if (isReady && !sortPrices) sortBy(prices ?? NO_PRICES);
  const markets = useMemo(
    () => members && sortPrices && withPriority(FIRST_COINS, members)(sortPrices),
    [members, sortPrices],
  );
  return { markets, hasPrices: prices !== undefined };
}
