/*
 * Turns a wallet push into the record that the app shows for a deposit or withdrawal. The raw
 * status drives three results: the shown state through a lookup table, whether the user can
 * cancel, and a fallback reason for one kind of rejection. The raw status is kept beside them, so
 * it survives even when the table doesn't know it.
 */
import {
  DepositRecordStatus,
  DWRecordStatus,
  WITHDRAW_REJECT_REASON,
  type WireWalletPush,
  WithdrawRecordStatus,
} from './wireFunds';

type ServerStatus = DepositRecordStatus | WithdrawRecordStatus;

/** A deposit or withdrawal of a coin. */
export interface DWRecord {
  id: string;
  /** Id of the transaction on the coin's network. */
  txId?: string;
  currency: string;
  timestamp: number;
  /** Whether both sides are users of this exchange. */
  internal: boolean;
  type: 'deposit' | 'withdraw';
  amount: string | number;
  fee?: string | number;
  address?: string;
  tag?: string;
  confirmations?: number;
  statusInner: string;
  /** State that is shown; absent for a status that the app doesn't know. */
  status?: DWRecordStatus;
  canCancel: boolean;
  /** Reason for which a withdrawal was rejected. */
  approvalReason?: string;
}

/**
 * One table serves deposits and withdrawals, so a lookup needs no transaction type. Its key type
 * demands an entry for every status of both. Several statuses share a state, so the raw status
 * can't be recovered from the shown one.
 */
const SHOWN_AS: Record<ServerStatus, DWRecordStatus> = {
  [DepositRecordStatus.NOTIFIED]: DWRecordStatus.confirmed,
  [DepositRecordStatus.RECEIVED]: DWRecordStatus.processing,
  [DepositRecordStatus.CONFIRMED]: DWRecordStatus.complete,
  [DepositRecordStatus.CHECKING]: DWRecordStatus.reviewing,
  [DepositRecordStatus.ABNORMAL]: DWRecordStatus.failed,
  [DepositRecordStatus.RISKY]: DWRecordStatus.risk,
  [DepositRecordStatus.RETURNED]: DWRecordStatus.returned,
  [DepositRecordStatus.TR_IRREGULAR]: DWRecordStatus.irregular,
  [WithdrawRecordStatus.FINISHED]: DWRecordStatus.complete,
  [WithdrawRecordStatus.APPLIED]: DWRecordStatus.reviewing,
  [WithdrawRecordStatus.APPROVED]: DWRecordStatus.withdrawing,
  [WithdrawRecordStatus.REMITTED]: DWRecordStatus.withdrawing,
  [WithdrawRecordStatus.SHORTAGE]: DWRecordStatus.processing,
  [WithdrawRecordStatus.REJECTED]: DWRecordStatus.failed,
  [WithdrawRecordStatus.FAILED]: DWRecordStatus.failed,
  [WithdrawRecordStatus.REDEVU_REJECTED]: DWRecordStatus.failed,
  [WithdrawRecordStatus.CANCELED]: DWRecordStatus.canceled,
  [WithdrawRecordStatus.TR_EXCEPTION]: DWRecordStatus.tr_exception,
  [WithdrawRecordStatus.TR_PENDING]: DWRecordStatus.tr_pending,
};

/**
 * Must be checked against the raw status: SHORTAGE is shown as processing, but so is a received
 * deposit, which can't be canceled. Typed as strings so that unknown statuses can be looked up
 * too.
 */
const CANCELLABLE: readonly string[] = [WithdrawRecordStatus.APPLIED, WithdrawRecordStatus.SHORTAGE];

/**
 * The own-property check keeps a status such as "constructor" from finding something inherited
 * from the object prototype.
 */
export const DWUtils = {
  /** The state that is shown for a status of the wallet service. */
  convertState: (status: string): DWRecordStatus | undefined =>
    Object.hasOwn(SHOWN_AS, status) ? SHOWN_AS[status as ServerStatus] : undefined,

  canCancel: (status: string): boolean => CANCELLABLE.includes(status),
};

/**
 * `??` turns null into undefined but keeps a fee or a confirmation count of 0. Any type other than
 * DEPOSIT is read as a withdrawal.
 */
export function readWalletPush(push: WireWalletPush): DWRecord {
  const { tx_status: status } = push;
  // Used only when the push gives no reason of its own; a plain REJECTED without one stays
  // without.
  const wasRejected = status === WithdrawRecordStatus.REDEVU_REJECTED;
  return {
    id: push.tx_id,
    txId: push.tx_hash ?? undefined,
    currency: push.coin,
    timestamp: push.timestamp,
    internal: push.tx_hash?.startsWith('zorvik') ?? false,
    type: push.tx_type === 'DEPOSIT' ? 'deposit' : 'withdraw',
    amount: push.amount,
    fee: push.fee ?? undefined,
    address: push.address ?? undefined,
    tag: push.tag ?? undefined,
    confirmations: push.confirmations ?? undefined,
    statusInner: status,
    status: DWUtils.convertState(status),
    canCancel: DWUtils.canCancel(status),
    approvalReason: push.reason ?? (wasRejected ? WITHDRAW_REJECT_REASON.walletRejected : undefined),
  };
}
