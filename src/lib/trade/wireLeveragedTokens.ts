import type { WireAmount } from './wireRecords';

export const LEVERAGED_TOKEN_PATHS = {
  /** Data of a leveraged token, at the host `tradeRPCHost`. */
  information: '/broker/leveraged_token',
  /** Merges of leveraged tokens, at the host `publicApiHost`. */
  merges: '/merge',
} as const;

export interface WireLeveragedToken {
  /** Price of the coin's perpetual contract. */
  mark?: WireAmount;
  /** Contracts in the basket of one token. `usdt` are the dollars in it. */
  perpetual?: WireAmount;
  usdt?: WireAmount;
  minLeverage?: WireAmount;
  maxLeverage?: WireAmount;
  /** Time at which the basket was last balanced, in milliseconds. */
  basketTime?: number | null;
  /** Most that one order may spend, in the quote coin. `accountQuota` is the most that an account may hold. */
  quota?: WireAmount;
  accountQuota?: WireAmount;
}

/** Type of an announced merge of tokens. Any other type means that the merge has taken place. */
export const MERGE_BEFORE = 'MERGE_BEFORE';

export interface WireMerge {
  /** Time of the merge, in milliseconds. */
  merge_time: number;
  /** Number of tokens that become one. */
  multiplier: number;
  type: string;
}
