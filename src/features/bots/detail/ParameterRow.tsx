/*
 * Draws one parameter of a bot as a plain row, with its title on the left and its value on the
 * right. The caller provides the finished text and decides with `onPress` whether the row can be
 * pressed.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

/**
 * The value takes at most 60% of the row, so a long one wraps and leaves room for the title.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    value: {
      maxWidth: '60%',
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '500',
      textAlign: 'right',
      color: theme.accent,
    },
  });

interface Props {
  testID?: string;
  title: string;
  value: string;
  /** Changes or explains the parameter. */
  onPress?: () => void;
  /**
   * Drawn only together with `onPress`; without it, a given icon has no effect.
   */
  icon?: IconName;
}

/** A row with one of a bot's settings. */
export function ParameterRow({ testID, title, value, onPress, icon = 'chevronRight' }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={styles.row} onPress={onPress}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.value}>{value}</Text>
      {onPress && <Icon name={icon} size={14} color={theme.accent} />}
    </TouchableOpacity>
  );
}
