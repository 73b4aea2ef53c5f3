import { map, type Observable } from 'rxjs';
import { isRecord } from '@/lib/common/isRecord';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, flag, listOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import type { WireNewLink } from '../wireLinkedBanks';
import { signed } from './calls';
import { dollarService } from './dollarCalls';

const readLinkedBank = recordOf(
  {
    id: text,
    status: text,
    channel: text,
    account_number: text,
    routing_number: text,
    plaid_info: recordOf({ plaid_institution_name: text }),
    verify_required: flag,
    fail_reason: text,
  },
  'id',
);
/** A bank account that a user has linked, as the service describes it. */
export type LinkedBankRecord = ReadBy<typeof readLinkedBank>;

export const requestLinkedBanks = (): Observable<LinkedBankRecord[]> =>
  signed('GET', dollarService('linkedBanks')).pipe(map((answer) => listOf(readLinkedBank)(answer) ?? []));

/** Name of the company that would process payments of a new bank account. */
export const requestAchProcessor = (): Observable<string> =>
  signed('GET', dollarService('newAccountChannel'), { query: { type: 'ACH' } }).pipe(
    map(expecting(recordOf({ channel: text }, 'channel'))),
    map(({ channel }) => channel),
  );

/** Token that opens the vendor's screens: to link a new bank account, or to renew the link of the one that is named. */
export const requestLinkToken = (ach_account_id?: string): Observable<string> =>
  signed('GET', dollarService('linkToken'), { query: { ach_account_id } }).pipe(
    map(expecting(recordOf({ token: text }, 'token'))),
    map(({ token }) => token),
  );

export const addLinkedBank = (body: WireNewLink): Observable<LinkedBankRecord> =>
  signed('POST', dollarService('linkedBanks'), { body }).pipe(map(expecting(readLinkedBank)));

export const removeLinkedBank = (id: string): Observable<unknown> =>
  signed('DELETE', `${dollarService('linkedBanks')}${encodeURIComponent(id)}/`);

/** Tells the service that the vendor has renewed the link of a bank account. */
export const tellLinkRenewed = (id: string): Observable<unknown> =>
  signed('POST', dollarService('linkRenewed'), { body: { id } });

/** Hands in proof that a bank account is the user's. `file` names a picture in the exchange's store. */
export const proveLinkedBank = (body: { id: string; is_joint: boolean; file: string }): Observable<unknown> =>
  ObservableUtils.postWithTradeAuthV3(dollarService('linkProof'), undefined, body).pipe(tellLostOutcome());

/** A payment from a linked bank account, as the user has signed it. */
export interface SignedPayment {
  channel?: string;
  ach_account_id: string;
  /** Amount in US dollars. */
  amount: string;
  currency: 'USD';
  /** Date as "12/30/2026". */
  authorization_date: string;
  /** The whole agreement that the user signed, as JSON. */
  agreement: string;
}

interface EmailCode {
  email_code: string;
  email_code_id: string;
}

/** Pays from a linked bank account. Each request pays again. */
export const payFromLinkedBank = (payment: SignedPayment, code: EmailCode): Observable<unknown> =>
  ObservableUtils.postWithTradeAuthV3(dollarService('achDeposits'), undefined, { ...payment, ...code }).pipe(
    tellLostOutcome(),
  );

/** The payment services' word for the reason of a refusal. */
export function refusalOf(failure: unknown): string | undefined {
  const data = isRecord(failure) ? failure.data : undefined;
  return isRecord(data) && typeof data.mcode === 'string' && data.mcode ? data.mcode : undefined;
}
