/*
 * Draws the checkbox for the reminders and, below it, a link to the page that lists them. It keeps
 * no state: the parent passes in whether the user has agreed and hears of a change through
 * onChange. The link is a separate button outside the checkbox, so reading the reminders doesn't
 * pass through onChange.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { Text } from '@/ui/text/Text';
import { stakingIds } from '../testIds';

/**
 * The link is at least 44 high though its letters are only 13, which makes it easier to hit.
 * alignSelf keeps it as wide as its text instead of stretching it across the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 14 },
    text: { fontSize: 13, color: theme.accent },
    link: { marginLeft: 27, minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
    linkText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

interface Props {
  isAgreed: boolean;
  onChange: (isAgreed: boolean) => void;
}

/** Checkbox for agreeing to the reminders. Nobody can stake coins before that. */
export function PolicyRow({ isAgreed, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.box}>
      <Checkbox
        testID={stakingIds.policy}
        checked={isAgreed}
        text={$st('staking_agree')}
        textStyle={styles.text}
        onChange={onChange}
      />
      <TouchableOpacity accessibilityRole="link" style={styles.link} onPress={() => navigate('FMStakingPolicyPage')}>
        <Text style={styles.linkText}>{$st('staking_read_policy')}</Text>
      </TouchableOpacity>
    </View>
  );
}
