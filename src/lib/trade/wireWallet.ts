import type { DepositRecordStatus, WithdrawRecordStatus } from './wireFunds';

/**
 * A coin on one of its chains, in the answer of POST "/get_coins" at the host `walletApiHost`. Amounts are decimal
 * texts.
 */
export interface WireChainCoin {
  name: string;
  /** Code of the coin on this chain, by which addresses and records name it. */
  code: string;
  full_name: string;
  /** Name of the chain. */
  protocol: string;
  fee: string;
  /** Most decimals that a withdrawn amount may have. */
  precision: number;
  tx_type: readonly ('DEPOSIT' | 'WITHDRAW')[];
  /** Whether deposits are open right now. `withdraw` tells the same of withdrawals. */
  deposit: boolean;
  withdraw: boolean;
  /** Whether addresses on this chain need a memo or tag. */
  has_tag: boolean;
  /** Number of blocks after which a deposit counts. */
  trade_confirmation: number;
  no_reserve?: boolean;
  maintain?: boolean;
  contract_address?: string;
  /** Wallet that receives the chain's deposits right now. */
  wallet_type: string;
  limits?: {
    deposit?: { min?: string };
    withdraw?: {
      min?: string;
      max?: string;
      daily_max?: string;
      kyc_min?: string;
      kyc_max?: string;
      kyc_daily_max?: string;
    };
  };
}

/** The user's address for a coin on one chain, in the answer of GET "/deposit_address/" at the host `walletApiHost`. */
export interface WireDepositAddress {
  address: string;
  /** Code of the coin, as in the request. */
  currency: string;
  /** Memo or tag of the address; empty on chains without memos. */
  tag: string;
}

/** A deposit or withdrawal, in the answer of GET "/transactions/" at the host `walletApiHost`. */
export interface WireTransaction {
  id: string;
  /** Id of the transaction on the chain; empty before the transaction is there. */
  txid: string;
  currency: string;
  /** Time in milliseconds since the epoch. */
  timestamp: number;
  /** Whether both sides are users of this exchange. */
  internal: boolean;
  type: 'deposit' | 'withdraw';
  amount: string;
  fee: { cost: string };
  address: string;
  tag: string;
  confirmations: number;
  status: DepositRecordStatus | WithdrawRecordStatus;
  /** Reason for which a withdrawal was rejected. */
  reason?: string;
}

/**
 * Body of POST "/withdraw/" at the host `walletApiHost`. The transaction in which the user confirms the withdrawal
 * starts with the same fields.
 */
export interface WireWithdrawal {
  exchange: string;
  code: string;
  address: string;
  tag: string;
  /** Amount that leaves the balance, with the fee. */
  amount: string;
  note: string;
}
