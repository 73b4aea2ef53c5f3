import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import { type Arrange, sortedBy } from '@/core/market/symbolLists';

const MOST = 20;

/** Markets whose price rose or fell most in 24 hours. A market without a known price is in neither list. */
export function topMovers({ allSymbols }: SymbolData, isGainer: boolean): Arrange {
  const sort = { key: SymbolSortKey.changed, method: isGainer ? SortMethod.desc : SortMethod.asc };
  const markets = allSymbols.filter(({ isLeverage }) => !isLeverage);
  return (tickers) => {
    const known = markets.filter(({ symbol }) => tickers.has(symbol));
    return sortedBy(sort, known)(tickers).slice(0, MOST);
  };
}
