import { useCallback } from 'react';
import { useKycData } from '@/core/account/kycData';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { SSNSheet } from './parts/SSNSheet';

/** What the identity check says of a user whose social security number it lacks. */
const NO_NUMBER = 'EMPTYSSN';

/** Whether the exchange has the user's social security number, as far as is known. */
export const useSSNCheck = (): boolean =>
  !useKycData()?.kycInfo?.levelInfo?.some(({ failReason }) => failReason?.includes(NO_NUMBER));

/** Opens the sheet that asks for the number. */
export function useSSNInputSheet(): () => void {
  const appSheet = useAppSheet();
  return useCallback(
    () => appSheet.present(StackBottomSheetType.custom, <SSNSheet close={appSheet.dismissAll} />, []),
    [appSheet],
  );
}

/** Runs an action once the user's number is known; before that they are asked for it, and then start anew. */
export function useSSNCallback(): (action?: () => void) => void {
  const isKnown = useSSNCheck();
  const openSheet = useSSNInputSheet();
  return useCallback((action) => (isKnown ? action?.() : openSheet()), [isKnown, openSheet]);
}
