import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    value: { fontSize: 14, lineHeight: 20, color: theme.accent },
    row: { width: '100%', marginTop: 10, flexDirection: 'row', justifyContent: 'space-between' },
  });

const SIDES = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

interface Props {
  label: string;
  value: string | number | ReactElement;
  align?: keyof typeof SIDES;
}

/** A figure under its name, as detail cards are made of. */
export function DataItem({ label, value, align = 'left' }: Props) {
  const styles = useStyle(createStyles);
  const side: StyleProp<TextStyle> = { textAlign: align };
  return (
    <View style={{ alignItems: SIDES[align] }}>
      <Text style={[styles.label, side]}>{label}</Text>
      {isValidElement(value) ? value : <Text style={[styles.value, side]}>{value}</Text>}
    </View>
  );
}

/** The figures of one line, spread over its width. */
export function DataItemRow({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const styles = useStyle(createStyles);
  return <View style={[styles.row, style]}>{children}</View>;
}
