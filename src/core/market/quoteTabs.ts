import { useCallback, useEffect, useMemo, useState } from 'react';
import type { Translate } from '../i18n/translate';
import { useStr } from '../i18n/useTranslators';
import { useAppSelector } from '../store/AppState';
import { TickerPageName } from './marketVocabulary';
import { useExchangeSymbolData } from './symbolHooks';

export const STATIC_QUOTE_ORDERS: readonly string[] = ['USD', 'USDT', 'BTC', 'ETH'];

/** A tab with one list of markets. */
export interface QuoteTab {
  index: number;
  /** The quote coin whose markets the tab lists, or the `TickerPageName` of another list. */
  key: string;
  title: string;
}

export const STATIC_QUOTE_TAB_ITEM = {
  PICKS: ($st: Translate): QuoteTab => ({
    index: 0,
    key: TickerPageName.PICKS,
    title: $st('market_page_type_picks'),
  }),
  LEVERAGE: ($st: Translate): QuoteTab => ({
    index: 0,
    key: TickerPageName.LEVERAGE,
    title: $st('market_page_type_leverage'),
  }),
  STABLE: ($st: Translate): QuoteTab => ({
    index: 0,
    key: TickerPageName.STABLE,
    title: $st('market_page_type_stable'),
  }),
};

export function getSortQuoteIndex(quote: string): number {
  const index = STATIC_QUOTE_ORDERS.indexOf(quote);
  return index < 0 ? STATIC_QUOTE_ORDERS.length : index;
}

/** Puts the well-known quote coins first and leaves the others in their order. Changes the given list itself. */
export const sortQuoteCoins = (list: string[]): string[] =>
  list.sort((one, other) => getSortQuoteIndex(one) - getSortQuoteIndex(other));

interface OtherTabs {
  before?: readonly QuoteTab[];
  after?: readonly QuoteTab[];
}

export function decorateQuoteTabDataWithIndex(
  quotes: readonly string[],
  { before = [], after = [] }: OtherTabs = {},
): QuoteTab[] {
  const quoteTabs = sortQuoteCoins([...quotes]).map((quote) => ({ index: 0, key: quote, title: quote }));
  return [...before, ...quoteTabs, ...after].map((tab, index) => ({ ...tab, index }));
}

const NO_QUOTES: readonly string[] = [];
/** Time in which the user's favourites can still decide which tab is open first (ms). They load after the markets. */
const WAIT_FOR_FAVOURITES = 1000;

/**
 * Tabs for the favourites and for each quote coin. A signed-in user with favourites begins with those, everybody else
 * with the first quote coin. `firstTab` comes before both, if there is such a tab. A tab that the user has chosen stays
 * open.
 */
export function useCoinTabManager(
  quoteFilter: readonly string[] = NO_QUOTES,
  firstTab?: string,
): [index: number, setIndex: (index: number) => void, tabs: readonly QuoteTab[]] {
  const $st = useStr();
  const data = useExchangeSymbolData();
  const quotes = data?.quotes ?? NO_QUOTES;
  // Leveraged tokens have a tab of their own, apart from the other coins of their quote coin.
  const hasTokens = useMemo(
    () =>
      data?.allSymbols.some(
        ({ isLeverage, quote }) => isLeverage && (quoteFilter.length === 0 || quoteFilter.includes(quote)),
      ) === true,
    [data, quoteFilter],
  );
  const tabs = useMemo(() => {
    const shown = quoteFilter.length > 0 ? quotes.filter((quote) => quoteFilter.includes(quote)) : quotes;
    return decorateQuoteTabDataWithIndex(shown, {
      before: [STATIC_QUOTE_TAB_ITEM.PICKS($st)],
      after: hasTokens ? [STATIC_QUOTE_TAB_ITEM.LEVERAGE($st)] : [],
    });
  }, [$st, quotes, quoteFilter, hasTokens]);

  const hasFavourites = useAppSelector(
    ({ accountInfo: { userId, favoriteSymbols = [] } }) =>
      Boolean(userId) && favoriteSymbols.some(({ quote }) => quoteFilter.length === 0 || quoteFilter.includes(quote)),
  );
  const asked = tabs.find(({ key }) => key === firstTab)?.key;
  const usual = asked ?? (hasFavourites ? undefined : tabs[1]?.key) ?? TickerPageName.PICKS;
  const [chosen, choose] = useState<string>();

  const hasQuotes = tabs.length > 1;
  const [isSettled, settle] = useState(false);
  useEffect(() => {
    if (!hasQuotes) return;
    const timer = setTimeout(() => settle(true), WAIT_FOR_FAVOURITES);
    return () => clearTimeout(timer);
  }, [hasQuotes]);
  // From now on, a first favourite must not change the tab that the user looks at.
  if (isSettled && chosen === undefined) choose(usual);

  const index = Math.max(
    tabs.findIndex(({ key }) => key === (chosen ?? usual)),
    0,
  );
  const setIndex = useCallback((next: number) => choose(tabs[next]?.key), [tabs]);
  return [index, setIndex, tabs];
}
