import { map, type Observable } from 'rxjs';
import { random32String } from '@/lib/common/crypto';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, listOf, mapOf, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { CHANNELS_STATUS, DOLLAR_PATHS, REJECT_TAGS } from '../wireDollars';
import { authorized, signed } from './calls';

/** The address of a call at the services for US dollars: `signed('GET', dollarService('wires'))`. */
export const dollarService = (path: keyof typeof DOLLAR_PATHS): string => hosts().walletApiHost + DOLLAR_PATHS[path];

const status = oneOf(Object.values(CHANNELS_STATUS));
const readStates = mapOf(recordOf({ deposit: status, withdraw: status }));
/** Whether each payment channel is open, by the channel's name. A missing channel isn't open. */
export type ChannelStates = ReadBy<typeof readStates>;

export const requestChannelStates = (): Observable<ChannelStates> =>
  authorized.get(dollarService('channels'), { site: 'USA' }).pipe(map(expecting(readStates)));

const readCheck = recordOf(
  { id: text, result: oneOf(['PASSED', 'REJECTED'] as const), rejectTags: listOf(oneOf(REJECT_TAGS)) },
  'id',
);
/** The check of a payment against money laundering. Without a `result` the check is under way. */
export type PaymentCheck = ReadBy<typeof readCheck>;

export const createAMLTask = (amount: string): Observable<PaymentCheck> =>
  authorized
    .post(dollarService('newCheck'), {
      tx_id: random32String(),
      channel: 'STRIPE-ACH',
      direction: 'deposit',
      coin: 'USDT',
      amount,
    })
    .pipe(map(expecting(readCheck)));

export const queryAMLTask = (task_id: string): Observable<PaymentCheck> =>
  authorized.get(dollarService('check'), { task_id }).pipe(map(expecting(readCheck)));

/** Public key that the payment vendor's kit needs before a payment. */
export const queryStripePublicKey = (): Observable<string> =>
  signed('GET', dollarService('paymentKey')).pipe(
    map(expecting(recordOf({ public_key: text }, 'public_key'))),
    map(({ public_key }) => public_key),
  );

export type PaymentKind = 'DEPOSIT' | 'BUYCRYPTO';

const readOrder = recordOf({ order_id: text, channel_client_secret: text }, 'order_id', 'channel_client_secret');
/** A payment order, with the secret by which the payment vendor recognizes the order. */
export type PaymentOrder = ReadBy<typeof readOrder>;

/** Creates a payment order. Each request makes a new one. */
export const createPaymentIntent = (body: { task_id: string; amount: string; type: PaymentKind }) =>
  signed('POST', dollarService('newPayment'), { body }).pipe(map(expecting(readOrder)));

/** State of a payment order, by its `order_id`. The answer isn't checked. */
export const queryPaymentOrderInfo = (query: { order_id: string }): Observable<unknown> =>
  requestWithRetry(() => signed('GET', dollarService('payment'), { query }), {
    name: 'queryPaymentOrderInfo',
    maxRetryCount: 2,
  });

export const cancelPayment = (order_id: string): Observable<unknown> =>
  signed('POST', dollarService('cancelPayment'), { body: { order_id } });

const readBank = recordOf(
  {
    beneficiary: recordOf({ name: text, address1: text, address2: text }, 'name'),
    // A wire arrives only with the bank's name and account number.
    beneficiary_bank: recordOf(
      { name: text, address: text, account_number: text, routing_number: text, swift_code: text },
      'name',
      'account_number',
    ),
    deposit_message: text,
    deposit_tips: listOf(text),
  },
  'beneficiary',
  'beneficiary_bank',
);
/** A bank account of the exchange that receives wires. */
export type WireDepositBank = ReadBy<typeof readBank>;

const readDetails = recordOf({ account_identifier: text, banks: listOf(readBank) });

/** A wire without the user's reference can't be credited: an answer with banks that lacks the reference is a failure. */
function readWireDetails(answer: unknown) {
  const details = readDetails(answer ?? {});
  const { account_identifier = '', banks = [] } = details ?? {};
  return details && (account_identifier || banks.length === 0) ? { account_identifier, banks } : undefined;
}

/** Banks that take the user's wires, and the reference that the wires need. */
export const requestWireDetails = (): Observable<{ account_identifier: string; banks: WireDepositBank[] }> =>
  ObservableUtils.getWithTradeAuthV3(dollarService('wireBanks')).pipe(map(expecting(readWireDetails)));
