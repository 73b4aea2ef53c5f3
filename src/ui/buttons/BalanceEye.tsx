/*
 * Draws the eye that switches one setting for the whole app. The hook reads the setting, and a
 * press writes its opposite.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { showBalances, useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from './TouchableOpacity';

interface Props {
  testID: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** Button that hides the user's balances on all pages, or shows them again. */
export function BalanceEye({ testID, size = 20, style }: Props) {
  const theme = useTheme();
  const $st = useStr();
  // The icon shows the present state, the label what a press will do: while balances are shown,
  // the eye is open and a screen reader says "hide".
  const isShown = useShowsBalances();
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityLabel={$st(isShown ? 'hide_balances' : 'show_balances')}
      hitSlop={12}
      style={style}
      onPress={() => showBalances(!isShown)}
    >
      <Icon name={isShown ? 'eye' : 'eyeOff'} size={size} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
