import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** The pages inside the MARKET tab. */
export const MarketRouterName = {
  spot: 'spot',
  new_listing: 'new_listing',
  rank: 'rank',
  tools: 'tools',
} as const;
export type MarketRouterName = (typeof MarketRouterName)[keyof typeof MarketRouterName];

/** What the pages that find a market are opened with. Without quotes named they offer all. */
interface PairQuotes {
  requiredQuotes?: readonly string[];
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `coinOnly`: without people. */
    HomeSearchPage: { coinOnly?: boolean } | undefined;
    /** Without `onSelect` it opens the page of the market that was found. */
    SymbolSearch: PairQuotes & { fromSpot: boolean; onSelect?: (symbol: SymbolRecord) => void };
    /**
     * The choice of a spot market. It is answered once the page has gone; without `onSymbolPickResult` it becomes the pair
     * that the app trades. `tab`: the list to begin with, a quote coin or a `TickerPageName`.
     */
    symbolPicker:
      | (PairQuotes & { onSymbolPickResult?: (symbol: SymbolRecord) => void; tab?: string; isSpot?: boolean })
      | undefined;
    /** `pageKey`: the ranking to open. */
    rank: { pageKey?: number };
  }
}
