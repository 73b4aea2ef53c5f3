import type { AccountInfo } from '@/core/account/accountInfo';
import { knownKycData } from '@/core/account/kycStatus';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';

/** Message about an action that nobody may take without an authenticator. */
export const showConstraintFactorAuthWarning = (title: string, content: string) =>
  commonAlertShow({
    title,
    content,
    cancelTitle: $st('button_not_now'),
    confirmTitle: $st('ga_bound_now_button'),
    confirmActon: () => navigate(MainRouterName.GoogleAuth),
  });

const { PASSED, REVIEWING } = KYCLevelStatus;

/**
 * The first step of the identity check that a user hasn't taken; nothing if they have taken all, or while that isn't
 * known.
 */
export function missingKycLevel(account: Partial<AccountInfo>): 1 | 2 | undefined {
  const data = account.userId ? knownKycData(account) : undefined;
  const isTaken = (step: number) =>
    data?.kycInfo?.levelInfo?.some(
      ({ level, result }) => level === step && (result === PASSED || result === REVIEWING),
    );
  return data && ([1, 2] as const).find((step) => !isTaken(step));
}

/** Leads a user who isn't verified to the step that is missing. */
export function showKYCLevelGuide(account: Partial<AccountInfo>): void {
  const level = missingKycLevel(account);
  if (!level) return;
  commonAlertShow({
    title: $st('kyc_verify_page_title'),
    content: $st('kyc_level_1_guide_sheet_desc'),
    cancelTitle: $st('button_not_now'),
    confirmTitle: $st('account_kyc_go_certify'),
    confirmActon: () => navigate(level === 1 ? MainRouterName.KYCLevelOneApplyUS : MainRouterName.KycResultPage),
  });
}
