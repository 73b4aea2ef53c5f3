import type { WireAmount } from './wireRecords';

export const LEVERAGED_TOKEN_PATHS = {
  /** At `tradeRPCHost`. */
  information: '/broker/leveraged_token',
  /** At `publicApiHost`. */
  merges: '/merge',
} as const;

export interface WireLeveragedToken {
  /** The price of the coin's contract. */
  mark?: WireAmount;
  /** Contracts and dollars in the basket of one token. */
  perpetual?: WireAmount;
  usdt?: WireAmount;
  minLeverage?: WireAmount;
  maxLeverage?: WireAmount;
  /** When it was last balanced, in milliseconds. */
  basketTime?: number | null;
  /** The most that one order may spend, and the most that an account may hold, in the quote coin. */
  quota?: WireAmount;
  accountQuota?: WireAmount;
}

/** A merge that is announced; any other word stands for one that has taken place. */
export const MERGE_BEFORE = 'MERGE_BEFORE';

export interface WireMerge {
  /** In milliseconds. */
  merge_time: number;
  /** So many tokens become one. */
  multiplier: number;
  type: string;
}
