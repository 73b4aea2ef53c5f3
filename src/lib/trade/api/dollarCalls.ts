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
/** By the channel's name. What is missing isn't open. */
export type ChannelStates = ReadBy<typeof readStates>;

export const requestChannelStates = (): Observable<ChannelStates> =>
  authorized.get(dollarService('channels'), { site: 'USA' }).pipe(map(expecting(readStates)));

const readCheck = recordOf(
  { id: text, result: oneOf(['PASSED', 'REJECTED'] as const), rejectTags: listOf(oneOf(REJECT_TAGS)) },
  'id',
);
/** The check of a payment against money laundering. Without a `result` it is under way. */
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

/** The vendor's kit takes it before a payment. */
export const queryStripePublicKey = (): Observable<string> =>
  signed('GET', dollarService('paymentKey')).pipe(
    map(expecting(recordOf({ public_key: text }, 'public_key'))),
    map(({ public_key }) => public_key),
  );

export type PaymentKind = 'DEPOSIT' | 'BUYCRYPTO';

const readOrder = recordOf({ order_id: text, channel_client_secret: text }, 'order_id', 'channel_client_secret');
/** An order to pay, and what the vendor knows it by. */
export type PaymentOrder = ReadBy<typeof readOrder>;

/** Makes an order each time it is sent. */
export const createPaymentIntent = (body: { task_id: string; amount: string; type: PaymentKind }) =>
  signed('POST', dollarService('newPayment'), { body }).pipe(map(expecting(readOrder)));

/** What the service has noted of an order, by its `order_id`. */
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
    // No wire arrives without these two.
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
/** A bank that takes wires for the exchange. */
export type WireDepositBank = ReadBy<typeof readBank>;

/** A wire without the user's reference finds no owner: an answer that lacks it is a failure. */
const readWireDetails = recordOf(
  { account_identifier: (value) => text(value) || undefined, banks: listOf(readBank) },
  'account_identifier',
  'banks',
);

export const requestWireDetails = (): Observable<ReadBy<typeof readWireDetails>> =>
  ObservableUtils.getWithTradeAuthV3(dollarService('wireBanks')).pipe(map(expecting(readWireDetails)));
