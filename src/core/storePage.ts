import { canOpenURL, openURL } from '@/platform/openURL';
import { AppConstants } from './constants/AppConstants';

/** Opens the app's page in its store, where people rate it, if the device has something for it. */
export function gotoRate(): void {
  const { isIos, iosId, gpURL } = AppConstants;
  const page = isIos ? `https://apps.apple.com/app/id${iosId}?action=write-review` : gpURL;
  void canOpenURL(page).then((can) => can && openURL(page));
}
