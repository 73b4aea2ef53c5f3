import { useCallback } from 'react';
import { useKycData } from '@/core/account/kycData';
import { useAccountInfo, useKycLevel } from '@/core/account/useAccount';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';

/** Opens the user's next step of the identity check. `pageName` is where they come from. */
export function useKYCDirect(pageName: string): (params?: object) => void {
  const level = useKycLevel();
  const hasFailed = useKycData()?.kycInfo?.levelInfo?.some(({ result }) => result === KYCLevelStatus.FAILED);
  return useCallback(
    (params) => {
      if (!hasFailed && level === 0) {
        navigate(MainRouterName.KYCLevelOneApplyUS);
        fastReport({ key: 'enter_kyc_lv1', from_app: pageName });
      } else {
        if (!hasFailed && level === 1) fastReport({ key: 'enter_kyc_lv2', from_app: pageName });
        navigate(MainRouterName.KycResultPage, params);
      }
    },
    [hasFailed, level, pageName],
  );
}

const VERIFIED = 2;

/** The way to the next step, for a user who has one to take. Who they are must be known: nobody is asked on a guess. */
export function useKYCToDo(pageName: string): ((params?: object) => void) | undefined {
  const { userId } = useAccountInfo();
  const level = useKycLevel();
  const verify = useKYCDirect(pageName);
  return userId && level !== undefined && level < VERIFIED ? verify : undefined;
}
