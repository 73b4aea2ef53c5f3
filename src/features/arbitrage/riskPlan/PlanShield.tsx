import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { useRiskPlan } from './useRiskPlan';

/** Icon that shows whether the risk plan covers the user's bots. */
export function PlanShield({ size }: { size: number }) {
  const theme = useTheme();
  const isJoined = useRiskPlan()?.is_joined;
  return (
    <Icon name={isJoined ? 'shieldCheck' : 'shield'} size={size} color={isJoined ? theme.increase : theme.accentSub} />
  );
}
