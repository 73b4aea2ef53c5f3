import { finalize, firstValueFrom, forkJoin, last, map, type Observable, takeWhile, tap, timer } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { fastReport } from '@/core/reports/fastReport';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { askForReview } from './parts/askForReview';
import { type TaxMethod, taxCalls } from './taxCalls';

/**
 * How long the progress of a report is shown (ms): a random time between these two, even if the service answers
 * earlier.
 */
const [SHORTEST, LONGEST] = [3000, 5000];
const STEP = 50;

function progress(): Observable<number> {
  const length = SHORTEST + Math.random() * (LONGEST - SHORTEST);
  return timer(0, STEP).pipe(
    map((steps) => Math.min(1, (steps * STEP) / length)),
    takeWhile((part) => part < 1, true),
    tap((part) => ProgressHud.showProgressWithStatus(part, $st('taxes_loading'))),
    last(),
  );
}

let receiver: string | undefined;

/** Whether the signed-in user has got a report since the app was opened. Only then can they say how they like it. */
export const hasReport = (): boolean => receiver !== undefined && receiver === signedInUserId();

/** Has the report sent by email, once, and tells the user how that went. */
export async function sendReport(year: number, method: TaxMethod, email: string): Promise<void> {
  try {
    await firstValueFrom(forkJoin([taxCalls.send(year, method), progress()]).pipe(finalize(ProgressHud.dismiss)));
  } catch (failure) {
    if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('taxes_sent_unknown') });
    else toastError(failure);
    return;
  }
  receiver = signedInUserId();
  fastReport({ key: 'taxes_download' });
  askForReview('success', $st('taxes_modal_success_title', { email }));
}
