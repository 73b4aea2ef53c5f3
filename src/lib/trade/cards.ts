import { map, type Observable } from 'rxjs';
import { expecting, flag, listOf, oneOf, type ReadBy, recordOf, text } from '../common/readers';
import { signed } from './api/calls';
import { dollarService } from './api/dollarCalls';
import { CARD_CHECKS, CARD_PROCESSORS, CARD_STATES, CARD_STEPS, type CardProcessor } from './wireCards';

const readCard = recordOf(
  {
    id: text,
    status: oneOf(CARD_STATES),
    verify_status: oneOf(CARD_CHECKS),
    channel: oneOf(CARD_PROCESSORS),
    fail_reason: text,
    card_info: recordOf({ last4: text, network: text }, 'last4'),
  },
  'id',
);
/** A debit card as the wallet service knows it. The service tells only the last digits of the card's number. */
export type DebitCard = ReadBy<typeof readCard>;

export const requestCards = (): Observable<DebitCard[]> =>
  signed('GET', dollarService('cards')).pipe(map((cards) => listOf(readCard)(cards) ?? []));

const cardAddress = (id: string): string => `${dollarService('cards')}${encodeURIComponent(id)}/`;

export const requestCard = (id: string): Observable<DebitCard> =>
  signed('GET', cardAddress(id)).pipe(map((card) => expecting(readCard)({ id, ...Object(card) })));

export const removeCard = (id: string): Observable<unknown> => signed('DELETE', cardAddress(id));

/** Company that processes new cards right now: `CHECKOUT`, unless the service names one that the app knows. */
export const requestCardProcessor = (): Observable<CardProcessor> =>
  signed('GET', dollarService('newAccountChannel'), { query: { type: 'CARD' } }).pipe(
    map((answer) => recordOf({ channel: oneOf(CARD_PROCESSORS) })(answer)?.channel ?? 'CHECKOUT'),
  );

const readKey = recordOf({ key_id: text, public_key: text }, 'key_id', 'public_key');
/**
 * Key with which card data is encrypted for a processor: an OpenPGP key in base64, or the key for the second
 * processor's kit.
 */
export type CardKey = ReadBy<typeof readKey>;

export const requestCardKey = (channel: CardProcessor): Observable<CardKey> =>
  signed('GET', dollarService('cardKey'), { query: { channel } }).pipe(map(expecting(readKey)));

export interface CardHolder {
  name: string;
  country: string;
  district: string;
  city: string;
  address_line1: string;
  address_line2?: string;
  postal_code: string;
}

/** A new card. Only its processor can read the card's number and CVV. */
export type NewCard =
  | { channel: 'CHECKOUT'; token: string; user_info: CardHolder }
  | {
      card_info: {
        public_key_id: string;
        encrypted_data: string;
        exp_year: number;
        exp_month: number;
        card_number: string;
      };
      user_info: CardHolder;
      channel: 'CIRCLE';
      enhance_verification: true;
    };

/** Adds a card. Each request adds one. */
export const addCard = (body: NewCard) =>
  signed('POST', dollarService('cards'), { body }).pipe(
    map(expecting(recordOf({ id: text, verify_required: flag }, 'id'))),
  );

/** Token that opens the identity vendor's check of a card. */
export const requestCardCheckToken = (card_id: string): Observable<string> =>
  signed('GET', dollarService('cardCheck'), { query: { card_id } }).pipe(
    map(expecting(recordOf({ token: text }, 'token'))),
    map(({ token }) => token),
  );

const readCharge = recordOf(
  {
    id: text,
    status: text,
    action_type: oneOf(CARD_STEPS),
    fail_reason: text,
    fail_detail: text,
    payment_info: recordOf({
      amount: text,
      fee_amount: text,
      required_action: recordOf({ redirect_url: text }),
    }),
  },
  'id',
);
/** A payment by card. Its status is "PENDING", then "SUCCESS" or "FAILED". */
export type CardCharge = ReadBy<typeof readCharge>;

export interface ChargeOrder {
  public_key_id: string;
  card_id: string;
  /** The card's CVV, encrypted for its processor. */
  encrypted_data: string;
  amount: string;
  currency: 'USD';
}

/** Charges a card. Each request charges again. */
export const chargeCard = (body: ChargeOrder): Observable<CardCharge> =>
  signed('POST', dollarService('cardDeposits'), { body }).pipe(map(expecting(readCharge)));

export const requestCharge = (id: string): Observable<CardCharge> =>
  signed('GET', `${dollarService('cardDeposits')}${encodeURIComponent(id)}/`).pipe(
    map((charge) => expecting(readCharge)({ id, ...Object(charge) })),
  );
