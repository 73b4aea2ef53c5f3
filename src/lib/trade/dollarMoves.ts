import { DAY } from '../common/durations';
import { named } from '../common/named';
import { flag, number, type ReadBy, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';

/** Lists of dollar deposits and withdrawals, by the way of payment. */
export const EChannelType = named(
  'all_deposit',
  'card_deposit',
  'wire_deposit',
  'ach_deposit',
  'stripe_deposit',
  'apple_pay',
  'all_withdraw',
  'wire_withdraw',
  'ach_withdraw',
);
export type EChannelType = keyof typeof EChannelType;

export const EOrderStatus = {
  Pending: 'PENDING',
  Fail: 'FAILED',
  Complete: 'COMPLETE',
  /** Credited before the bank has paid. */
  EarlyCredited: 'EARLYCREDITED',
  /** Taken back, because the bank didn't pay. */
  Deducted: 'DEDUCTED',
} as const;
export type EOrderStatus = (typeof EOrderStatus)[keyof typeof EOrderStatus];

const { Pending, Fail, Complete, EarlyCredited, Deducted } = EOrderStatus;

/** A deposit or withdrawal of US dollars. Times are milliseconds, absent until the service knows them. */
export interface USDHistoryRecord {
  type: 'deposit' | 'withdraw';
  orderId: string;
  coin: string;
  /** Whole amount that was paid, or that left the balance, with fees; absent where the service doesn't name it. */
  amount?: string;
  /** Fees; absent where the service doesn't name them. */
  fees?: string;
  /** Amount that arrived, or will arrive. */
  arrives?: string;
  time?: number;
  updateTime?: number;
  /** Time from which the dollars can be withdrawn. */
  withdrawableTime?: number;
  status: EOrderStatus;
  /**
   * Way of payment: "ach", "wire", "card", "apple_pay", "bank" (a one-time bank payment), or a word that the app
   * doesn't know.
   */
  method: string;
  /** Account that paid. */
  depositFrom?: string;
  /** The service's word for a problem or a special state. */
  reason?: string;
  /** Explanation of `reason`, as free text. */
  reasonDetail?: string;
  needsProof?: boolean;
  /** Name of the picture that was handed in as proof. */
  proof?: string;
}

/** Reads a time from a service, which sends 0 for "not yet". */
const moment = (time: number | undefined): number | undefined => time || undefined;

const less = (amount: string | undefined, fee: string | undefined): string | undefined =>
  amount === undefined || fee === undefined ? undefined : new SafeDecimal(amount).sub(fee).toString();

const STATES: Readonly<Record<string, EOrderStatus>> = {
  pending: Pending,
  success: Complete,
  SUCCEED: Complete,
  COMPLETED: Complete,
  PENDING: Pending,
  SUCCESS: Complete,
  EARLY_CREDIT: EarlyCredited,
  DEDUCTED: Deducted,
};
const stateOf = (word = ''): EOrderStatus => STATES[word] ?? Fail;

const wire = { create_time: number, update_time: number, order_id: text, amount: text, fee: text, status: text };
export const readWireDeposit = recordOf({ ...wire, withdrawable_time: number }, 'order_id', 'amount');
export const readWithdrawal = recordOf({ ...wire, approval_reason: text, transfer_type: text }, 'order_id', 'amount');
export const readCardDeposit = recordOf(
  {
    id: text,
    create_time: number,
    update_time: number,
    withdrawable_time: number,
    status: text,
    fail_reason: text,
    fail_detail: text,
    payment_info: recordOf({ account_no: text, amount: text, fee_amount: text, currency: text }),
  },
  'id',
);
export const readBankPayment = recordOf(
  {
    order_id: text,
    coin: text,
    amount: text,
    fee_amount: text,
    transfer_amount: text,
    create_time: number,
    pay_time: number,
    status: text,
    channel_tag: text,
    err_desc: text,
    need_proof: flag,
    proof_img: text,
  },
  'order_id',
  'amount',
);

const wireFields = ({ order_id, amount, fee, ...record }: ReadBy<typeof readWireDeposit>) => ({
  orderId: order_id,
  coin: 'USD',
  amount,
  fees: fee,
  time: moment(record.create_time),
  updateTime: moment(record.update_time),
  status: stateOf(record.status),
});

/** Reads a wire that came in. The service names the amount that it has credited, without the fee. */
export const wireDeposit = (record: ReadBy<typeof readWireDeposit>): USDHistoryRecord => ({
  type: 'deposit',
  ...wireFields(record),
  amount: new SafeDecimal(record.amount).add(record.fee).toString(),
  arrives: record.amount,
  withdrawableTime: moment(record.withdrawable_time),
  method: 'wire',
  reason: record.status,
});

export function dollarWithdrawal(record: ReadBy<typeof readWithdrawal>): USDHistoryRecord {
  const [reason = '', ...detail] = (record.approval_reason ?? '').split(':');
  const method = record.transfer_type || 'wire';
  return {
    type: 'withdraw',
    ...wireFields(record),
    arrives: less(record.amount, record.fee),
    method,
    reason,
    reasonDetail: detail.join(':').trim(),
  };
}

/** How long dollars can't be withdrawn while a bank could still take them back, unless the service names a time. */
const HELD_FOR = 14 * DAY;
const freeAfter = (arrivedAt: number | undefined) => arrivedAt && arrivedAt + HELD_FOR;

/** Reads a deposit from a card, by Apple Pay, or ("ach") from a linked bank account. */
export const cardDeposit =
  (method: string) =>
  ({ payment_info: paid = {}, ...record }: ReadBy<typeof readCardDeposit>): USDHistoryRecord => {
    const status = stateOf(record.status);
    // A finished deposit whose record names no fee was free.
    const fee = paid.fee_amount ?? (status === Complete && paid.amount ? '0' : undefined);
    return {
      type: 'deposit',
      orderId: record.id,
      coin: paid.currency ?? 'USD',
      amount: paid.amount,
      fees: fee,
      arrives: less(paid.amount, fee),
      time: moment(record.create_time),
      updateTime: moment(record.update_time),
      withdrawableTime: moment(record.withdrawable_time),
      status,
      method,
      depositFrom: paid.account_no,
      reason: status === Fail ? record.fail_reason : record.status,
      reasonDetail: record.fail_detail,
    };
  };

export function bankPayment(record: ReadBy<typeof readBankPayment>): USDHistoryRecord {
  const status = stateOf(record.status);
  const paidAt = status === Complete ? moment(record.pay_time) : undefined;
  return {
    type: 'deposit',
    orderId: record.order_id,
    coin: record.coin ?? 'USD',
    amount: record.amount,
    fees: record.fee_amount,
    arrives: record.transfer_amount ?? less(record.amount, record.fee_amount),
    time: moment(record.create_time),
    updateTime: paidAt,
    withdrawableTime: freeAfter(paidAt),
    status,
    method: 'bank',
    depositFrom: record.channel_tag,
    reasonDetail: record.err_desc,
    needsProof: record.need_proof,
    proof: record.proof_img,
  };
}
