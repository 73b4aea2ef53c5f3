import { useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useAchFeeConfig } from '@/core/wallet/dollarLimits';
import { useACHWithdrawConfig, useWithdrawConfig } from '@/core/wallet/dollarPayouts';
import { SignatureTransferType } from '@/lib/trade/dollarBanks';
import type { Loads } from '@/ui/loading/Loaded';
import type { Allowed, PayoutTerms } from './payoutRules';

interface Terms extends PayoutTerms {
  /** Fee without the current offer. Only set while withdrawals are free. */
  usualFee?: string;
  /** Name of the offer that makes withdrawals free. */
  tag?: string;
  /** Notes for the user about fees and limits. */
  rules: readonly string[];
}

/** Fee and limits of a withdrawal to a bank. */
export function usePayoutTerms(type: SignatureTransferType): Terms {
  const wire = useWithdrawConfig();
  const ach = useACHWithdrawConfig();
  const { value: achFee } = useAchFeeConfig('withdraw');
  if (type === SignatureTransferType.WIRE) {
    return { min: wire.min, fee: wire.fee, rules: [wire.limitTip, ...(wire.feeRules ?? [])] };
  }
  const { min, max, free, feeRules = [] } = ach;
  const isFree = free?.enable === true;
  return {
    min,
    max,
    fee: isFree ? '0' : achFee,
    usualFee: isFree && Number(achFee) > 0 ? achFee : undefined,
    tag: isFree ? free.title : undefined,
    rules: feeRules,
  };
}

/**
 * The user's dollars, and how many of them they can withdraw now. Unknown until both the balance and the limits are
 * known.
 */
export function useAllowedDollars(): Loads<Allowed> {
  const balance = useCoinBalance('USD')?.available;
  const { data: quotas, failure, reload } = useRemainingQuotas('FBO', 'withdraw');
  const data = balance !== undefined &&
    quotas && {
      balance,
      free: quotas.WITHDRAWAL_TPLUSN_QUOTA_CHECK,
      left: quotas.WITHDRAWAL_ROLLING_QUOTA_CHECK,
    };
  return { data: data || undefined, failure, reload };
}
