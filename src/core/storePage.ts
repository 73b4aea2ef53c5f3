import { openURL } from '@/platform/openURL';
import { AppConstants } from './constants/AppConstants';

/** The app's page in the store, where people write reviews. */
export const openStorePage = (): void =>
  openURL(
    AppConstants.isIos ? `https://apps.apple.com/app/id${AppConstants.iosId}?action=write-review` : AppConstants.gpURL,
  );
