import { useCallback } from 'react';
import { knownKycData } from '@/core/account/kycStatus';
import { useAccountInfo, useKycLevel } from '@/core/account/useAccount';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { AppState } from '@/core/store/AppState';
import { startLevelTwo } from './levelTwo';
import { nextStep } from './standing';

type Verify = (params?: { autoStart?: boolean }) => void;

/** Opens the user's next step of the identity check. `pageName` is the page that led there, for the reports. */
export function verifyIdentity(pageName: string | undefined, params?: { autoStart?: boolean }): void {
  const data = knownKycData(AppState.getState().accountInfo);
  const step = data && nextStep(data);
  const report = (key: string) => pageName && fastReport({ key, from_app: pageName });
  if (step === 'levelOne') {
    report('enter_kyc_lv1');
    navigate(MainRouterName.KYCLevelOneApplyUS);
  } else if (step === 'levelTwo') {
    startLevelTwo();
    report('enter_kyc_lv2');
  } else {
    // The result page waits until the user's level is known, and then starts the next step by itself.
    navigate(MainRouterName.KycResultPage, data ? params : { ...params, autoStart: true });
  }
}

export const useKYCDirect = (pageName?: string): Verify =>
  useCallback((params) => verifyIdentity(pageName, params), [pageName]);

const VERIFIED = 2;

/**
 * Function that opens the next step of the identity check. Absent if the user has passed it, or while their level isn't
 * known.
 */
export function useKYCToDo(pageName: string): Verify | undefined {
  const { userId } = useAccountInfo();
  const level = useKycLevel();
  const verify = useKYCDirect(pageName);
  return userId && level !== undefined && level < VERIFIED ? verify : undefined;
}
