import type { Coins } from '../coins/portfolioChanges';

/** How long a bot usually trades until it holds its new coins (ms). */
export const TRADING_TIME = 6000;

/** The portfolio in the form that requests have. Coins that wait for a trigger price keep waiting. */
export const sharesOf = (coins: Coins) =>
  coins.flatMap(({ symbol, percent, condition, condition_direction }) =>
    symbol ? { base: symbol.base, percent, condition, condition_direction } : [],
  );
