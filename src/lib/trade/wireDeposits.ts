import type { WireAmount } from './wireRecords';

/** A coin that the user can lend out. */
export interface WireDepositCoin {
  coin: string;
  can_invest: boolean;
  can_redeem: boolean;
  /** A fraction: 0.05 is 5%. */
  daily_interest: WireAmount;
  invest_quota: WireAmount;
  left_invest_quota: WireAmount;
  redeem_quota: WireAmount;
  left_redeem_quota: WireAmount;
  min_invest: WireAmount;
  min_redeem: WireAmount;
}

export interface WireDepositPosition {
  coin: string;
  total: string;
  /** The part of `total` that earns nothing yet. */
  hold: string;
}

export interface WireInterestSum {
  coin: string;
  /** Interest that hasn't been collected yet. */
  amount: string;
  granted: string;
  collected: string;
}

export const DepositStatus = { PROCESSING: 'PROCESSING', SUCCESS: 'SUCCESS', FAILED: 'FAILED' } as const;
export type DepositStatus = (typeof DepositStatus)[keyof typeof DepositStatus];

/** Codes of the lending fund's refusals. */
export const FUND_REFUSALS = {
  amount: 40020300,
  /** The fund is closed around midnight in UTC, while it settles. */
  closed: 40020901,
  /** The amount is higher than the user's balance, or than the fund accepts. */
  tooMuch: 40021103,
  /** No operation was ever started under this id. */
  unknownRecord: 40420900,
} as const;

/** An operation of the lending fund: coins lent out or taken back, or interest collected. */
export interface WireDepositRecord {
  client_deposit_id: string;
  coin: string;
  amount: WireAmount;
  fee: WireAmount;
  deposit_type: 'INVEST' | 'REDEEM' | 'COLLECT';
  status: DepositStatus;
  create_time: number;
  confirm_time?: number;
  reason?: string;
}

export interface WireInterest {
  coin: string;
  amount: string;
  action: 'GRANT' | 'COLLECT';
  timestamp: number;
}
