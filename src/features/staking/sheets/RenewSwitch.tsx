/*
 * Draws a named switch with an explanation below it; the component keeps no state, so the value
 * handed to the switch changes only when the parent passes a new `renews`.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { Text } from '@/ui/text/Text';
import { stakingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    name: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  renews: boolean;
  /**
   * Gets the value that the user wants. The parent has to store it and pass it back as `renews`.
   */
  onChange: (renews: boolean) => void;
}

/** Switch that lets a new stake renew itself. */
export function RenewSwitch({ renews, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Used both as the visible text and as the label of the switch, so that a screen reader calls it
  // by the name on the screen.
  const name = $st('fm_staking_confirm_auto_restake');
  return (
    <View>
      <View style={styles.row}>
        <Text style={styles.name}>{name}</Text>
        <ZorvikSwitch testID={stakingIds.renewsNow} accessibilityLabel={name} value={renews} onValueChange={onChange} />
      </View>
      <Text style={styles.text}>{$st('fm_staking_confirm_auto_restake_desc')}</Text>
    </View>
  );
}
