import { type ReactNode, useEffect } from 'react';
import { KYCStatus } from '@/core/account/accountInfo';
import { useAccountInfo } from '@/core/account/useAccount';
import { useIPLocale } from '@/core/config/ipLocale';
import { useLocale } from '@/core/i18n/useTranslators';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';

/**
 * Tells users in or from Korea whose identity hasn't been checked that the law there wants to know who sends and who
 * receives coins. The sheet opens with the screen, and a drag doesn't close it.
 */
export function useTravelRuleAction(content: ReactNode, onShow?: () => void): void {
  const sheet = useAppSheet();
  const isKorean = useLocale() === 'ko';
  const isThere = useIPLocale()?.country_code === 'KR';
  const { kycStatus, kycData } = useAccountInfo();
  const isFromThere = kycData?.kycInfo?.region === 'KOR';
  const isUnchecked = kycStatus !== KYCStatus.loading && kycStatus !== KYCStatus.level_2;
  const isConcerned = isUnchecked && (isKorean || isThere || isFromThere);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it opens once, however often its content is drawn
  useEffect(() => {
    if (!isConcerned) return;
    onShow?.();
    sheet.present(StackBottomSheetType.custom, content, ['50%'], { dismissOnPanDown: false });
  }, [isConcerned]);
}
