import { useCallback } from 'react';
import { useKycData } from '@/core/account/kycData';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { SSNSheet } from './parts/SSNSheet';

/** Reason that the identity check names if the exchange lacks the user's Social Security number. */
const NO_NUMBER = 'EMPTYSSN';

/** Whether the exchange has the user's Social Security number, as far as is known. */
export const useSSNCheck = (): boolean =>
  !useKycData()?.kycInfo?.levelInfo?.some(({ failReason }) => failReason?.includes(NO_NUMBER));

/** Opens the sheet that asks for the user's Social Security number. */
export function useSSNInputSheet(): () => void {
  const appSheet = useAppSheet();
  return useCallback(
    () => appSheet.present(StackBottomSheetType.custom, <SSNSheet close={appSheet.dismissAll} />, []),
    [appSheet],
  );
}

/**
 * Runs an action if the user's Social Security number is known. If not, they are asked for it, and have to start the
 * action again.
 */
export function useSSNCallback(): (action?: () => void) => void {
  const isKnown = useSSNCheck();
  const openSheet = useSSNInputSheet();
  return useCallback((action) => (isKnown ? action?.() : openSheet()), [isKnown, openSheet]);
}
