/*
 * Keeps debit cards and their charges for two processors and plays the processors' part too. A
 * card comes in either encrypted with the exchange's key or as a token that was made here from its
 * number; both ways end in `books.add`. A charge checks card, amount, quota and CVV, then follows
 * a plan that can ask for a confirmation on the bank's page. Two commands set how reviews and
 * payments end. Books, plans and tokens are shared by all routes and are replaced or emptied
 * together on a reset.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { CARD_PROCESSORS, type CardProcessor, TEST_CARD_PATH, type TokenError } from '@/lib/trade/wireCards';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import type { Account } from '../accounts';
import { digestOf, KEY_ID, publicCardKey, readCardData } from '../cardKeys';
import { isRecord, optionalText, recordField, textField, UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { type Call, Refusal, Reply, type Service } from '../service';
import { randomText } from '../signIns';
import { type Card, CardBooks, CHARGE_ENDS, type Charge, type ChargePlan, REVIEW_ENDS } from '../trading/cardBooks';
import { tradingOf } from '../trading/current';
import { admitToCheck } from '../vendorChecks';

const REFUSED = 40_300_610;
const MOST_CARDS = 3;
/**
 * Whole dollars with at most two decimals: "12" and "12.50" fit, while "12.505", ".5" and "-5"
 * don't.
 */
const AMOUNT = /^\d+(\.\d{1,2})?$/;
/**
 * Both ends are allowed: exactly 10 and exactly 3000 pass.
 */
const RANGE = { least: 10, most: 3000 };
/** Form of a card holder's country, by the card's processor. */
const COUNTRY = { CHECKOUT: /^USA$/, CIRCLE: /^[A-Z]{2}$/ };
const CONFIRM_PATH = '/card-vendor/confirm';
const CONFIRM_PAGE = join(__dirname, '..', 'pages', 'cardConfirm.html');
/**
 * Plan of a payment for which no command has set another one.
 */
const USUAL: ChargePlan = { step: 'cvv_required', end: 'succeeds', reason: '', isTerse: false };

/**
 * Wallet refusals share one code and differ by `mcode`, from which the message is made if none is
 * given.
 */
const refuse = (mcode: string, message = `TAPI_WALLET_${mcode}`) => new Refusal(REFUSED, message, { mcode });

interface Token {
  readonly number: string;
  readonly cvv: string;
}

type Body = Call['body'];

/** Reads a field that must be one of the words; an absent one means the first. */
function wordOf<T extends string>(body: Body, name: string, words: readonly [T, ...T[]]): T {
  // An empty text counts as absent, so the order of `words` matters: the first is the default.
  const given = optionalText(body, name) || words[0];
  const word = words.find((each) => each === given);
  if (!word) throw new UnfitField(name, words.join(', '));
  return word;
}

/** Debit cards at two processors: added, checked, and charged in US dollars. */
export const cards: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const signed = { signed: true } as const;
  // Assigned by `start`. Handlers must read this variable on each call and not keep its value, or
  // they would go on with the old books after a reset.
  let books: CardBooks;
  let processor: CardProcessor = 'CIRCLE';
  let review: { end: (typeof REVIEW_ENDS)[number]; reason: string };
  // One plan per user, for the next payment only. A second command before that payment replaces
  // the first.
  const plans = new Map<string, ChargePlan>();
  const tokens = new Map<string, Token>();
  const start = () => {
    books = new CardBooks(exchange.clock, tradingOf(exchange).dollars);
    processor = 'CIRCLE';
    review = { end: 'accepted', reason: '' };
    plans.clear();
    tokens.clear();
  };
  exchange.onReset(start);

  // Another user's card gives the same refusal as one that doesn't exist, so the answer doesn't
  // tell that the id is in use.
  const cardOf = ({ userId }: Account, id: unknown): Card => {
    const card = books.cards.find((each) => each.userId === userId && each.id === id);
    if (!card) throw refuse('RECORD_NOT_EXIST');
    return card;
  };
  const cardsOf = ({ userId }: Account) => books.cards.filter((each) => each.userId === userId);

  // Bank accounts of the type ACH stay with one processor, whatever the command has set for cards.
  routes.get(
    host + DOLLAR_PATHS.newAccountChannel,
    ({ query }) => ({ channel: query.type === 'ACH' ? 'CIRCLE' : processor }),
    signed,
  );
  routes.get(
    host + DOLLAR_PATHS.cardKey,
    async ({ query }) => ({
      key_id: KEY_ID,
      public_key: query.channel === 'CIRCLE' ? await publicCardKey() : 'pk_sandbox',
    }),
    signed,
  );
  routes.get(host + DOLLAR_PATHS.cards, ({ account }) => cardsOf(account).map(wireCard), signed);
  routes.post(
    host + DOLLAR_PATHS.cards,
    async ({ account, body }) => {
      refuseUnverified(account);
      // Cards count whatever their status: a user with two may add a third, and with three is
      // refused.
      if (cardsOf(account).length >= MOST_CARDS) throw refuse('CIRCLE_CARD_TOO_MUCH', 'You have three cards already.');
      const channel = wordOf(body, 'channel', CARD_PROCESSORS);
      const holder = recordField(body, 'user_info');
      // Only checks that each field is there; the values aren't kept.
      for (const field of ['name', 'city', 'country', 'address_line1', 'district', 'postal_code']) {
        textField(holder, field);
      }
      // The pattern itself is the hint in the refusal, so it has to stay readable.
      if (!COUNTRY[channel].test(textField(holder, 'country')))
        throw new UnfitField('country', COUNTRY[channel].source);
      // Comes after the checks of the holder's data, because reading a token uses it up. After a
      // mistake in the address the same token still works.
      const { number, cvv } = channel === 'CIRCLE' ? await encryptedCard(body) : tokenized(body);
      const card = books.add({ userId: account.userId, number, cvv, channel }, review.end, review.reason);
      return { id: card.id, verify_required: review.end === 'verify' };
    },
    signed,
  );
  // A token works once: it is deleted as soon as it is read.
  const tokenized = (body: Body): Token => {
    const name = textField(body, 'token');
    const token = tokens.get(name);
    if (!token) throw refuse('CARD_INVALID', 'This token stands for no card.');
    tokens.delete(name);
    return token;
  };
  routes.get(
    host + DOLLAR_PATHS.cardCheck,
    ({ account, query }) => {
      const card = cardOf(account, query.card_id);
      return { token: admitToCheck(exchange, () => books.check(card)) };
    },
    signed,
  );
  routes.get(`${host + DOLLAR_PATHS.cards}:id/`, ({ account, params }) => wireCard(cardOf(account, params.id)), signed);
  routes.delete(
    `${host + DOLLAR_PATHS.cards}:id/`,
    ({ account, params }) => {
      books.remove(cardOf(account, params.id));
      return {};
    },
    signed,
  );

  routes.post(
    host + DOLLAR_PATHS.cardDeposits,
    async ({ account, body, headers }) => {
      refuseUnverified(account);
      const card = cardOf(account, body.card_id);
      // Quota, CVV and plan are looked at only for an accepted card and a fitting amount, so the
      // reason given is the first that applies.
      if (card.status !== 'SUCCESS') throw refuse('CARD_STATUS_INVALID');
      const text = textField(body, 'amount');
      if (!AMOUNT.test(text)) throw refuse('AMOUNT_ILLEGAL');
      const amount = new SafeDecimal(text);
      if (amount.lt(RANGE.least) || amount.gt(RANGE.most)) throw refuse('AMOUNT_ILLEGAL');
      if (amount.gt(books.quotaLeft(account.userId))) throw refuse('AML_FAILED', 'AML_FAILED');
      // A wrong CVV isn't refused here. The result goes to the books, which make the charge with
      // it; only a CVV that can't be read throws.
      const isRight = await isRightCvv(card, textField(body, 'encrypted_data'));
      const plan = plans.get(account.userId) ?? USUAL;
      // The plan is used up only now, so a request that was refused above leaves it for the next
      // try.
      plans.delete(account.userId);
      const charge = books.charge(card, amount, isRight, plan);
      return { ...chargeAnswer(charge, headers.host), action_type: plan.step };
    },
    signed,
  );
  const chargesOf = ({ userId }: Account) => books.charges.filter((each) => each.userId === userId);
  routes.get(
    host + DOLLAR_PATHS.cardDeposits,
    ({ account, query, headers }) => ({
      // Nobody can pay with a phone yet.
      records: query.type === 'CARD' ? chargesOf(account).map((charge) => wireCharge(charge, headers.host)) : [],
    }),
    signed,
  );
  routes.get(
    `${host + DOLLAR_PATHS.cardDeposits}:id/`,
    ({ account, params, headers }) => {
      // Searches the caller's own charges only, so another user's payment is answered as not
      // existing.
      const charge = chargesOf(account).find(({ id }) => id === params.id);
      if (!charge) throw refuse('RECORD_NOT_EXIST');
      return chargeAnswer(charge, headers.host);
    },
    signed,
  );

  // Stands in for the second processor, which takes the fields of its kit.
  routes.post(
    TEST_CARD_PATH,
    ({ body }) => {
      // Errors in the card's fields are returned as a list in a normal answer and not thrown, so
      // that several can be told at once.
      const error_codes = tokenErrors(body, exchange.clock.now());
      if (error_codes.length > 0) return { error_codes };
      const token = randomText();
      tokens.set(token, { number: textField(body, 'number'), cvv: textField(body, 'cvv') });
      return { token };
    },
    { bare: true },
  );
  // Payment with this secret, for the page of the card's bank.
  const waiting = (secret: string | undefined): Charge => {
    // The secret alone picks the payment. The bank's page has no account to go with it, so no user
    // is checked here.
    const charge = books.charges.find((each) => each.secret === secret);
    if (!charge) throw refuse('RECORD_NOT_EXIST', 'There is no such payment.');
    return charge;
  };
  routes.get(
    `${CONFIRM_PATH}/:secret`,
    ({ params }) => {
      const { payment_info: paid } = waiting(params.secret);
      // The page is read anew for each request. Each mark is replaced once, so the page can hold
      // only one of each.
      const page = readFileSync(CONFIRM_PAGE, 'utf8')
        .replace('{amount}', paid.amount)
        .replace('{card}', paid.account_no ?? '');
      return new Reply(Buffer.from(page), { 'content-type': 'text/html; charset=utf-8' });
    },
    { plain: true },
  );
  routes.post(
    `${CONFIRM_PATH}/:secret`,
    ({ params, body }) => {
      const charge = waiting(params.secret);
      // A payment can be answered once; after it has ended, by an answer or otherwise, this
      // refuses.
      if (charge.status !== 'PENDING') throw refuse('INVALID_OPERATION', 'This payment has ended.');
      // Any answer but "confirm" counts as a no.
      books.answer(charge, body.answer === 'confirm');
      return {};
    },
    { bare: true },
  );

  /**
   * Sets who processes the next cards ("CIRCLE", "CHECKOUT"), and how their review ends ("accepted", "verify",
   * "refused" with a `reason`, "waits"). With an `account` such a card is there at once, and may pay `quota` dollars a
   * day.
   */
  exchange.command('cards', (body) => {
    // Processor and review stay set for later cards until the next command or a reset, unlike the
    // payment plans, which serve once. Leaving a word out sets its default again.
    processor = wordOf(body, 'processor', CARD_PROCESSORS);
    review = { end: wordOf(body, 'review', REVIEW_ENDS), reason: optionalText(body, 'reason') };
    if (!body.account) return {};
    const { userId } = exchange.accountFor(body);
    if (body.quota !== undefined) books.quotas.set(userId, textField(body, 'quota'));
    const test = { number: '4242424242424242', cvv: '123' };
    const card = books.add({ userId, ...test, channel: processor }, review.end, review.reason);
    // Sets the status directly, so the card can be charged at once without waiting for its review.
    if (review.end === 'accepted') card.status = 'SUCCESS';
    return { id: card.id };
  });
  /**
   * Sets how the user's next payment by card goes: it `asks` for the "cvv" or for a confirmation at the "bank", and
   * `end`s: "succeeds", "refused" with a `reason`, "waits" for ten minutes. With `terse` its answers name no amounts.
   */
  exchange.command('cardPayments', (body) => {
    // The command's short words are turned into the step names that the app gets as `action_type`.
    const step = wordOf(body, 'asks', ['cvv', 'bank']) === 'bank' ? 'three_d_secure_required' : 'cvv_required';
    const end = wordOf(body, 'end', CHARGE_ENDS);
    const isTerse = body.terse === true;
    plans.set(exchange.accountFor(body).userId, { step, end, reason: optionalText(body, 'reason'), isTerse });
    return {};
  });
};

/** A card with only what the app may know. */
const wireCard = ({ userId, cvv, ...card }: Card) => card;

/**
 * Takes out what is for the books only. The secret shows up just as part of the redirect address,
 * and only while a payment with a bank step is pending; later answers have no address to go to.
 */
function wireCharge({ userId, plan, secret, onEnd, ...record }: Charge, host = '') {
  if (plan.step !== 'three_d_secure_required' || record.status !== 'PENDING') return record;
  const required_action = { redirect_url: `http://${host}${CONFIRM_PATH}/${secret}` };
  return { ...record, payment_info: { ...record.payment_info, required_action } };
}

/** Answer to questions about the state of one payment. */
function chargeAnswer(charge: Charge, host?: string) {
  const { payment_info, ...record } = wireCharge(charge, host);
  // A terse answer loses the whole `payment_info`, including a redirect address in it.
  return charge.plan.isTerse ? record : { ...record, payment_info };
}

/** Reads a card for the first processor: the app has encrypted number and CVV with its key. */
async function encryptedCard(body: Body): Promise<Token> {
  const info = recordField(body, 'card_info');
  // Data for another key isn't decrypted at all. The card then stays undefined and is refused
  // below as unreadable.
  const card = info.public_key_id === KEY_ID ? await readCardData(textField(info, 'encrypted_data')) : undefined;
  const { number, cvv } = card ?? {};
  if (typeof number !== 'string' || typeof cvv !== 'string') throw refuse('CARD_INVALID', 'The card can’t be read.');
  // The open digest must belong to the encrypted number. The type check above has to come first,
  // since a digest needs a text.
  if (info.card_number !== digestOf(number)) throw refuse('CARD_INVALID', 'This is another card.');
  // Takes 16 digits that begin with 4 or 5, such as 4242424242424242, and a CVV of three digits.
  if (!/^[45]\d{15}$/.test(number) || !/^\d{3}$/.test(cvv)) throw refuse('CARD_INVALID', 'There is no such card.');
  return { number, cvv };
}

/**
 * Each processor sends the CVV in its own form. Data in the wrong form throws, while a readable
 * but wrong CVV gives false.
 */
async function isRightCvv({ channel, cvv }: Card, sent: string): Promise<boolean> {
  if (channel === 'CHECKOUT') {
    if (!/^[\da-f]{32}$/.test(sent)) throw refuse('CARD_INVALID', 'The CVV can’t be read.');
    // The digest is of the JSON text, so it matches only if the sender wrote exactly
    // {"cvv":"123"}, without spaces.
    return sent === digestOf(JSON.stringify({ cvv }));
  }
  const data = await readCardData(sent);
  if (!isRecord(data)) throw refuse('CARD_INVALID', 'The CVV can’t be read.');
  return data.cvv === cvv;
}

function tokenErrors(body: Body, now: number): TokenError[] {
  const [number, cvv] = [optionalText(body, 'number'), optionalText(body, 'cvv')];
  const [month, year] = [Number(body.expiry_month), Number(body.expiry_year)];
  // With neither number nor CVV the other errors would say little, so this one stands alone.
  if (!number && !cvv) return ['request_body_malformed'];
  const errors: TokenError[] = [];
  if (!/^[45]\d{15}$/.test(number)) errors.push('card_number_invalid');
  // The comparisons are negated so that NaN, from a missing or unreadable month or year, counts as
  // invalid. A short year such as 30 fails too, and a bad month gives this same code.
  if (!(month > 0 && month < 13) || !(year > 2000)) errors.push('card_expiry_year_invalid');
  else if (Date.UTC(year, month) < now) errors.push('card_expired');
  if (!/^\d{3}$/.test(cvv)) errors.push('cvv_invalid');
  return errors;
}
