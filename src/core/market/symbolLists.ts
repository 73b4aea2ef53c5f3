import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import type { SymbolData } from './ExchangeSymbolCache';
import { SortMethod, SymbolSortKey, TickerPageName } from './marketVocabulary';
import { isNewListing } from './symbolTags';

// Which markets a list shows, and in which order.

type Markets = readonly SymbolRecord[];

export interface SymbolSort {
  key: SymbolSortKey;
  method: SortMethod;
}

/** Puts markets in order by what their tickers say now. The same function keeps on answering for later tickers. */
export type Arrange = (tickers: TickerMap) => Markets;

const STABLE_QUOTES: readonly string[] = ['HUSD', 'PAX'];
const STABLE_PAIRS: readonly string[] = ['BUSD/USDT', 'PAX/USDT'];

const MEMBERS: Partial<Record<string, (record: SymbolRecord) => boolean>> = {
  [TickerPageName.STABLE]: ({ symbol, quote }) => STABLE_QUOTES.includes(quote) || STABLE_PAIRS.includes(symbol),
  [TickerPageName.LEVERAGE]: ({ isLeverage }) => isLeverage,
  [TickerPageName.NEW_LISTING]: isNewListing,
};

/** The markets of a list other than the favourites: of a kind, or of the quote coin that the page is named after. */
export const symbolsOfPage = (page: string, { allSymbols }: SymbolData): Markets =>
  allSymbols.filter(MEMBERS[page] ?? (({ quote, isLeverage }) => quote === page && !isLeverage));

/** The coin that all prices of a list are in; none where they are in several. */
export const quoteOfPage = (page: string): string | undefined =>
  page === TickerPageName.PICKS || page in MEMBERS ? undefined : page;

/** In the user's order; a pair that is no longer traded is left out. */
export const favouriteSymbols = (favourites: readonly PairName[], { symbolMap }: SymbolData): Markets =>
  favourites.flatMap(({ base, quote }) => symbolMap.get(`${base}_${quote}`) ?? []);

type Figure = (ticker: TickerRecord) => number;
/** Figures are compared in one currency: favourites are paid in several. */
type Figures = (tickers: readonly TickerRecord[]) => Figure;

/** Markets with equal figures keep their order. */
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
 * What was traded in 24 hours, in dollars. All markets of a quote coin are counted at one price of it, so that they stand
 * in the order of the volumes that people read. Its dearest coin tells it best: cheap ones have only a few digits.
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

/** Some coins first, in the order given; then whatever is traded most. */
export function withPriority(bases: readonly string[], markets: Markets): Arrange {
  const rank = ({ base }: SymbolRecord) => (bases.includes(base) ? bases.indexOf(base) : bases.length);
  const byTurnover = byFigure(markets, turnover, false);
  return (tickers) => [...byTurnover(tickers)].sort((one, other) => rank(one) - rank(other));
}

/** While `isHeld`, for as long as somebody has the list in hand, no row moves. */
export function holding(isHeld: () => boolean, arrange: Arrange): Arrange {
  let order: Markets | undefined;
  return (tickers) => {
    if (!order || !isHeld()) order = arrange(tickers);
    return order;
  };
}
