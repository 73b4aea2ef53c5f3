/**
 * A figure that nothing tells yet, most often for want of a price. Like every figure that isn't finite it shows as "--",
 * never as 0.
 */
export const NOT_KNOWN = Number.NaN;

/** What the profit rules fill in the record of every later bot. */
export const noProfitYet = () => ({
  totalProfit: NOT_KNOWN,
  totalProfitPercent: NOT_KNOWN,
  unRealizedProfit: NOT_KNOWN,
  unrealizedProfitPercent: NOT_KNOWN,
});
