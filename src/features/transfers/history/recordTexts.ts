import type { Translate } from '@/core/i18n/translate';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { DWRecordStatus, WITHDRAW_REJECT_REASON, WithdrawRecordStatus } from '@/lib/trade/wireFunds';
import type { MessageKey } from '@/locales/en';

const USUAL_CONFIRMATIONS = 3;

const BY_STATUS: Partial<Record<DWRecordStatus, MessageKey>> = {
  [DWRecordStatus.reviewing]: 'dw_record_status_reviewing',
  [DWRecordStatus.withdrawing]: 'dw_record_status_withdrawing',
  [DWRecordStatus.processing]: 'dw_record_status_processing',
  [DWRecordStatus.complete]: 'dw_record_status_complete',
  [DWRecordStatus.failed]: 'dw_record_status_failed',
  [DWRecordStatus.canceled]: 'dw_record_status_canceled',
};

/** State of a deposit or withdrawal, in words. */
export function getDWRecordStatusDesc(record: DWRecord, coin: DWCoinInfo | undefined, $st: Translate): string {
  const { status, statusInner, txId, confirmations = 0 } = record;
  if (status === DWRecordStatus.confirmed) {
    const tradeConfirmation = coin?.tradeConfirmation ?? USUAL_CONFIRMATIONS;
    return $st('dw_record_status_confirmed', { block: confirmations, tradeConfirmation });
  }
  const isSent = statusInner === WithdrawRecordStatus.REMITTED && txId && confirmations === 0;
  if (isSent) return $st('deposit_withdraw_remitted');
  return $st((status && BY_STATUS[status]) ?? 'dw_record_status_unknown');
}

const BY_REASON: Readonly<Record<string, MessageKey>> = {
  [WITHDRAW_REJECT_REASON.riskyAccount]: 'withdraw_reject_risky_account',
  [WITHDRAW_REJECT_REASON.systemBusy]: 'withdraw_reject_system_busy',
  [WITHDRAW_REJECT_REASON.invalidAddress]: 'withdraw_reject_invalid_address',
  [WITHDRAW_REJECT_REASON.walletRejected]: 'withdraw_reject_redevu',
};

/** Reasons for a refusal after which the user can try again without support. */
const CAN_TRY_AGAIN: readonly string[] = [WITHDRAW_REJECT_REASON.systemBusy, WITHDRAW_REJECT_REASON.invalidAddress];

/** Whether support can tell more about a withdrawal, since somebody checks it or has refused it. */
export const needsSupport = ({ type, status, approvalReason }: DWRecord): boolean =>
  type === 'withdraw' &&
  (approvalReason ? !CAN_TRY_AGAIN.includes(approvalReason) : status === DWRecordStatus.reviewing);

/** Tells why a withdrawal was refused. */
export const getWithdrawRejectReason = (reason: string, $st: Translate): string =>
  $st(BY_REASON[reason] ?? 'withdraw_reject_unknown');
