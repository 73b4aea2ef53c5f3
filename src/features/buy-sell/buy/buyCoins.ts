import { useMemo } from 'react';
import { BehaviorSubject } from 'rxjs';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { TickerPageName } from '@/core/market/marketVocabulary';
import { usePageSymbols } from '@/core/market/symbolListHooks';
import { withPriority } from '@/core/market/symbolLists';
import { useAllTicker } from '@/core/market/tickerHooks';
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
 * The markets of all coins that can be bought for dollars, what is traded most behind the usual ones. The order is that
 * of the moment in which the page came to the front; without `prices` it isn't final.
 */
export function useAllUSDSymbols(): { markets?: readonly SymbolRecord[]; prices?: TickerMap } {
  const members = usePageSymbols(TickerPageName.USD);
  const prices = useAllTicker(usePageFocused(), true, true);
  const markets = useMemo(() => members && withPriority(FIRST_COINS, members)(prices ?? NO_PRICES), [members, prices]);
  return { markets, prices };
}
