import { firstValueFrom } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { HOUR, WEEK } from '@/lib/common/durations';
import { flag, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { signInNumber } from '@/lib/common/signIn';
import { betweenTabs } from '@/platform/tabLock';

const readPayment = recordOf(
  {
    userId: text,
    /** US dollars that the card was asked for. */
    amount: text,
    /** When the payment began, in the services' time. No two payments begin at the same time. */
    since: number,
    /** Coin that the dollars are for. Absent once the user has given up waiting: the dollars then stay dollars. */
    coin: text,
    /** Id of the payment at the card service; absent until the service has answered. */
    id: text,
    /**
     * When the request to register the purchase was sent. Absent again once it is sure that the request has bought
     * nothing.
     */
    sentAt: number,
    /** Id of the purchase, once it has one. */
    purchaseId: text,
    /** The user has read how the payment ended. */
    isTold: flag,
  },
  'userId',
  'amount',
  'since',
);
/**
 * What this device knows of a payment by card. The app can be closed at any time: each step is stored before it is taken,
 * so that the next start doesn't take it again.
 */
export type CardPayment = ReadBy<typeof readPayment>;

const KEY = LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS;
const KEY_OF_TAB = LocalStorageKey.KEY_CARD_PAYMENTS_OF_TAB;

/**
 * Older payments are forgotten, and only the history tells of them: the app would ask for ever about one that the
 * service has lost.
 */
const LONGEST = WEEK;

/** Payments that have ended are kept a while longer, so that their purchase isn't taken for that of another payment. */
export function worthKeeping(payments: readonly CardPayment[], time: number): CardPayment[] {
  const young = payments.filter(({ since }) => since > time - LONGEST);
  const isOpen = young.some(({ isTold }) => !isTold);
  return young.filter(({ isTold, since }) => !isTold || isOpen || since > time - HOUR);
}

const read = (key: string) =>
  firstValueFrom(LocalStorageManager.getObject<readonly CardPayment[]>(key, [], listOf(readPayment)));

const isSame = (one: CardPayment, other: CardPayment): boolean =>
  one.since === other.since && one.userId === other.userId;

/**
 * Payments for which the storage is too full. They are kept as long as the app runs and, in browsers, as long as the
 * tab is open.
 */
let unsaved: readonly CardPayment[] | undefined;

async function store(payments: readonly CardPayment[], stored: readonly CardPayment[]): Promise<void> {
  const isKept = await (payments.length > 0
    ? LocalStorageManager.writeItem(KEY, JSON.stringify(payments))
    : LocalStorageManager.removeItem(KEY)
  ).then(
    () => true,
    () => false,
  );
  const left = isKept ? [] : payments.filter((payment) => !stored.includes(payment));
  if (left.length > 0) await LocalStorageManager.setObject(KEY_OF_TAB, left);
  else if (unsaved?.length) await LocalStorageManager.removeItem(KEY_OF_TAB);
  unsaved = left;
}

let written: Promise<unknown> = Promise.resolve();
/** Makes one change after another, in all tabs: two payments can end at once, and two tabs can follow the same one. */
function change(edit: (payments: readonly CardPayment[]) => readonly CardPayment[]): Promise<readonly CardPayment[]> {
  const changing = written.then(() =>
    betweenTabs(KEY, async () => {
      const stored = await read(KEY);
      const own = unsaved ?? (await read(KEY_OF_TAB));
      unsaved = own;
      const known = [...stored.filter((payment) => !own.some((each) => isSame(each, payment))), ...own];
      const payments = worthKeeping(edit(known), now());
      await store(payments, stored);
      return payments;
    }),
  );
  written = changing.catch(() => {});
  return changing;
}

/** All payments of a user that this device knows, those that have ended too. */
export const paymentsOf = async (userId: string): Promise<CardPayment[]> =>
  (await change((payments) => payments)).filter((payment) => payment.userId === userId);

type News = Partial<CardPayment>;
/**
 * Adds `news` to what is known of a payment, and answers all of it. `news` is a function if it depends on what is known
 * of this payment or of the user's others: no other tab changes anything while it runs.
 */
export async function notePayment(
  payment: CardPayment,
  news: News | ((known: CardPayment, payments: readonly CardPayment[]) => News) = {},
): Promise<CardPayment> {
  let noted = payment;
  await change((all) => {
    const known = all.find((each) => isSame(each, payment)) ?? payment;
    const payments = all.filter(({ userId }) => userId === payment.userId);
    noted = { ...known, ...(typeof news === 'function' ? news(known, payments) : news) };
    return all.map((each) => (each === known ? noted : each));
  });
  return noted;
}

/**
 * Stage of the purchase that a payment is for. Only an "open" one, neither sent nor bought, may be registered or given
 * up. A "sent" one may have bought the coin already, and a second registration buys it again. "dollars": the payment
 * has no coin, or none any more.
 */
export function stageOf({ coin, sentAt, purchaseId }: CardPayment): 'dollars' | 'open' | 'sent' | 'registered' {
  if (purchaseId) return 'registered';
  if (sentAt !== undefined) return 'sent';
  return coin === undefined ? 'dollars' : 'open';
}

/** Gives up the coin of a payment, unless it may be bought already. Answers all that is known of the payment. */
export const giveUpCoin = (payment: CardPayment): Promise<CardPayment> =>
  notePayment(payment, (known) => (stageOf(known) === 'open' ? { coin: undefined } : {}));

const followed = new Set<string>();
/** Answers whether a payment is free to follow: nobody has done so in this sign-in. From then on it counts as taken. */
export function takePayment({ since }: CardPayment): boolean {
  const name = `${signInNumber()} ${since}`;
  const isFree = !followed.has(name);
  followed.add(name);
  return isFree;
}

let last = 0;
/** Stores a payment whose order is about to be sent. */
export async function beginPayment(order: Pick<CardPayment, 'userId' | 'amount' | 'coin'>): Promise<CardPayment> {
  last = Math.max(now(), last + 1);
  const payment: CardPayment = { ...order, since: last };
  takePayment(payment);
  await change((payments) => [...payments, payment]);
  return payment;
}
