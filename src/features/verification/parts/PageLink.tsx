/*
 * Shows a small line of pressable text that screen readers announce as a link. It doesn't navigate
 * itself: the caller decides in onPress what happens.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.zorvik },
    underline: { textDecorationLine: 'underline' },
  });

/**
 * The style goes to the touchable area and textStyle to the text. textStyle comes last in the
 * list, so it wins over the default size, colour and underline.
 */
interface Props {
  text: string;
  onPress: () => void;
  underline?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** Short text that opens another page. */
export function PageLink({ text, onPress, underline, style, textStyle, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity testID={testID} accessibilityRole="link" hitSlop={12} style={style} onPress={onPress}>
      <Text style={[styles.text, underline && styles.underline, textStyle]}>{text}</Text>
    </TouchableOpacity>
  );
}
