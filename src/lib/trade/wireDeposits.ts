import type { WireAmount } from './wireRecords';

/** A coin that can be lent out. */
export interface WireDepositCoin {
  coin: string;
  can_invest: boolean;
  can_redeem: boolean;
  /** A fraction. */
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
  /** The part that earns nothing yet. */
  hold: string;
}

export interface WireInterestSum {
  coin: string;
  /** Not collected yet. */
  amount: string;
  granted: string;
  collected: string;
}

export const DepositStatus = { PROCESSING: 'PROCESSING', SUCCESS: 'SUCCESS', FAILED: 'FAILED' } as const;
export type DepositStatus = (typeof DepositStatus)[keyof typeof DepositStatus];

/** Why the fund refuses something. */
export const FUND_REFUSALS = {
  amount: 40020300,
  /** Around midnight in UTC, while it settles. */
  closed: 40020901,
  /** More than there is, or than the fund takes. */
  tooMuch: 40021103,
  /** Nothing was ever asked for under this id. */
  unknownRecord: 40420900,
} as const;

/** Something that was put in, taken out, or collected of the interest. */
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
