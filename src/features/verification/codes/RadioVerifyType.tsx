/*
 * Names the ways to send a code and draws them as a group of radio rows. The list keeps no choice
 * of its own: a press reports the row's key through `onChange`, and the check mark moves only once
 * the parent passes that key back as `defaultKey`.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { verificationIds } from '../testIds';

/**
 * Constant and type share a name, so one import gives both the values and their union. `none`
 * stands for no choice: if no item has that key, no row is checked.
 */
export const RadioVerifyType = { none: 'none', SMS: 'sms', VOICE: 'voice', SUMSUB: 'sumsub' } as const;
export type RadioVerifyType = (typeof RadioVerifyType)[keyof typeof RadioVerifyType];

export interface ChannelItem {
  key: RadioVerifyType;
  name: string;
  desc: string;
  /**
   * False blocks presses and makes the texts faint, but the row stays in the list, so its `desc`
   * can still be read.
   */
  canUse: boolean;
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12 },
    ring: { width: 20, height: 20, borderRadius: 10, borderWidth: 2, borderColor: theme.secondary },
    faintRing: { borderColor: theme.secondarySub },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    chosen: { color: theme.zorvik },
    desc: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    faint: { color: theme.secondary },
  });

interface Props {
  /**
   * Key of the row that is checked now. It is read on each render, not just the first.
   */
  defaultKey: RadioVerifyType;
  items: readonly ChannelItem[];
  onChange: (key: RadioVerifyType) => void;
}

/** Choice between the ways in which a code can be sent. */
export function RadioVerifyList({ defaultKey, items, onChange }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View role="radiogroup">
      {items.map(({ key, name, desc, canUse }) => {
        // Doesn't depend on `canUse`: a chosen row that can't be used keeps its check mark, while
        // its name turns faint, because the later style wins.
        const checked = key === defaultKey;
        return (
          <TouchableOpacity
            key={key}
            testID={verificationIds.channel(key)}
            accessibilityRole="radio"
            accessibilityState={{ checked, disabled: !canUse }}
            disabled={!canUse}
            style={styles.row}
            onPress={() => onChange(key)}
          >
            {checked ? (
              <Icon name="ic_check_circle2" size={20} color={theme.zorvik} />
            ) : (
              <View style={[styles.ring, !canUse && styles.faintRing]} />
            )}
            <View style={styles.texts}>
              <Text style={[styles.name, checked && styles.chosen, !canUse && styles.faint]}>{name}</Text>
              <Text style={[styles.desc, !canUse && styles.faint]}>{desc}</Text>
            </View>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
