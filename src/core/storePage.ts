import { canOpenURL, openURL } from '@/platform/openURL';
import { AppConstants } from './constants/AppConstants';

/**
 * Opens the app's page in its store, where the user can rate it. Nothing happens on a device that can't open the page.
 */
export function gotoRate(): void {
  const { isIos, iosId, gpURL } = AppConstants;
  const page = isIos ? `https://apps.apple.com/app/id${iosId}?action=write-review` : gpURL;
  void canOpenURL(page).then((can) => can && openURL(page));
}
