// This file holds the words by which lists of markets are named and sorted. Phones store some of these words, so the
// values must not change.

export const SortMethod = { unknown: 'unknown', asc: 'up', desc: 'down' } as const;
export type SortMethod = (typeof SortMethod)[keyof typeof SortMethod];

export const SymbolSortKey = { pair: 'pair', vol: 'vol', price: 'price', changed: 'changed' } as const;
export type SymbolSortKey = (typeof SymbolSortKey)[keyof typeof SymbolSortKey];

export const FeeRateSortKey = { coin: 'coin', rate: 'rate', annualized: 'annualized' } as const;
export type FeeRateSortKey = (typeof FeeRateSortKey)[keyof typeof FeeRateSortKey];

export const DualCoinSortKey = { price: 'price', date: 'date', annualized: 'annualized' } as const;
export type DualCoinSortKey = (typeof DualCoinSortKey)[keyof typeof DualCoinSortKey];

/** Names of the lists of markets: the favourites, a type of market, or the markets of a quote coin. */
export const TickerPageName = {
  PICKS: 'PICKS',
  USDT: 'USDT',
  USD: 'USD',
  BTC: 'BTC',
  ETH: 'ETH',
  BUSD: 'BUSD',
  BNB: 'BNB',
  USDC: 'USDC',
  STABLE: 'STABLE',
  LEVERAGE: 'LEVERAGE',
  FUTURE: 'FUTURE',
  SWAP: 'SWAP',
  NEW_LISTING: 'NEW_LISTING',
} as const;
export type TickerPageName = (typeof TickerPageName)[keyof typeof TickerPageName];

/** The price that stands first in a row: in the display currency, or in the quote coin. */
export const MarketPriceType = { fiat: 'fiat', pair: 'pair' } as const;
export type MarketPriceType = (typeof MarketPriceType)[keyof typeof MarketPriceType];

export const RankCategory = {
  coinRank: 'coin',
  arbitrageRank: 'arbitrage',
  topGainer: 'Top Gainer',
  topLoser: 'Top Loser',
} as const;
export type RankCategory = (typeof RankCategory)[keyof typeof RankCategory];

export const ArbitragePage = {
  arbitrageRankPage: 'arbitrageRank',
  futureSpotCoinPage: 'futureSpotCoinPage',
} as const;
export type ArbitragePage = (typeof ArbitragePage)[keyof typeof ArbitragePage];
