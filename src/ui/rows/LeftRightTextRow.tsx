import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 6, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
    value: { fontWeight: 'bold', textAlign: 'right' },
    breaking: { minWidth: 0 },
    spaced: { width: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  });

/** Matches a long text without spaces, such as an address. It may break anywhere, but a figure may not. */
const LONG_WORD = /\S{25}/;

interface Props {
  leftText: string | ReactElement;
  rightText: string | ReactElement;
  leftTextStyle?: StyleProp<TextStyle>;
  rightTextStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A line with a name on the left and its value on the right. */
export function LeftRightTextRow({ leftText, rightText, leftTextStyle, rightTextStyle, style }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.row, style]}>
      {isValidElement(leftText) ? leftText : <Text style={[styles.text, leftTextStyle]}>{leftText}</Text>}
      {isValidElement(rightText) ? (
        rightText
      ) : (
        <Text style={[styles.text, styles.value, LONG_WORD.test(rightText) && styles.breaking, rightTextStyle]}>
          {rightText}
        </Text>
      )}
    </View>
  );
}

const SIZES: Record<string, number> = { sm: 2.5, md: 5, lg: 20 };

/** A line whose parts are spread over its width. `size` is the space above and below it. */
export function SpacedRow({ size = 'md', children }: { size?: string | number; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return <View style={[styles.spaced, { marginVertical: SIZES[size] ?? (Number(size) || 0) }]}>{children}</View>;
}
