import { RebateLevel } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';

/**
 * Value for texts that name the part of their friends' fees which the user earns: "none" before it is known, or before
 * they earn any.
 */
export function useEarnedPart(): { level: string } {
  const level = useAccountInfo().rebateLevel?.currentLevel.level ?? RebateLevel.rebate0;
  return { level: level === RebateLevel.rebate0 ? 'none' : level };
}
