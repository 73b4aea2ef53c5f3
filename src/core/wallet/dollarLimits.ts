import { useMemo } from 'react';
import { useGlobalConfig } from '../config/configFiles';
import { useAppSelector } from '../store/AppState';
import type { QuotaDirection } from './dollarChannels';

// What the configuration says of payments in US dollars: decimal texts. Without the file the figures here hold.

/** Nobody's level. */
const UNKNOWN_LEVEL = -1;

const useUserLevel = (): number =>
  useAppSelector(({ accountInfo }) => accountInfo.kycData?.kycInfo?.userLevel) ?? UNKNOWN_LEVEL;

/** What one payment from a bank account may be, and what all of them may be in a while. */
export function useUserAchStripeLimitConfig(): { min: string; max: string; frequency_max: string } {
  const level = useUserLevel();
  const limits = useGlobalConfig((config) => config.dw?.d?.stripe_ach?.limitGroup?.[level]);
  return useMemo(() => ({ min: '2', max: '5000', frequency_max: '5000', ...limits }), [limits]);
}

/** The same in a sentence; empty where there is none. */
export function useUserAchStripeLimitTipConfig(): string {
  const level = useUserLevel();
  return useGlobalConfig((config) => config.dw?.d?.stripe_ach?.userLevel?.[level]?.r10dLimitTip) ?? '';
}

/** The same for payments from linked bank accounts. */
export function useUserAchLimitTipConfig(): string {
  const level = useUserLevel();
  return useGlobalConfig((config) => config.dw?.d?.cir_ach?.userLevel?.[level]?.r10dLimitTip) ?? '';
}

/** What one payment with a debit card may be. */
export function useUserCircleAchDebitCardLimitConfig(): { min: string; max: string } {
  const limit = useGlobalConfig((config) => config.dw?.d?.cir_card?.limit);
  return useMemo(() => ({ min: '10', max: '3000', ...limit }), [limit]);
}

/** What one payment with Apple Pay may be. Nobody can pay before the configuration says so. */
export function useApplePayLimitConfig(): { min: string; max: string } {
  const limit = useGlobalConfig((config) => config.dw?.d?.apple?.limit);
  return useMemo(() => ({ min: '0', max: '0', ...limit }), [limit]);
}

/** What a payment from or to a bank account costs, and how that is written. A campaign can lower it for a while. */
export function useAchFeeConfig(direction: QuotaDirection = 'deposit') {
  const fee = useGlobalConfig(({ dw }) => (direction === 'withdraw' ? dw?.w : dw?.d)?.cir_ach?.fee);
  return useMemo(() => {
    const defaultText = fee?.default_display ?? '';
    return {
      defaultText,
      /** Absent while nobody knows it. */
      value: fee?.activity ?? (fee?.default || undefined),
      text: fee?.activity_display ?? defaultText,
    };
  }, [fee]);
}
