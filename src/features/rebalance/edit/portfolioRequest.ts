import type { Coins } from '../coins/portfolioChanges';

/** For so long the bot trades until it holds its new coins. */
export const TRADING_TIME = 6000;

/** A portfolio as requests have it. Coins that still wait for their price go on waiting. */
export const sharesOf = (coins: Coins) =>
  coins.flatMap(({ symbol, percent, condition, condition_direction }) =>
    symbol ? { base: symbol.base, percent, condition, condition_direction } : [],
  );
