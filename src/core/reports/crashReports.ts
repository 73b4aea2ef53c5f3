import { describeFailure } from '@/lib/common/failure';
import { type CrashReports, startCrashReports } from '@/platform/crashReports';
import type { AccountFollower } from '../account/accountFollowers';
import { AppConstants } from '../constants/AppConstants';
import { CRASH_REPORT_ENDPOINTS, USE_BETA } from '../settings';

let reports: CrashReports | undefined;

/** Starts the crash reports, as the app's first step. */
export function initSentry(): void {
  const { isIos, deviceId, locale, bundleID, pkg } = AppConstants;
  reports = startCrashReports({
    dsn: isIos ? CRASH_REPORT_ENDPOINTS.ios : CRASH_REPORT_ENDPOINTS.android,
    environment: USE_BETA ? 'development' : 'production',
    tags: { device_id: deviceId, locale, pkg: isIos ? bundleID : pkg },
    ignored: ['Network Error', 'getRectForRef - current is not set'],
  });
}

export const registerNavigationContainer = (container: unknown): void => reports?.followNavigation(container);

/** Reports an error that the app has caught. A failed request is described as in the log, without private data. */
export const reportError = (error: unknown): void =>
  reports?.captureError(error instanceof Error ? error : new Error(describeFailure(error)));

/** Adds the signed-in user to the reports, and removes them at the sign-out. */
export const nameUserInReports: AccountFollower = {
  userChanged: ({ userId, nickname }) => reports?.setUser(userId ? { id: userId, username: nickname } : null),
};
