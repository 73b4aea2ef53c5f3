import { AsyncSubject, firstValueFrom } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { signInNumber } from '@/lib/common/signIn';
import { toast } from '@/ui/overlays/toast';
import { followCharge, reportEnd } from './charge';
import type { CardPurpose } from './purpose';
import { arrivalText, receiptOf } from './receipt';

const readPayment = recordOf(
  { userId: text, id: text, amount: text, since: number, coin: text },
  'userId',
  'id',
  'amount',
  'since',
);
/** A payment by card that nobody waits for. `coin`: what its dollars are for. */
export type HiddenPayment = ReadBy<typeof readPayment>;

const KEY = LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS;
const readAll = () => firstValueFrom(LocalStorageManager.getObject<HiddenPayment[]>(KEY, [], listOf(readPayment)));

let written = Promise.resolve();
/** One after another: two payments can end at once. */
function change(edit: (payments: readonly HiddenPayment[]) => readonly HiddenPayment[]): void {
  written = written.then(async () => {
    const payments = edit(await readAll());
    await (payments.length > 0 ? LocalStorageManager.setObject(KEY, payments) : LocalStorageManager.removeItem(KEY));
  });
}
const without = (id: string) => (payments: readonly HiddenPayment[]) => payments.filter((each) => each.id !== id);

/** The next start goes on with it, unless it is forgotten before: the app can be closed at any time. */
export function rememberPayment(payment: HiddenPayment): () => void {
  change((payments) => [...without(payment.id)(payments), payment]);
  return () => change(without(payment.id));
}

const A_WEEK = 7 * 86_400_000;

/**
 * Payments of a user whose end nobody has heard yet: an earlier run of the app has left them. After a week only their history
 * tells of them, or a payment that the service has lost would be asked about for ever.
 */
export async function hiddenPaymentsOf(userId: string): Promise<HiddenPayment[]> {
  const oldest = now() - A_WEEK;
  change((payments) => payments.filter(({ since }) => since > oldest));
  await written;
  return (await readAll()).filter((payment) => payment.userId === userId);
}

const followed = new Set<string>();

/**
 * Follows a payment to its end, however long that takes, and tells it; with what the dollars are for, that tells its own.
 */
export function followHiddenPayment(payment: HiddenPayment, purpose?: CardPurpose): void {
  const { id, amount } = payment;
  const name = `${signInNumber()} ${id}`;
  if (followed.has(name)) return;
  followed.add(name);
  const forget = rememberPayment(payment);
  const whenPaid = new AsyncSubject<void>();
  purpose?.onLeft(payment, whenPaid).subscribe(forget);
  followCharge(payment)
    .pipe(untilSignOut())
    .subscribe((step) => {
      if (!('charge' in step)) return;
      reportEnd(step);
      const isPaid = step.state === 'paid';
      if (isPaid) whenPaid.next();
      whenPaid.complete();
      if (isPaid && purpose) return;
      toast(isPaid ? arrivalText(receiptOf(amount, [step.charge]), $st) : $st('card_failed'));
      forget();
    });
}
