import { firstValueFrom } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { HOUR, WEEK } from '@/lib/common/durations';
import { flag, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { signInNumber } from '@/lib/common/signIn';

const readPayment = recordOf(
  {
    userId: text,
    /** US dollars that the card was asked for. */
    amount: text,
    /** When it began, in the services' time: no two begin together. */
    since: number,
    /** What its dollars are for. */
    coin: text,
    /** Its name at the card service; none until that has answered. */
    id: text,
    /** When its purchase was last registered. */
    sentAt: number,
    /** Its purchase, once that has a name. */
    purchaseId: text,
    /** Its user has read how it ended. */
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

/** Later only their history tells of them, or a payment that the service has lost would be asked about for ever. */
const LONGEST = WEEK;

/** Those that have ended are known a while longer: nobody may take their purchase for that of another payment. */
export function worthKeeping(payments: readonly CardPayment[], time: number): CardPayment[] {
  const young = payments.filter(({ since }) => since > time - LONGEST);
  const isOpen = young.some(({ isTold }) => !isTold);
  return young.filter(({ isTold, since }) => !isTold || isOpen || since > time - HOUR);
}

const readAll = () => firstValueFrom(LocalStorageManager.getObject<CardPayment[]>(KEY, [], listOf(readPayment)));

let written: Promise<readonly CardPayment[]> = Promise.resolve([]);
/** One after another: two payments can end at once. */
function change(edit: (payments: readonly CardPayment[]) => readonly CardPayment[]): Promise<readonly CardPayment[]> {
  written = written.then(async () => {
    const payments = worthKeeping(edit(await readAll()), now());
    await (payments.length > 0 ? LocalStorageManager.setObject(KEY, payments) : LocalStorageManager.removeItem(KEY));
    return payments;
  });
  return written;
}

const isSame = (one: CardPayment, other: CardPayment): boolean =>
  one.since === other.since && one.userId === other.userId;

/** All payments of a user that this device knows, those that have ended too. */
export const paymentsOf = async (userId: string): Promise<CardPayment[]> =>
  (await change((payments) => payments)).filter((payment) => payment.userId === userId);

/** Adds to what is known of a payment, and answers all of that. */
export async function notePayment(payment: CardPayment, news: Partial<CardPayment> = {}): Promise<CardPayment> {
  const payments = await change((all) => all.map((each) => (isSame(each, payment) ? { ...each, ...news } : each)));
  return payments.find((each) => isSame(each, payment)) ?? { ...payment, ...news };
}

const followed = new Set<string>();
/** Whether nobody has gone on with a payment in this sign-in yet: whoever asks does so from now on. */
export function takePayment({ since }: CardPayment): boolean {
  const name = `${signInNumber()} ${since}`;
  const isFree = !followed.has(name);
  followed.add(name);
  return isFree;
}

let last = 0;
/** Stores a payment whose order is about to leave. */
export async function beginPayment(order: Pick<CardPayment, 'userId' | 'amount' | 'coin'>): Promise<CardPayment> {
  last = Math.max(now(), last + 1);
  const payment: CardPayment = { ...order, since: last };
  takePayment(payment);
  await change((payments) => [...payments, payment]);
  return payment;
}
