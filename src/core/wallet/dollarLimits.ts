import { useMemo } from 'react';
import { useGlobalConfig } from '../config/configFiles';
import { useAppSelector } from '../store/AppState';
import type { QuotaDirection } from './dollarChannels';

// This file has the limits and fees for payments in US dollars, as decimal texts from the configuration. Without the
// configuration, the figures in this file count.

/** A level that no user has. */
const UNKNOWN_LEVEL = -1;

const useUserLevel = (): number =>
  useAppSelector(({ accountInfo }) => accountInfo.kycData?.kycInfo?.userLevel) ?? UNKNOWN_LEVEL;

/** Smallest and largest payment from a bank account, and the most for all payments within some days. */
export function useUserAchStripeLimitConfig(): { min: string; max: string; frequency_max: string } {
  const level = useUserLevel();
  const limits = useGlobalConfig((config) => config.dw?.d?.stripe_ach?.limitGroup?.[level]);
  return useMemo(() => ({ min: '2', max: '5000', frequency_max: '5000', ...limits }), [limits]);
}

/** Sentence about the limits for payments from a bank account; empty if there is none. */
export function useUserAchStripeLimitTipConfig(): string {
  const level = useUserLevel();
  return useGlobalConfig((config) => config.dw?.d?.stripe_ach?.userLevel?.[level]?.r10dLimitTip) ?? '';
}

/** Sentence about the limits for payments from linked bank accounts; empty if there is none. */
export function useUserAchLimitTipConfig(): string {
  const level = useUserLevel();
  return useGlobalConfig((config) => config.dw?.d?.cir_ach?.userLevel?.[level]?.r10dLimitTip) ?? '';
}

/** Smallest and largest payment with a debit card. */
export function useUserCircleAchDebitCardLimitConfig(): { min: string; max: string } {
  const limit = useGlobalConfig((config) => config.dw?.d?.cir_card?.limit);
  return useMemo(() => ({ min: '10', max: '3000', ...limit }), [limit]);
}

/** Smallest and largest payment with Apple Pay. Until the configuration names them, both are 0 and nobody can pay. */
export function useApplePayLimitConfig(): { min: string; max: string } {
  const limit = useGlobalConfig((config) => config.dw?.d?.apple?.limit);
  return useMemo(() => ({ min: '0', max: '0', ...limit }), [limit]);
}

/** Fee for a payment from or to a bank account, and the text that says it. A campaign can lower the fee for a while. */
export function useAchFeeConfig(direction: QuotaDirection = 'deposit') {
  const fee = useGlobalConfig(({ dw }) => (direction === 'withdraw' ? dw?.w : dw?.d)?.cir_ach?.fee);
  return useMemo(() => {
    const defaultText = fee?.default_display ?? '';
    return {
      defaultText,
      /** The fee; absent while it isn't known. */
      value: fee?.activity ?? (fee?.default || undefined),
      text: fee?.activity_display ?? defaultText,
    };
  }, [fee]);
}
