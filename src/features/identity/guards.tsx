import { useCallback } from 'react';
import { isTradeEnabled, whenTradeEnabledIsKnown } from '@/core/account/kycGates';
import { isUnderReview, knownKycData } from '@/core/account/kycStatus';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';
import { KycTips } from './parts/KycTips';
import { wasRefused } from './standing';
import { useKYCDirect, verifyIdentity } from './useKYCDirect';

const MOST_LEVELS = 2;

interface Guard {
  /** The user has to verify their identity first. */
  showGuide: boolean;
  isReviewing: boolean;
  /** Called before the guide shows, to close what is open. */
  beforeGuide?: () => void;
}

/** Guards an action that needs a verified identity: users without one are led to the identity check instead. */
export function useKycSheetLogicProxy({ showGuide, isReviewing, beforeGuide }: Guard) {
  const $st = useStr();
  const kycSheetLogicProxy = useCallback(
    (action: () => void): void => {
      if (isReviewing) toast($st('kyc_reviewing_toast_content'));
      else if (showGuide) {
        beforeGuide?.();
        const data = knownKycData(AppState.getState().accountInfo);
        // After a refusal the user isn't asked to begin. They read the reason, and what they can do.
        if (data && wasRefused(data)) {
          verifyIdentity(undefined);
          return;
        }
        ShowRootSheetSingleAlert({
          title: $st('kyc_verify_page_title'),
          content: $st('kyc_level_1_guide_sheet_desc'),
          actions: [
            { text: $st('button_not_now') },
            { text: $st('account_kyc_go_certify'), onPress: () => verifyIdentity(undefined, { autoStart: true }) },
          ],
        });
      } else action();
    },
    [isReviewing, showGuide, beforeGuide, $st],
  );
  return { kycSheetLogicProxy };
}

interface Options {
  /** Toast for users who press something that they can't use yet. */
  toastText?: string;
  pageName?: string;
  /**
   * Called instead of opening the identity check, with a function that opens it. Lets the page ask for something else
   * first.
   */
  onKycTipsPress?: (verify: () => void) => void;
  onTipsPressCallback?: () => void;
  /** Answers false if the page needs no identity check at the moment. */
  showKYCTips?: () => boolean;
}

/**
 * Whether the user has to verify their identity before they can deposit and withdraw, with the tips and the guard that
 * pages use until then.
 */
export function useDWKycStatus({ toastText, pageName, ...options }: Options = {}) {
  const account = useAccountInfo();
  const verify = useKYCDirect(pageName);
  const { kycData } = account;
  const isAllowed = isTradeEnabled(account);

  const goVerify = () => {
    verify({ autoStart: true });
    options.onTipsPressCallback?.();
  };
  const onItemPressProxy = (handler: () => void): (() => void) => {
    if (isAllowed || !toastText || options.showKYCTips?.() === false) return handler;
    // The press waits until the user's level is known, so that nobody is refused by a guess.
    return () =>
      void ProgressHud.during(whenTradeEnabledIsKnown()).subscribe({
        next: (isEnabled) => (isEnabled ? handler() : toast(toastText)),
        error: toastError,
      });
  };
  return {
    needKyc: isAllowed === false,
    isKYCReviewing: (kycData?.kycInfo?.levelInfo?.length ?? 0) <= MOST_LEVELS && isUnderReview(kycData),
    onItemPressProxy,
    kycTips: <KycTips onPress={() => (options.onKycTipsPress ? options.onKycTipsPress(goVerify) : goVerify())} />,
  };
}

/**
 * Guards an action that moves money, for signed-in users: without a verified identity, they are led to the identity
 * check instead.
 */
export function useKycGate(): (action: () => void) => void {
  const { needKyc, isKYCReviewing } = useDWKycStatus();
  return useKycSheetLogicProxy({ showGuide: needKyc, isReviewing: isKYCReviewing }).kycSheetLogicProxy;
}
