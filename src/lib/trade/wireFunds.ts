export const DepositRecordStatus = {
  CHECKING: 'CHECKING',
  CONFIRMED: 'CONFIRMED',
  NOTIFIED: 'NOTIFIED',
  RECEIVED: 'RECEIVED',
  RETURNED: 'RETURNED',
  RISKY: 'RISKY',
  ABNORMAL: 'ABNORMAL',
  TR_IRREGULAR: 'TR_IRREGULAR',
} as const;
export type DepositRecordStatus = (typeof DepositRecordStatus)[keyof typeof DepositRecordStatus];

/** Statuses of a withdrawal. `FINISHED` also marks a finished move between accounts. */
export const WithdrawRecordStatus = {
  APPLIED: 'APPLIED',
  APPROVED: 'APPROVED',
  CANCELED: 'CANCELED',
  FAILED: 'FAILED',
  FINISHED: 'FINISHED',
  REJECTED: 'REJECTED',
  REMITTED: 'REMITTED',
  SHORTAGE: 'SHORTAGE',
  REDEVU_REJECTED: 'REDEVU_REJECTED',
  TR_PENDING: 'TR_PENDING',
  TR_EXCEPTION: 'TR_EXCEPTION',
} as const;
export type WithdrawRecordStatus = (typeof WithdrawRecordStatus)[keyof typeof WithdrawRecordStatus];

/** Reasons for which a withdrawal was rejected: the record's `reason`. */
export const WITHDRAW_REJECT_REASON = {
  riskyAccount: 'risky_account',
  systemBusy: 'system_busy',
  invalidAddress: 'invalid_address',
  walletRejected: 'wallet_rejected',
} as const;
export type WITHDRAW_REJECT_REASON = (typeof WITHDRAW_REJECT_REASON)[keyof typeof WITHDRAW_REJECT_REASON];

/** States that are shown for a deposit or withdrawal. */
export const DWRecordStatus = {
  processing: 'processing',
  confirmed: 'confirmed',
  complete: 'complete',
  failed: 'failed',
  canceled: 'canceled',
  returned: 'returned',
  reviewing: 'reviewing',
  risk: 'risk',
  irregular: 'irregular',
  withdrawing: 'withdrawing',
  tr_pending: 'tr_pending',
  tr_exception: 'tr_exception',
} as const;
export type DWRecordStatus = (typeof DWRecordStatus)[keyof typeof DWRecordStatus];

/** Accounts that a balance can belong to. */
export const BALANCE_TYPE = {
  TRADE: 'TRADE',
  FUND: 'FUND',
  SWAP: 'SWAP',
} as const;
export type BALANCE_TYPE = (typeof BALANCE_TYPE)[keyof typeof BALANCE_TYPE];

/** Whether a coin can be moved between the spot and the futures account. */
export const CoinTransferStatus = {
  enabled: 'enabled',
  disabled: 'disabled',
} as const;
export type CoinTransferStatus = (typeof CoinTransferStatus)[keyof typeof CoinTransferStatus];

/** States of a trading pair. */
export const SymbolStatus = {
  normal: 0,
  MaintainedWithoutForbidden: 1,
  MaintainedAndForbidden: 2,
} as const;
export type SymbolStatus = (typeof SymbolStatus)[keyof typeof SymbolStatus];

/** A deposit or withdrawal, as the account websocket tells of it. */
export interface WireWalletPush {
  tx_id: string;
  tx_hash?: string | null;
  coin: string;
  tx_type: 'DEPOSIT' | 'WITHDRAW';
  tx_status: DepositRecordStatus | WithdrawRecordStatus;
  amount: string | number;
  /** Milliseconds since the epoch. */
  timestamp: number;
  confirmations?: number | null;
  fee?: string | number | null;
  tag?: string | null;
  address?: string | null;
  reason?: string | null;
}
