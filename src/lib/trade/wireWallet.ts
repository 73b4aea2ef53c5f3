import type { DepositRecordStatus, WithdrawRecordStatus } from './wireFunds';

/** POST `walletApiHost` "/get_coins": a coin on one of its chains. Amounts are decimal texts. */
export interface WireChainCoin {
  name: string;
  /** The coin on this chain: addresses and records go by it. */
  code: string;
  full_name: string;
  /** The chain. */
  protocol: string;
  fee: string;
  /** Most decimals of a withdrawn amount. */
  precision: number;
  tx_type: readonly ('DEPOSIT' | 'WITHDRAW')[];
  /** Open now. */
  deposit: boolean;
  withdraw: boolean;
  /** Addresses there have a memo or tag. */
  has_tag: boolean;
  /** Blocks after which a deposit counts. */
  trade_confirmation: number;
  no_reserve?: boolean;
  maintain?: boolean;
  contract_address?: string;
  /** The wallet that takes the chain's deposits now. */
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

/** GET `walletApiHost` "/deposit_address/": where a user gets a coin on one chain. */
export interface WireDepositAddress {
  address: string;
  /** The code that was asked for. */
  currency: string;
  /** Empty on chains without memos. */
  tag: string;
}

/** GET `walletApiHost` "/transactions/": a deposit or withdrawal. */
export interface WireTransaction {
  id: string;
  /** On the chain; empty before it is there. */
  txid: string;
  currency: string;
  /** Milliseconds. */
  timestamp: number;
  /** Between two users of this exchange. */
  internal: boolean;
  type: 'deposit' | 'withdraw';
  amount: string;
  fee: { cost: string };
  address: string;
  tag: string;
  confirmations: number;
  status: DepositRecordStatus | WithdrawRecordStatus;
  /** Why it was rejected. */
  reason?: string;
}

/** What POST `walletApiHost` "/withdraw/" sends, and the transaction that confirms it is opened for. */
export interface WireWithdrawal {
  exchange: string;
  code: string;
  address: string;
  tag: string;
  /** Leaves the balance; the fee comes out of it. */
  amount: string;
  note: string;
}
