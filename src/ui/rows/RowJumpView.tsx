/*
 * Draws a touchable card with an optional icon, a text of up to two lines and an arrow or another
 * element at the right. The caller's styles are laid over the card, the content and the text
 * separately.
 */
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { width: '100%', height: 60, borderRadius: 16, backgroundColor: theme.c_FFFFFF_121317 },
    content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, marginHorizontal: 15 },
    text: { flex: 1, fontSize: 13, color: theme.colorTextAccent },
  });

interface Props {
  icon?: ReactElement;
  text: string;
  /**
   * The card is a touchable even without this handler, unlike `MenuRow`, which then uses a plain
   * `View`.
   */
  onClick?: () => void;
  /**
   * Stands in place of the arrow and brings its own size and colour.
   */
  rightImg?: ReactElement;
  /**
   * Comes after the card's own style, so a `height` given here replaces the 60.
   */
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** A card that opens something at a press. */
export function RowJumpView({ icon, text, onClick, rightImg, style, contentStyle, textStyle, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity style={[styles.card, style]} onPress={onClick} testID={testID}>
      <View style={[styles.content, contentStyle]}>
        {icon}
        <Text style={[styles.text, textStyle]} numberOfLines={2}>
          {text}
        </Text>
        {rightImg ?? <Icon name="chevronRight" />}
      </View>
    </TouchableOpacity>
  );
}
