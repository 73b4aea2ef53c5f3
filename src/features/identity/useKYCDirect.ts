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

/** Opens the user's next step of the identity check. `pageName` is where they come from. */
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
    // The page waits for what isn't known yet, and then goes on by itself.
    navigate(MainRouterName.KycResultPage, data ? params : { ...params, autoStart: true });
  }
}

export const useKYCDirect = (pageName?: string): Verify =>
  useCallback((params) => verifyIdentity(pageName, params), [pageName]);

const VERIFIED = 2;

/** The way to the next step, for a user who has one to take. Who they are must be known: nobody is asked on a guess. */
export function useKYCToDo(pageName: string): Verify | undefined {
  const { userId } = useAccountInfo();
  const level = useKycLevel();
  const verify = useKYCDirect(pageName);
  return userId && level !== undefined && level < VERIFIED ? verify : undefined;
}
