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
  /** The user must verify themselves first. */
  showGuide: boolean;
  isReviewing: boolean;
  /** Runs before the guide shows: closes what is open. */
  beforeGuide?: () => void;
}

/** Puts the identity check in front of an action: whoever hasn't passed it is led there instead. */
export function useKycSheetLogicProxy({ showGuide, isReviewing, beforeGuide }: Guard) {
  const $st = useStr();
  const kycSheetLogicProxy = useCallback(
    (action: () => void): void => {
      if (isReviewing) toast($st('kyc_reviewing_toast_content'));
      else if (showGuide) {
        beforeGuide?.();
        const data = knownKycData(AppState.getState().accountInfo);
        // Nobody is asked to begin what was refused: they read why, and what they can do.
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
  /** Told to those who press what they may not use yet. */
  toastText?: string;
  pageName?: string;
  /** Gets the way to the check, in place of going there: to ask for something else before. */
  onKycTipsPress?: (verify: () => void) => void;
  onTipsPressCallback?: () => void;
  /** Where it answers false, the page needs no check. */
  showKYCTips?: () => boolean;
}

/** Whether the user may deposit and withdraw, and what pages show and do until then. */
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
    // Nobody is refused on a guess: the press waits for what isn't known yet.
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

/** The same in front of what moves money, for whoever is signed in. */
export function useKycGate(): (action: () => void) => void {
  const { needKyc, isKYCReviewing } = useDWKycStatus();
  return useKycSheetLogicProxy({ showGuide: needKyc, isReviewing: isKYCReviewing }).kycSheetLogicProxy;
}
