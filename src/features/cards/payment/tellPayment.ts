import { filter, firstValueFrom, timer } from 'rxjs';
import { PageFocusManager } from '@/core/PageFocusManager';
import { signInNumber } from '@/lib/common/signIn';
import { toast } from '@/ui/overlays/toast';

/** How long the user needs to read two sentences (ms). */
const READING_TIME = 5000;

/** Waits until the app is in front, as after the user was at their bank's page. */
export const whenInFront = (): Promise<boolean> =>
  firstValueFrom(PageFocusManager.instance.getPageFocusObservable().pipe(filter(Boolean)));

/** Text for the user, or a function that shows them more than a text. */
export type Notice = string | (() => void);

let read: Promise<unknown> = Promise.resolve();

/**
 * Tells the user the state of a payment for which they no longer wait. They may be at their bank's page, and two
 * payments can end at once, so the notice waits until the app is in front and the notice before was read. Answers
 * whether the same user was still there.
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
