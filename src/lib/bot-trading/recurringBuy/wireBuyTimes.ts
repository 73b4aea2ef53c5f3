/** Seconds between two buys, as forms offer them. A month is always 30 days. */
export const BUY_PERIODS = [600, 3600, 14_400, 43_200, 86_400, 604_800, 1_209_600, 2_592_000] as const;

/** All times are milliseconds since the epoch; 0 counts as none. */
export interface BuyPlan {
  /** Seconds. */
  interval: number;
  /** When the bot first bought something. */
  firstBuyAt?: number;
  /** The start that its owner has chosen. */
  startAt?: number;
  createdAt: number;
}

/**
 * When the next buy falls due. Buys are whole periods away from the first one, also after a pause and with a new period:
 * neither the calendar nor summer time moves them. The exchange buys at these times, and the app shows them.
 */
export function nextBuyAt({ interval, firstBuyAt, startAt, createdAt }: BuyPlan, now: number): number {
  const first = firstBuyAt || startAt || createdAt;
  if (now < first) return first;
  const period = interval * 1000;
  return first + (Math.floor((now - first) / period) + 1) * period;
}
