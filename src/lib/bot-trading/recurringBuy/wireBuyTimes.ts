/** Periods between two buys that forms offer, in seconds. A month is always 30 days. */
export const BUY_PERIODS = [600, 3600, 14_400, 43_200, 86_400, 604_800, 1_209_600, 2_592_000] as const;

/** Times of a recurring buy, in milliseconds since the epoch; 0 counts as none. */
export interface BuyPlan {
  /** Time between two buys, in seconds. */
  interval: number;
  /** Time of the bot's first buy. */
  firstBuyAt?: number;
  /** Start that the user has chosen. */
  startAt?: number;
  createdAt: number;
}

/**
 * Time at which the next buy falls due. Buys are whole periods away from the first one, also after a pause and with a
 * new period: neither the calendar nor summer time moves them. The exchange buys at these times, and the app shows
 * them.
 */
export function nextBuyAt({ interval, firstBuyAt, startAt, createdAt }: BuyPlan, now: number): number {
  const first = firstBuyAt || startAt || createdAt;
  if (now < first) return first;
  const period = interval * 1000;
  return first + (Math.floor((now - first) / period) + 1) * period;
}
