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

/** What most people look for. */
const FIRST_COINS = ['BTC', 'ETH', 'USDT'];
const NO_PRICES: TickerMap = new Map();

/** Only coins that trade against dollars are sold for them. Before the markets are known, none is. */
export function isSoldForDollars(coin: string): boolean {
  const market = ExchangeSymbolCache.spot.getCachedSymbolData()?.symbolMap.get(`${coin}_USD`);
  return market !== undefined && !market.isLeverage;
}

/** Stands beside the form, because the page that lists all coins changes it too. */
const chosen = new BehaviorSubject<string | undefined>(undefined);

export const chooseBuyCoin = (coin: string): void => chosen.next(coin);

/** The market of the coin that the form buys: the one chosen for as long as it is offered, else the first. */
export function useBuyCoin(): SymbolRecord | undefined {
  const coin = useSubject(chosen);
  const markets = usePageSymbols(TickerPageName.USD);
  return useMemo(
    () => markets && (markets.find(({ base }) => base === coin) ?? withPriority(FIRST_COINS, markets)(NO_PRICES)[0]),
    [markets, coin],
  );
}

/**
 * The markets of all coins that can be bought for dollars, what is traded most behind the usual ones. Prices that come late
 * don't change the order: people would buy the coin that has moved under their finger.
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
