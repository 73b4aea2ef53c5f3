/*
 * Draws a checkbox for the agreement, with a link to the policy page beside it. The tick is kept
 * by the parent: `agrees` comes in and onChange carries the new state out.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { Text } from '@/ui/text/Text';
import { recurringIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    link: { fontSize: 12, lineHeight: 20, color: theme.primary },
  });

interface Props {
  /**
   * Already true in EMPTY_FIELDS, so in a new form the user unticks it to disagree. The create
   * button is then in error for as long as staking is on.
   */
  agrees: boolean;
  onChange: (agrees: boolean) => void;
}

/** Asks the user to agree to staking: no coins are staked before that. */
export function StakingPolicy({ agrees, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The link is a button of its own, so reading the policy doesn't change the tick.
  return (
    <View style={styles.row}>
      <Checkbox
        testID={recurringIds.policy}
        checked={agrees}
        text={$st('trade_aip_check_policy')}
        onChange={onChange}
      />
      <TouchableOpacity accessibilityRole="link" hitSlop={10} onPress={() => navigate('FMStakingPolicyPage')}>
        <Text style={styles.link}>{$st('trade_aip_policy')}</Text>
      </TouchableOpacity>
    </View>
  );
}
