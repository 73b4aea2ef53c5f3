/*
 * Moves US dollars between banks and the exchange: payments from a bank account, incoming wires
 * and withdrawals. A payment goes through fixed steps: a check is opened, polled until it passes,
 * used up by one payment, and that payment is confirmed through the test route with its secret.
 * Withdrawals pass the guard registered for their usage and run inside `carryOut`. Payments, wires
 * and withdrawals live in the dollar books of the current trading state, while channels, checks
 * and saved banks are kept here. Commands open and close channels, decide how checks and payments
 * end, and bring in wires.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { DataType } from '@/lib/trade/wireAccountChannels';
import {
  CHANNELS_STATUS,
  DOLLAR_CHANNELS,
  DOLLAR_PATHS,
  type DollarChannel,
  REJECT_TAGS,
  TEST_PAYMENT_PATH,
} from '@/lib/trade/wireDollars';
import type { Account } from '../accounts';
import { CommandRefused, type Exchange } from '../exchange';
import { isRecord, optionalText, textField, UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { randomText } from '../signIns';
import { tradingOf } from '../trading/current';
import { type BankPayment, type DollarMove, PAYMENT_ENDS, TEST_BANK } from '../trading/dollarBooks';
import { transactionsOf } from '../transactions';
import { tellUser } from './accountSocket';
import { leftToWithdraw, refuseRestricted } from './withdrawLimits';

const USAGE = 'fiat_currency_withdraw';
/**
 * Whole dollars with at most two decimals: "12.5" fits, while "1e3", "-5", ".5" and "1.234" don't.
 */
const PLAIN_AMOUNT = /^\d+(\.\d{1,2})?$/;
const PAYMENT_KEY = 'pk_sandbox';
/** Smallest and largest payment from a bank account, in US dollars. */
const PAYMENT_RANGE = { least: 2, most: 5000 };
/** Fee and smallest amount of a withdrawal of dollars. */
const PAYOUTS = { ach: { fee: '0', least: 2 }, wire: { fee: '9.99', least: 50 } } as const;
/** Smallest withdrawal, in US dollars, that the user must also confirm by a link and by showing their face. */
const LARGE = 10_000;
const REFUSED = 40_300_610;
const PAGE = 10;

/**
 * These refusals share one code; the word at the end is what tells them apart.
 */
const refuse = (word: string) => new Refusal(REFUSED, `TAPI_WALLET_${word}`);

/**
 * The exchange's view of one planned payment. The payment must later come from the same account
 * and name the same amount.
 */
interface Check {
  readonly id: string;
  readonly account: Account;
  readonly amount: string;
  /** Number of times that the result was asked for: nobody decides at once. */
  asked: number;
  /**
   * Set once a payment has been opened, so that one passed check can't pay twice.
   */
  isUsed: boolean;
}

/**
 * Besides the fields named here it keeps whatever else the user's form held, which goes back to
 * them in the list of banks.
 */
interface SavedBank {
  readonly bank_id: string;
  readonly transfer_type: string;
  readonly [field: string]: unknown;
}

/** Result of the next checks as a command has set it: a wait, or why they refuse; absent if they pass. */
type Verdict = 'wait' | readonly string[] | undefined;

/** Deposits of US dollars from bank accounts and by wire, and withdrawals to banks. */
export const dollars: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const access = { tokens: 'access' } as const;
  const trade = { tokens: 'spot' } as const;
  const signed = { signed: true } as const;
  const books = () => tradingOf(exchange).dollars;
  // Passes each move in the books on to its user. The listener belongs to the books that are
  // current when this runs, so it must run again after a reset.
  const tellMoves = () => books().listeners.add((move) => tellOf(exchange, move));
  tellMoves();

  let channels = openChannels();
  let verdict: Verdict;
  const checks = new Map<string, Check>();
  const banks = new WeakMap<Account, SavedBank[]>();
  // Brings back the state of a fresh start: all channels as at first, no set verdict and no open
  // checks. An id of a check from before a reset is refused as unknown.
  exchange.onReset(() => {
    tellMoves();
    channels = openChannels();
    verdict = undefined;
    checks.clear();
  });

  // A channel under maintenance refuses just like a closed one; nothing but "OPEN" lets dollars
  // through.
  const refuseClosed = (channel: DollarChannel, direction: 'deposit' | 'withdraw') => {
    if (channels[channel][direction] !== CHANNELS_STATUS.OPEN) throw refuse('INVALID_OPERATION');
  };

  routes.get(host + DOLLAR_PATHS.channels, () => channels, access);

  // Payments from a bank account are checked, ordered, and confirmed at the vendor; they arrive days later.
  routes.post(
    host + DOLLAR_PATHS.newCheck,
    ({ account, body }) => {
      refuseUnverified(account);
      refuseClosed('STRIPE-ACH', 'deposit');
      // An amount above the limit is still accepted here: the check then ends as rejected, with a
      // tag that tells the user why.
      const check: Check = { id: randomText(), account, amount: amountOf(body).toString(), asked: 0, isUsed: false };
      checks.set(check.id, check);
      return { id: check.id };
    },
    access,
  );
  const checkOf = (account: Account, id: string): Check => {
    const check = checks.get(id);
    // Somebody else's check gets the same answer as an unknown id, so the reply doesn't tell
    // whether the id exists.
    if (check?.account !== account) throw refuse('RECORD_NOT_EXIST');
    return check;
  };
  // Reasons to reject a check, none if it may pass. The limits come before the verdict set by
  // command, so a command can't make a payment pass that is too large.
  const tagsOf = ({ account: { userId }, amount }: Check): readonly string[] => {
    if (new SafeDecimal(amount).gt(PAYMENT_RANGE.most)) return ['SINGLE_AMOUNT_EXCEEDED'];
    // Asks the books anew each time, so a check that passed can fail later if the user's other
    // payments have used up the allowance meanwhile.
    if (books().leftToPay(userId).lt(amount)) return ['ROLLING_QUOTE_AMOUNT_EXCEEDED'];
    // The verdict 'wait' is no list and gives no reasons here; `isPassed` and the route below look
    // at it separately.
    return Array.isArray(verdict) ? verdict : [];
  };
  // Used both to answer a poll and to open the payment, so a payment can't go ahead on a check
  // whose result was never asked for twice.
  const isPassed = (check: Check) => check.asked > 1 && verdict !== 'wait' && tagsOf(check).length === 0;
  routes.get(
    host + DOLLAR_PATHS.check,
    ({ account, query }) => {
      const check = checkOf(account, query.task_id ?? '');
      // Each poll counts: the first gives just the id, the second is the earliest that can carry a
      // result.
      check.asked += 1;
      const { id } = check;
      if (check.asked < 2 || verdict === 'wait') return { id };
      return isPassed(check) ? { id, result: 'PASSED' } : { id, result: 'REJECTED', rejectTags: tagsOf(check) };
    },
    access,
  );
  routes.get(host + DOLLAR_PATHS.paymentKey, () => ({ public_key: PAYMENT_KEY }), signed);
  routes.post(
    host + DOLLAR_PATHS.newPayment,
    ({ account, body }) => {
      const check = checkOf(account, textField(body, 'task_id'));
      const amount = amountOf(body);
      // Amounts are compared by value, so "10" and "10.00" agree. A check that has been used,
      // hasn't passed or was made for another amount is refused with the same word.
      if (!isPassed(check) || check.isUsed || !amount.eq(check.amount)) throw refuse('INVALID_OPERATION');
      // The smallest amount is tested here and not when the check is made. As the check isn't
      // marked as used yet, this refusal doesn't spend it.
      if (amount.lt(PAYMENT_RANGE.least)) throw refuse('BELOW_MIN_LIMIT');
      check.isUsed = true;
      const { order_id, secret } = books().openPayment(account.userId, amount, new SafeDecimal(0));
      // The secret goes to the payer, who confirms the payment with it; the exchange's records of
      // payments leave it out.
      return { order_id, channel_client_secret: secret };
    },
    signed,
  );
  const paymentOf = ({ userId }: Account, id: string): BankPayment => {
    // Matches the user as well as the order, so another user's payment counts as not found.
    const payment = books().payments.find((each) => each.userId === userId && each.order_id === id);
    if (!payment) throw refuse('RECORD_NOT_EXIST');
    return payment;
  };
  routes.get(
    host + DOLLAR_PATHS.payment,
    ({ account, query }) => paymentRecord(paymentOf(account, query.order_id ?? '')),
    signed,
  );
  routes.post(
    host + DOLLAR_PATHS.cancelPayment,
    ({ account, body }) => {
      const payment = paymentOf(account, textField(body, 'order_id'));
      // Once the bank has been told to pay, the payment can't be called back.
      if (payment.isConfirmed) throw refuse('INVALID_OPERATION');
      payment.isCanceled = true;
      // Called after the flag is set, so whoever listens already sees the payment as canceled.
      payment.onEnd?.();
      return {};
    },
    signed,
  );
  routes.get(
    host + DOLLAR_PATHS.payments,
    ({ account: { userId }, query }) => {
      // Payments that were opened but never confirmed stay out of the history. Without a status in
      // the query all others are listed.
      const own = books().payments.filter(
        (each) => each.userId === userId && each.isConfirmed && (!query.status || each.status === query.status),
      );
      const size = Number(query.limit) || PAGE;
      // Pages count from 0: page 2 with 10 a page starts at record 20. `total` is the number
      // before the cut, so the app can tell how many pages there are.
      const start = wholeNumberOf(query.page) * size;
      return { total: own.length, records: own.slice(start, start + size).map(paymentRecord) };
    },
    signed,
  );
  routes.post(
    host + DOLLAR_PATHS.proof,
    ({ account, body }) => {
      const payment = paymentOf(account, textField(body, 'order_id'));
      // Proof is taken just for payments that ask for it.
      if (!payment.need_proof) throw refuse('INVALID_OPERATION');
      payment.proof_img = textField(body, 'proof_img');
      return {};
    },
    trade,
  );
  // Stands in for the vendor: the user has told their bank to pay.
  routes.post(
    TEST_PAYMENT_PATH,
    ({ body }) => {
      const secret = textField(body, 'client_secret');
      // The secret is the one thing that leads to the payment here, since this route has no
      // signed-in account.
      const payment = books().payments.find((each) => each.secret === secret);
      if (!payment || payment.isCanceled) throw refuse('RECORD_NOT_EXIST');
      books().confirmPayment(payment, optionalText(body, 'bank') || TEST_BANK);
      return {};
    },
    { bare: true },
  );

  routes.get(
    host + DOLLAR_PATHS.wireBanks,
    ({ account }) => {
      refuseUnverified(account);
      return { account_identifier: referenceOf(account), banks: RECEIVING_BANKS };
    },
    trade,
  );
  // Keeps the records of one user and drops `userId` from them.
  const ownOf = <T extends { userId: string }>(list: readonly T[], { userId }: Account) =>
    list.filter((each) => each.userId === userId).map(({ userId: _, ...record }) => record);
  routes.get(host + DOLLAR_PATHS.wires, ({ account }) => ({ records: ownOf(books().wires, account) }), signed);

  routes.get(host + DOLLAR_PATHS.banks, ({ account }) => ({ banks: banks.get(account) ?? [] }), signed);
  // Registers the rules for withdrawals under their usage. `check` refuses by throwing and returns
  // nothing; `extras` names further proofs that a request needs.
  transactionsOf(exchange).guard(USAGE, {
    check: (account, request) => {
      refuseUnverified(account);
      refuseRestricted(exchange, account, 'dollars');
      refuseClosed('FBO', 'withdraw');
      const amount = amountOf(request);
      const { ledger } = tradingOf(exchange);
      // The two tests below go from wide to narrow to name the right reason. With 100 free and 40
      // of it locked, 120 is more than the balance, 80 touches deposits that aren't confirmed yet,
      // and 60 goes on to the daily limit.
      const free = ledger.free(account.userId, 'USD');
      if (amount.gt(free)) throw refuse('BALANCE_NOT_ENOUGH');
      if (amount.gt(free.sub(books().locked(account.userId)))) throw refuse('DEPOSIT_NOT_CONFIRM');
      if (amount.gt(leftToWithdraw(exchange, account))) throw refuse('ABOVE_DAILY_LIMIT');
    },
    // Exactly 10,000 already counts as large.
    extras: (_, request) => (amountOf(request).gte(LARGE) ? ['hyperlink', 'kyc_face'] : []),
  });
  routes.post(
    host + DOLLAR_PATHS.withdraw,
    ({ account, body }) => {
      const { txn_id, bank_id, amount } = body;
      // What is confirmed is this bank, amount, channel and currency. The fields must stay in step
      // with the guard above, which reads the amount from the request.
      const request = { bank_id, amount, channel: 'FBO', currency: 'USD' };
      // The bank is settled and the withdrawal booked inside the callback, so both are left to
      // `carryOut` to start.
      return transactionsOf(exchange).carryOut(account, USAGE, { txn_id, ...request }, () => {
        const known = banks.get(account) ?? [];
        // An id picks a saved bank; without one, the form describes a new bank. An id that isn't
        // among the user's own banks finds nothing and is refused.
        const bank = bank_id ? known.find((each) => each.bank_id === bank_id) : newBank(body, known.length);
        if (!bank) throw refuse('RECORD_NOT_EXIST');
        // Transfer types other than 'wire' are paid out as 'ach'.
        const type = bank.transfer_type === 'wire' ? 'wire' : 'ach';
        const { fee, least } = PAYOUTS[type];
        // Can't be tested in the guard, as the least amount depends on the bank's transfer type:
        // 20 dollars are enough by ach but not by wire.
        if (amountOf(body).lt(least)) throw refuse('BELOW_MIN_LIMIT');
        // A new bank is saved only after the amount has passed, at the head of the list. The list
        // is replaced, not changed in place.
        if (!known.includes(bank)) banks.set(account, [bank, ...known]);
        return { order_id: books().withdraw(account.userId, type, amountOf(body), new SafeDecimal(fee)).order_id };
      });
    },
    { tokens: 'accessAndSpot' },
  );
  routes.get(
    host + DOLLAR_PATHS.withdrawals,
    ({ account, query }) => ({
      records: ownOf(books().withdrawals, account).filter(
        ({ transfer_type }) => !query.transfer_type || query.transfer_type === transfer_type,
      ),
    }),
    signed,
  );

  /** Opens and closes ways for dollars: `{channel, deposit, withdraw}`, each "OPEN", "MAINTAIN" or "CLOSE". */
  exchange.command('channels', (body) => {
    const channel = DOLLAR_CHANNELS.find((each) => each === body.channel);
    if (!channel) throw new UnfitField('channel', DOLLAR_CHANNELS.join(', '));
    for (const direction of ['deposit', 'withdraw'] as const) {
      const status = optionalText(body, direction);
      if (status && !(status in CHANNELS_STATUS))
        throw new UnfitField(direction, Object.keys(CHANNELS_STATUS).join(', '));
      // Changes the object that the channels route returns and `refuseClosed` reads, so the new
      // status counts from the next request. A direction that isn't given keeps its status.
      if (status) channels[channel][direction] = status as CHANNELS_STATUS;
    }
    return channels[channel];
  });
  /**
   * Sets what the next checks of payments say: `{wait: true}`, `{refuse: ["COUNTRY_HIGH_RISK"]}`, or `{}`: they pass.
   */
  exchange.command('paymentChecks', (body) => {
    const tags = Array.isArray(body.refuse) ? body.refuse.map(String) : undefined;
    // Refuses the whole command if one tag is unknown, before the verdict is touched.
    if (tags?.some((tag) => !REJECT_TAGS.some((known) => known === tag))) {
      throw new UnfitField('refuse', REJECT_TAGS.join(', '));
    }
    // A wait wins over reasons to refuse. The verdict holds for checks of all users until another
    // command or a reset, and also for checks that are already open.
    verdict = body.wait === true ? 'wait' : tags;
    return {};
  });
  /** Sets how a user's next payment from a bank account ends. With an `amount`, such a payment has just ended. */
  exchange.command('payments', (body) => {
    const end = PAYMENT_ENDS.find((each) => each === body.end);
    if (!end) throw new UnfitField('end', PAYMENT_ENDS.join(', '));
    const { userId } = exchange.accountFor(body);
    // Set before `payAtOnce`, which is told the user and the amount but not the end.
    books().paymentEnds.set(userId, end);
    if (body.amount) books().payAtOnce(userId, amountOf(body));
    return {};
  });
  /**
   * Wires dollars from outside: `{reference, amount}`. Without a user's reference, or `account`, nobody knows whose
   * they are.
   */
  exchange.command('wire', (body) => {
    const reference = body.account ? referenceOf(exchange.accountFor(body)) : textField(body, 'reference');
    // Goes from the reference to the user by making each account's reference and comparing, so
    // both ways of naming the user end in the same search.
    const owner = exchange.accounts.all().find((account) => referenceOf(account) === reference);
    // A wire with no owner isn't booked at all; the answer then says that it doesn't arrive.
    if (owner) books().wire(owner.userId, amountOf(body));
    return { arrives: owner !== undefined };
  });
  /** Ends a user's last withdrawal of dollars: with a `reason` it comes back. */
  exchange.command('payouts', (body) => {
    const { userId } = exchange.accountFor(body);
    // Takes the first withdrawal in the books' order that is still pending; finished ones are
    // passed over.
    const withdrawal = books().withdrawals.find((each) => each.userId === userId && each.status === 'pending');
    if (!withdrawal) throw new CommandRefused('No withdrawal of dollars is under way');
    books().endWithdrawal(withdrawal, optionalText(body, 'reason'));
    return { id: withdrawal.order_id };
  });
};

/** Reference that a user writes on their wires. */
const referenceOf = ({ uid }: Account) => `ZV${uid}`;

/**
 * Reads the amount of any request or command here. It must be text: the number 5 is refused, "5"
 * is accepted.
 */
function amountOf(body: Call['body']): SafeDecimal {
  const text = body.amount;
  if (typeof text !== 'string' || !PLAIN_AMOUNT.test(text)) throw refuse('AMOUNT_ILLEGAL');
  const amount = new SafeDecimal(text);
  // The pattern lets "0" and "0.00" through, so zero needs a test of its own.
  if (!amount.gt(0)) throw refuse('AMOUNT_ILLEGAL');
  return amount;
}

/**
 * Makes a new object on each call, because the channels command changes it in place; a shared
 * constant would carry those changes over a reset.
 */
function openChannels(): Record<DollarChannel, Record<'deposit' | 'withdraw', CHANNELS_STATUS>> {
  const { OPEN, CLOSE } = CHANNELS_STATUS;
  return {
    'STRIPE-ACH': { deposit: OPEN, withdraw: CLOSE },
    'CIRCLE-ACH': { deposit: OPEN, withdraw: CLOSE },
    'CHECKOUT-ACH': { deposit: CLOSE, withdraw: CLOSE },
    'CIRCLE-CARD': { deposit: OPEN, withdraw: CLOSE },
    'CHECKOUT-CARD': { deposit: OPEN, withdraw: CLOSE },
    'CHECKOUT-MOBILE': { deposit: CLOSE, withdraw: CLOSE },
    FBO: { deposit: OPEN, withdraw: OPEN },
  };
}

/**
 * Leaves out the owner, the secret, the inner flags and the callback, so what remains can be sent
 * to the user. A new internal field of a payment must be named here too.
 */
const paymentRecord = ({ userId, secret, isConfirmed, isCanceled, onEnd, ...record }: BankPayment) => record;

/** Bank account from the fields of the form, in the shape of the exchange's lists. */
function newBank({ bank, bank_name, file_ids }: Call['body'], known: number): SavedBank {
  if (!isRecord(bank)) throw new UnfitField('bank', 'a record');
  // The files show that the account is the user's.
  if (!Array.isArray(file_ids) || !file_ids[0]) throw refuse('PARAMETER_ERROR');
  const transfer_type = textField(bank, 'transfer_type');
  // Without a US account the empty record makes both tests below fail, so the form is refused
  // rather than causing an error.
  const account = isRecord(bank.bank_account_us) ? bank.bank_account_us : {};
  // The patterns are anchored at both ends, so spaces or dashes between the digits are refused.
  if (!/^\d{9}$/.test(optionalText(account, 'routing_number'))) throw refuse('PARAMETER_ERROR');
  if (!/^\w{4,34}$/.test(optionalText(account, 'account_number'))) throw refuse('PARAMETER_ERROR');
  // The order of the fields matters: the form may replace the blank accounts at the top, but not
  // the id, type, name and status below it. Ids count up from the number of known banks: a user
  // with two gets "b3".
  return {
    bank_account_other: { account_number: '', swift_bic: '' },
    bank_account_iban: '',
    ...bank,
    bank_id: `b${known + 1}`,
    transfer_type,
    bank_name,
    bank_status: 'APPROVED',
  };
}

const RECEIVING_BANKS = [
  {
    beneficiary: { name: 'Zorvik Test Trust', address1: '1 Sandbox Street', address2: 'San Francisco, CA 94105' },
    beneficiary_bank: {
      name: 'JPMorgan Chase Bank',
      address: '383 Madison Avenue, New York, NY 10179',
      account_number: '000123456789',
      routing_number: '021000021',
      swift_code: 'CHASUS33',
    },
    deposit_message: 'For further credit',
    deposit_tips: ['Wires from an account in <tag>another name</tag> are sent back.'],
  },
  {
    beneficiary: { name: 'Zorvik Test Trust', address1: '1 Sandbox Street, San Francisco, CA 94105' },
    beneficiary_bank: {
      name: 'First Test Bank',
      address: '2 Harbor Road, Boston, MA 02110',
      account_number: '000987654321',
      routing_number: '011000015',
    },
  },
];

/** Tells a user of a deposit or withdrawal of dollars, in the same form as for coins. */
function tellOf(exchange: Exchange, { userId, id, type, amount, isDone, at }: DollarMove): void {
  // Both directions have two stages but other words for them: a deposit goes from RECEIVED to
  // CONFIRMED, a withdrawal from APPROVED to FINISHED.
  const done = type === 'DEPOSIT' ? 'CONFIRMED' : 'FINISHED';
  const status = isDone ? done : type === 'DEPOSIT' ? 'RECEIVED' : 'APPROVED';
  const push = { tx_id: id, coin: 'USD', tx_type: type, tx_status: status, amount, timestamp: at };
  tellUser(exchange, userId, DataType.zorvik_wallet, push);
}
