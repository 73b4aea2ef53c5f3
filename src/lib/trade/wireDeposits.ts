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

/** One investment or redemption. */
export interface WireDepositRecord {
  client_deposit_id: string;
  coin: string;
  amount: WireAmount;
  fee: WireAmount;
  deposit_type: 'INVEST' | 'REDEEM';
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
