import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Names of the pages inside the MARKET tab. */
export const MarketRouterName = {
  spot: 'spot',
  new_listing: 'new_listing',
  rank: 'rank',
  tools: 'tools',
} as const;
export type MarketRouterName = (typeof MarketRouterName)[keyof typeof MarketRouterName];

/** Quote coins of the markets that a page offers. Without any, it offers all markets. */
interface PairQuotes {
  requiredQuotes?: readonly string[];
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Search of the whole app. `coinOnly` leaves out people. */
    HomeSearchPage: { coinOnly?: boolean } | undefined;
    /** Search for a market. Without `onSelect`, it opens the page of the market that the user chooses. */
    SymbolSearch: PairQuotes & { fromSpot: boolean; onSelect?: (symbol: SymbolRecord) => void };
    /**
     * Choice of a spot market. `onSymbolPickResult` is called as the page closes; without it, the market becomes the
     * pair that the app trades. `tab` is the list to begin with: a quote coin or a `TickerPageName`.
     */
    symbolPicker:
      | (PairQuotes & { onSymbolPickResult?: (symbol: SymbolRecord) => void; tab?: string; isSpot?: boolean })
      | undefined;
    /** Rankings. `pageKey` is the number of the ranking to open. */
    rank: { pageKey?: number };
  }
}
