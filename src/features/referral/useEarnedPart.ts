import { RebateLevel } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';

/**
 * Value for texts about the part of their friends' fees that the user earns. It is "none" while that part isn't known,
 * or while the user earns nothing.
 */
export function useEarnedPart(): { level: string } {
  const level = useAccountInfo().rebateLevel?.currentLevel.level ?? RebateLevel.rebate0;
  return { level: level === RebateLevel.rebate0 ? 'none' : level };
}
