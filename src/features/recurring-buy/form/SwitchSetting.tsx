/*
 * Lays out a title and a text beside a switch, with further content below while the switch is on.
 * It has no state: the parent has to pass the new `value` back after onChange, or the content
 * won't follow.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
    texts: { flex: 1 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    more: { marginTop: 12 },
  });

interface Props {
  /**
   * Also read out as the label of the switch, which has no text of its own.
   */
  title: string;
  text: string;
  value: boolean;
  onChange: (value: boolean) => void;
  testID: string;
  /** Texts and fields that show while the switch is on. */
  children: ReactNode;
}

/** Switch for an optional part of a recurring buy. */
export function SwitchSetting({ title, text, value, onChange, testID, children }: Props) {
  const styles = useStyle(createStyles);
  // The children are removed while the switch is off, and any state inside them is lost. What has
  // to outlast that belongs in the parent, as the staking agreement does in the form's fields.
  return (
    <View>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.text}>{text}</Text>
        </View>
        <ZorvikSwitch testID={testID} accessibilityLabel={title} value={value} onValueChange={onChange} />
      </View>
      {value && <View style={styles.more}>{children}</View>}
    </View>
  );
}
