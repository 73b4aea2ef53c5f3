/*
 * Runs the vendor's check for level 2, from fetching a token to reading the user's identity data
 * again. Both exported functions end in `openCheck`, behind a flag that the whole module shares. A
 * failure on the way, from the token request or from the kit, arrives in one handler that either
 * opens another page or shows a toast.
 */
import { firstValueFrom } from 'rxjs';
import type { AccountInfo } from '@/core/account/accountInfo';
import { refreshKycData } from '@/core/account/kycData';
import { AppConstants } from '@/core/constants/AppConstants';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { sandboxOrigin, USE_BETA } from '@/core/settings';
import { AppState } from '@/core/store/AppState';
import { IdentityService } from '@/lib/account/IdentityService';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { isRequestFailure } from '@/lib/common/failure';
import { checkIdentity } from '@/platform/identityCheck';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { vendorLocale } from './vendorLocale';

/**
 * Failure code that leads the user to the result page instead of a toast.
 */
const LEVEL_ONE_MISSING = -4;

let isOpen = false;

async function openCheck({ userId = '', kycData }: Partial<AccountInfo>, locale: string, from: string): Promise<void> {
  const admit = () => IdentityService.queryKYCAccessToken(userId, kycData?.kycInfo?.region);
  const token = await firstValueFrom(ProgressHud.during(admit()));
  await checkIdentity({
    token,
    // Asks again without the progress overlay that covers the first request.
    renewToken: () => firstValueFrom(admit()),
    locale: vendorLocale(locale),
    debug: USE_BETA || AppConstants.isAndroid,
    testHost: USE_BETA ? sandboxOrigin() + TEST_VENDOR_PATH : '',
    onHandedIn: () => navigate(MainRouterName.KYCLevelTwoResult),
  });
  // Reached only when the kit's promise resolves. A failed token request or a rejection by the kit
  // skips both the refresh and the report.
  refreshKycData();
  fastReport({ key: 'kyc_level2_submit', from_app: from, channel: [DATA_REPORT_CHANNEL.enumMixpanel] });
}

/**
 * Opens the vendor's check of the signed-in user's documents and face. `from` names the page that led there, for the
 * reports.
 */
export function KYCLevelTwoApplyFunc(account: Partial<AccountInfo>, locale: string, from: string): void {
  // The vendor's kit runs once at a time.
  if (!account.userId || isOpen) return;
  // Set before anything asynchronous starts, so a second press finds it set already.
  isOpen = true;
  openCheck(account, locale, from)
    .catch((error) => {
      if (isRequestFailure(error) && error.code === LEVEL_ONE_MISSING) navigate(MainRouterName.KycResultPage);
      else toastError(error);
    })
    .finally(() => {
      // Runs after success and after a handled failure alike. Otherwise one failure would block
      // the check until the app restarts.
      isOpen = false;
    });
}

/** Opens the vendor's check for the signed-in user, from anywhere in the app. */
export function startLevelTwo(): void {
  // Reads the store directly, so callers need no hook and can be outside a component.
  const { accountInfo, localeData } = AppState.getState();
  KYCLevelTwoApplyFunc(accountInfo, localeData.locale, 'kycInfo');
}
