/**
 * A figure that isn't known yet, usually because a price is missing. Like every figure that isn't finite it shows as
 * "--", never as 0.
 */
export const NOT_KNOWN = Number.NaN;

/** Profit figures that most types of bots have, unknown until the profit rules fill them in. */
export const noProfitYet = () => ({
  totalProfit: NOT_KNOWN,
  totalProfitPercent: NOT_KNOWN,
  unRealizedProfit: NOT_KNOWN,
  unrealizedProfitPercent: NOT_KNOWN,
});
