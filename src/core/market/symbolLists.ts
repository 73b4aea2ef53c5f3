import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import type { SymbolData } from './ExchangeSymbolCache';
import { SortMethod, SymbolSortKey, TickerPageName } from './marketVocabulary';
import { isNewListing } from './symbolTags';

// This file chooses the markets of each list, and puts them in order.

type Markets = readonly SymbolRecord[];

export interface SymbolSort {
  key: SymbolSortKey;
  method: SortMethod;
}

/** Puts markets in order by their current tickers. The same function is called again with later tickers. */
export type Arrange = (tickers: TickerMap) => Markets;

const STABLE_QUOTES: readonly string[] = ['HUSD', 'PAX'];
const STABLE_PAIRS: readonly string[] = ['BUSD/USDT', 'PAX/USDT'];

const MEMBERS: Partial<Record<string, (record: SymbolRecord) => boolean>> = {
  [TickerPageName.STABLE]: ({ symbol, quote }) => STABLE_QUOTES.includes(quote) || STABLE_PAIRS.includes(symbol),
  [TickerPageName.LEVERAGE]: ({ isLeverage }) => isLeverage,
  [TickerPageName.NEW_LISTING]: isNewListing,
};

/**
 * The markets of a list, except the favourites: those of a type, or those of the quote coin that the page is named
 * after.
 */
export const symbolsOfPage = (page: string, { allSymbols }: SymbolData): Markets =>
  allSymbols.filter(MEMBERS[page] ?? (({ quote, isLeverage }) => quote === page && !isLeverage));

/** The coin of all prices in a list; nothing when the prices are in several coins. */
export const quoteOfPage = (page: string): string | undefined =>
  page === TickerPageName.PICKS || page in MEMBERS ? undefined : page;

/**
 * The user's favourites, in their own order. A pair that is no longer traded is left out. A device can hold a pair twice,
 * when a visitor added it in two windows.
 */
export const favouriteSymbols = (favourites: readonly PairName[], { symbolMap }: SymbolData): Markets => [
  ...new Set(favourites.flatMap(({ base, quote }) => symbolMap.get(`${base}_${quote}`) ?? [])),
];

type Figure = (ticker: TickerRecord) => number;
/** Works out the figures by which markets are sorted, all in one currency: favourites have prices in several. */
type Figures = (tickers: readonly TickerRecord[]) => Figure;

/** Sorts markets by a figure. Markets with equal figures keep their order. */
function byFigure(markets: Markets, figures: Figures, ascending: boolean): Arrange {
  return (tickers) => {
    const figure = figures(markets.flatMap(({ symbol }) => tickers.get(symbol) ?? []));
    const figureOf = (ticker: TickerRecord | undefined) => (ticker && figure(ticker)) || 0;
    return markets
      .map((record) => ({ record, value: figureOf(tickers.get(record.symbol)) }))
      .sort((one, other) => (ascending ? one.value - other.value : other.value - one.value))
      .map(({ record }) => record);
  };
}

/**
 * Turnover of 24 hours in dollars. All markets of a quote coin count with the same price of that coin, so that their
 * order matches the volumes that the user reads. The price comes from the market with the dearest base coin: prices of
 * cheap coins have only a few digits.
 */
const turnover: Figures = (tickers) => {
  const dearest = new Map<string, TickerRecord>();
  for (const ticker of tickers) {
    const known = dearest.get(ticker.quote);
    if (ticker.latest > 0 && ticker.fiat > (known?.fiat ?? 0)) dearest.set(ticker.quote, ticker);
  }
  const dollars = new Map([...dearest].map(([quote, { fiat, latest }]) => [quote, fiat / latest]));
  return ({ quote, quoteVol }) => Number(quoteVol) * (dollars.get(quote) ?? 1);
};

const FIGURES: Partial<Record<SymbolSortKey, Figures>> = {
  [SymbolSortKey.price]: () => (ticker) => ticker.fiat || ticker.latest,
  [SymbolSortKey.changed]: () => (ticker) => ticker.changePercent,
};

function byName(markets: Markets, ascending: boolean): Markets {
  const { compare } = new Intl.Collator();
  const named = markets.map((record) => ({ record, name: `${record.baseDisplay}/${record.quote}` }));
  named.sort((one, other) => (ascending ? compare(one.name, other.name) : compare(other.name, one.name)));
  return named.map(({ record }) => record);
}

export function sortedBy({ key, method }: SymbolSort, markets: Markets): Arrange {
  const ascending = method === SortMethod.asc;
  if (key !== SymbolSortKey.pair) return byFigure(markets, FIGURES[key] ?? turnover, ascending);
  const order = byName(markets, ascending);
  return () => order;
}

/** Puts some coins first, in the given order, then the others by turnover. */
export function withPriority(bases: readonly string[], markets: Markets): Arrange {
  const rank = ({ base }: SymbolRecord) => (bases.includes(base) ? bases.indexOf(base) : bases.length);
  const byTurnover = byFigure(markets, turnover, false);
  return (tickers) => [...byTurnover(tickers)].sort((one, other) => rank(one) - rank(other));
}

/** Keeps the rows in place while `isHeld` answers true, that is while the user touches the list. */
export function holding(isHeld: () => boolean, arrange: Arrange): Arrange {
  let order: Markets | undefined;
  return (tickers) => {
    if (!order || !isHeld()) order = arrange(tickers);
    return order;
  };
}
