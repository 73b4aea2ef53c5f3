/** The pages inside the MARKET tab. */
export const MarketRouterName = {
  spot: 'spot',
  new_listing: 'new_listing',
  rank: 'rank',
  tools: 'tools',
} as const;
export type MarketRouterName = (typeof MarketRouterName)[keyof typeof MarketRouterName];

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `coinOnly`: without people. */
    HomeSearchPage: { coinOnly?: boolean } | undefined;
    /** `pageKey`: the ranking to open. */
    rank: { pageKey?: number };
  }
}
