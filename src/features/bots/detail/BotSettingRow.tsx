/*
 * Draws one setting of a bot as a rounded card with its title on the left and its value on the
 * right, and reports a press to the caller. It keeps no state of its own, so a changed value has
 * to come in as a new prop.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    value: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', textAlign: 'right', color: theme.accent },
    none: { fontWeight: '400', color: theme.accentSub },
  });

interface Props {
  title: string;
  /** Absent while the setting has no value. */
  value: string | undefined;
  /** Absent if the setting can't be changed. */
  onPress?: () => void;
  testID?: string;
}

/** A setting of a bot, on a card of its own. */
export function BotSettingRow({ title, value, onPress, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Only an absent value gets the lighter "not set" text; an empty string would be drawn as it is.
  // The arrow appears only with `onPress`, so a fixed setting doesn't look as if it could be
  // changed.
  return (
    <TouchableOpacity testID={testID} style={styles.row} onPress={onPress}>
      <Text style={styles.title}>{title}</Text>
      <Text style={[styles.value, value === undefined && styles.none]}>{value ?? $st('grid_param_not_set')}</Text>
      {onPress && <Icon name="chevronRight" size={16} color={theme.secondary} />}
    </TouchableOpacity>
  );
}
