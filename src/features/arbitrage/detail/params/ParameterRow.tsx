/*
 * Builds the parameter list of an arbitrage bot from nested pieces: a scrolling page, cards on it,
 * and rows that pair a title with a value. Page and card only place their children. The row holds
 * the one decision: `onPress` settles whether it can be pressed, how its value is colored and
 * whether an icon follows.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { arbitrageDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingHorizontal: 16, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.card },
    row: { minHeight: 44, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    value: { maxWidth: '60%', fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'right' },
  });

export function ParameterPage({ children }: { children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <ScrollView testID={arbitrageDetailIds.parameters} contentContainerStyle={styles.page}>
      {children}
    </ScrollView>
  );
}

export function ParameterCard({ children }: { children: ReactNode }) {
  const styles = useStyle(createStyles);
  return <View style={styles.card}>{children}</View>;
}

interface RowProps {
  /**
   * Goes into the test ID only and isn't shown: `fee` gives `arbitrage-parameter-fee`.
   */
  name: string;
  title: string;
  value: string;
  /** A press changes it, or tells more. */
  onPress?: () => void;
  /**
   * Has an effect only together with `onPress`; a row that can't be pressed draws no icon.
   */
  icon?: IconName;
}

/**
 * The value takes at most 60% of the row and the title the width that is left, so a long value
 * can't push the title out.
 */
export function ParameterRow({ name, title, value, onPress, icon = 'chevronRight' }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={arbitrageDetailIds.parameter(name)}
      disabled={!onPress}
      style={styles.row}
      onPress={onPress}
    >
      <Text style={styles.title}>{title}</Text>
      <Text style={[styles.value, { color: onPress ? theme.accentSub : theme.accent }]}>{value}</Text>
      {onPress && <Icon name={icon} size={14} color={theme.accentSub} />}
    </TouchableOpacity>
  );
}
