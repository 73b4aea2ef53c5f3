/*
 * Draws one bot action as a pressable row with icon, label and chevron.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { Operation } from '../BotKind';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 14 },
    name: { flex: 1, fontSize: 15, lineHeight: 20, color: theme.accent },
  });

/**
 * `text` is taken as it stands and wins over the translated `name`; only null or undefined falls
 * back. The row hands the press straight to `run` and doesn't close the sheet around it, so an
 * operation that leaves the sheet must dismiss it itself, as `stopOperation` does.
 */
export function ActionSheetItem({ operation: { type, name, text, icon, run } }: { operation: Operation }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity testID={botIds.operation(type)} accessibilityRole="button" style={styles.row} onPress={run}>
      <Icon name={icon} size={20} />
      <Text style={styles.name}>{text ?? $st(name)}</Text>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}
