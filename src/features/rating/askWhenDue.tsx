/*
 * Decides whether the user is due to be asked for a rating, and asks. The stored record of the
 * last question goes through dueStage, which gives the next record or undefined. That record is
 * saved first, then iOS gets the system's review request and other platforms get an alert. A
 * module-wide flag keeps calls that overlap from asking twice.
 */
import { firstValueFrom } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { loadTexts } from '@/core/i18n/texts';
import { $st } from '@/core/i18n/translate';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { gotoRate } from '@/core/storePage';
import { now } from '@/lib/common/serverTime';
import { canOpenURL } from '@/platform/openURL';
import { askForReview } from '@/platform/storeReview';
import { ShowRootBannerAlert } from '@/ui/sheets/SingleAlertView';
import { dueStage, NEVER_ASKED, readAsked } from './dueStage';
import { RatingPicture } from './RatingPicture';

const KEY = LocalStorageKey.APPRAISE_ACTION_FLAG;

/** Asks the user to rate the app in Android's store, if the app was installed from there. */
async function askByAlert(source: string): Promise<void> {
  // The channel is tested first, so builds from other channels return without asking the system
  // about the address.
  if (AppConstants.channel !== 'gp' || !(await canOpenURL(AppConstants.gpURL))) return;
  // The texts must be loaded before the $st calls below look them up.
  await loadTexts('rating');
  // Builds one press handler for each button. Both answers are reported, but only a yes opens the
  // store.
  const answer = (isRating: boolean) => () => {
    if (isRating) gotoRate();
    ReportUtils.reportAppraiseAction(source, isRating);
  };
  ShowRootBannerAlert({
    title: $st('appraise_alert_title'),
    content: $st('appraise_alert_content'),
    img: <RatingPicture />,
    actions: [
      { text: $st('button_not_now'), onPress: answer(false) },
      { text: $st('appraise_alert_button_rate'), onPress: answer(true) },
    ],
  });
}

let isDeciding = false;

/** Asks for a rating if it is time. When several bots end together, the user is asked only once. */
export async function askWhenDue(source: string): Promise<void> {
  // No await stands between this test and the next line, so two calls cannot both get past it.
  if (isDeciding) return;
  isDeciding = true;
  try {
    const asked = await firstValueFrom(LocalStorageManager.getObject(KEY, NEVER_ASKED, readAsked));
    const next = dueStage(asked, now());
    if (!next) return;
    // Stored before asking, so a question that fails still counts as asked. A first record of
    // stage 1 becomes stage 2 with the present time, and the next question waits 14 days.
    await LocalStorageManager.setObject(KEY, next);
    await (AppConstants.isIos ? askForReview() : askByAlert(source));
  } finally {
    // Runs after early returns and errors too; otherwise one failure would block every later
    // question until the app restarts.
    isDeciding = false;
  }
}
