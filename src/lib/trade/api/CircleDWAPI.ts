/*
 * Talks to a bank service for dollars: it lists transfers and bank accounts, adds, updates and
 * unbinds accounts, and creates or deletes payouts. The two lists arrive as unknown data, pass
 * through readers and are then renamed from the wire's snake case to camel case. Changes go the
 * other way and hand on the service's answer unread. All requests are signed and take their host
 * from `hosts()` at the time of the call.
 */
import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { named } from '@/lib/common/named';
import { flag, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { readBank, type SignatureBank, toBankCardInfo } from '../dollarBanks';
import { signed } from './calls';

/** Whether the bank service accepts a bank account. */
export const BankStatus = { logged: 'LOGGED', approved: 'APPROVED', rejected: 'REJECTED' } as const;
/**
 * Made of the values, such as 'LOGGED', because the keys are in lower case and aren't what the
 * service gets.
 */
export type BankStatus = (typeof BankStatus)[keyof typeof BankStatus];

/** Direction of a dollar transfer. */
export const DWSide = named('DEPOSIT', 'WITHDRAW', 'REFUND');
export type DWSide = keyof typeof DWSide;

/** Statuses of a dollar deposit. Withdrawals have `WithdrawStatus`, and refunds `RefundStatus`. */
export const DepositStatus = named('NOTIFIED', 'RECEIVED', 'CONFIRMED', 'ABNORMAL', 'REFUND');
export const WithdrawStatus = named(
  ...(['APPLIED', 'APPROVED', 'SHORTAGE', 'REJECTED', 'REMITTED', 'FINISHED', 'CANCELED', 'FAILED'] as const),
);
export const RefundStatus = named('REMITTED', 'FINISHED', 'CANCELED', 'FAILED');

const readAccount = recordOf({ bank_status: text, reason: text, tracking_ref: text, bank_activated: flag });
const readTransaction = recordOf(
  {
    tx_id: text,
    tx_type: text,
    tx_status: text,
    amount: text,
    fee: text,
    bank: readBank,
    note: text,
    approval_reason: text,
    tracking_ref: text,
    create_time: number,
    update_time: number,
  },
  'tx_id',
  'amount',
);

/** A bank account with its status at the bank service. */
export interface BankCardInfo extends SignatureBank {
  /**
   * Plain text rather than `BankStatus`, so a word outside that list can arrive here.
   */
  bankStatus?: string;
  reason?: string;
  trackingRef?: string;
  bankActivated?: boolean;
}

/**
 * Reads the same value twice, once for the bank and once for its status. Without a readable bank
 * there is no card, whatever the status says; without a readable status the card stays, with its
 * status fields undefined.
 */
function readBankCard(value: unknown): BankCardInfo | undefined {
  const bank = readBank(value);
  const { bank_status: bankStatus, tracking_ref: trackingRef, bank_activated, reason } = readAccount(value) ?? {};
  return bank && { ...toBankCardInfo(bank), bankStatus, reason, trackingRef, bankActivated: bank_activated };
}

/**
 * `bank` is split off because it needs a conversion of its own; a transfer without one keeps
 * `bank` undefined.
 */
export const toWireHistoryInfo = ({ bank, ...wire }: ReadBy<typeof readTransaction>) => ({
  txId: wire.tx_id,
  txType: wire.tx_type,
  txStatus: wire.tx_status,
  amount: wire.amount,
  fee: wire.fee,
  bank: bank && toBankCardInfo(bank),
  note: wire.note,
  approvalReason: wire.approval_reason,
  trackingRef: wire.tracking_ref,
  createTime: wire.create_time,
  updateTime: wire.update_time,
});
export type WireHistoryInfo = ReturnType<typeof toWireHistoryInfo>;

interface Payout {
  bankId: string;
  amount: string;
  sms_code?: string;
  google_code?: string;
  email_code?: string;
}

const at = (path: string): string => hosts().zorvikSpotApiHost + path;
/**
 * Keeps an id within one segment of the path: "a/b" becomes "a%2Fb".
 */
const part = (id: string): string => encodeURIComponent(id);

/** The older service for dollars to and from banks. New withdrawals go through the wallet service. */
export const CircleDWAPI = {
  // An answer without data or without `records` gives an empty list, not an error.
  getRecords: (tx_type: DWSide): Observable<WireHistoryInfo[]> =>
    signed<{ records?: unknown } | undefined>('GET', at('/records/'), { query: { tx_type } }).pipe(
      map((data) => (listOf(readTransaction)(data?.records) ?? []).map(toWireHistoryInfo)),
    ),
  getBanks: (): Observable<BankCardInfo[]> =>
    signed<{ banks?: unknown } | undefined>('GET', at('/banks/')).pipe(
      map((data) => listOf(readBankCard)(data?.banks) ?? []),
    ),
  addBankCard: (body: object) => signed('POST', at('/bank/'), { body }),
  updateBankStatus: (bank_id: string, bank_status: BankStatus) =>
    signed('POST', at('/bank_status/'), { body: { bank_id, bank_status } }),
  unbindBankCard: (bankId: string) => signed('DELETE', at(`/bank/${part(bankId)}/`)),
  // Only `bankId` is renamed. The codes already have their wire names, and whatever else the
  // object holds is sent along.
  addPayout: ({ bankId: bank_id, ...payout }: Payout) =>
    signed('POST', at('/payout/'), { body: { bank_id, ...payout } }),
  deletePayout: (payoutId: string) => signed('DELETE', at(`/payout/${part(payoutId)}/`)),
};
