/*
 * Builds a menu line from an optional icon, a title and a right end, then wraps it according to
 * `onPress`: in a touchable if there is a handler, in a plain `View` if not. The props that
 * `MenuRow` doesn't use for the line itself travel on to `RightEnd`, which picks what stands on
 * the right.
 */
import type { ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture, type PictureSource } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, paddingHorizontal: 18, paddingVertical: 10, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, marginRight: 12, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    withIcon: { marginLeft: 12 },
    text: { flexShrink: 1, maxWidth: '65%', fontSize: 15, lineHeight: 21, textAlign: 'right', color: theme.accentSub },
  });

interface Props {
  icon?: PictureSource;
  iconStyle?: StyleProp<ImageStyle>;
  title: string;
  /**
   * Falls back to `theme.bg`. A background in `containerStyle` beats both, since that style comes
   * last in the array.
   */
  itemBgColor?: string;
  /**
   * The right end of the line shows `rightView`, `rightText` or `rightIcon`: the first one that is given, or else an
   * arrow.
   */
  rightView?: ReactElement;
  /**
   * Only `undefined` counts as not given. An empty string still takes the place of `rightIcon` and
   * of the arrow, so the right end looks blank.
   */
  rightText?: string;
  rightIcon?: PictureSource;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Both hooks run before the first `return`, because React needs the same hooks in the same order
 * at each render.
 */
function RightEnd({ rightView, rightText, rightIcon }: Pick<Props, 'rightView' | 'rightText' | 'rightIcon'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  if (rightView) return rightView;
  if (rightText !== undefined) {
    return (
      <Text style={styles.text} numberOfLines={1}>
        {rightText}
      </Text>
    );
  }
  // A given icon is drawn at 24 and the arrow at 20, both in the same muted colour.
  return <Picture source={rightIcon ?? 'chevronRight'} size={rightIcon ? 24 : 20} color={theme.secondary} />;
}

/** A line of a menu. Without `onPress` the line itself can't be pressed. */
export function MenuRow({ icon, iconStyle, title, itemBgColor, onPress, containerStyle, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const line = (
    <View style={[styles.row, { backgroundColor: itemBgColor ?? theme.bg }, containerStyle]}>
      {icon && <Picture source={icon} size={20} color={theme.accent} style={iconStyle} />}
      <Text style={[styles.title, icon !== undefined && styles.withIcon]}>{title}</Text>
      <RightEnd {...props} />
    </View>
  );
  // The test ID sits on the outer wrapper in both cases, so a test finds the line in the same way
  // whether or not it can be pressed.
  if (!onPress) return <View testID={props.testID}>{line}</View>;
  return (
    <TouchableOpacity testID={props.testID} onPress={onPress}>
      {line}
    </TouchableOpacity>
  );
}
