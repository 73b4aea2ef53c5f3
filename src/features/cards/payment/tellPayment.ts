import { filter, firstValueFrom, timer } from 'rxjs';
import { PageFocusManager } from '@/core/PageFocusManager';
import { signInNumber } from '@/lib/common/signIn';
import { toast } from '@/ui/overlays/toast';

/** How long people need for a notice of two sentences. */
const READING_TIME = 5000;

/** Waits for people to come back from their bank's page. */
export const whenInFront = (): Promise<boolean> =>
  firstValueFrom(PageFocusManager.instance.getPageFocusObservable().pipe(filter(Boolean)));

/** A text, or what shows people more than that. */
export type Notice = string | (() => void);

let read: Promise<unknown> = Promise.resolve();

/**
 * Tells how a payment stands that nobody waits for. People may be at their bank's page, and two payments can end at once:
 * it waits until the app is in front and the one before was read. Answers whether its user was still there.
 */
export function tellPayment(notice: Notice): Promise<boolean> {
  const signIn = signInNumber();
  const told = read.then(async () => {
    await whenInFront();
    const isThere = signIn === signInNumber();
    if (isThere && typeof notice === 'string') toast(notice, READING_TIME);
    else if (isThere && typeof notice === 'function') notice();
    return isThere;
  });
  read = told.then((isThere) => firstValueFrom(timer(isThere ? READING_TIME : 0)));
  return told;
}
