/*
 * Draws one answer of a question as a rounded pill with an optional picture, a title of up to two
 * lines and a tick when checked. CheckItemView and CheckItemView2 both go through Choice, which
 * does the layout; they differ in the frame, picture size and tick colour that they hand it.
 * Nothing is stored here: checked comes from the parent, and a press only calls onPress.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon, Picture, type PictureSource } from '../icons/Icon';
import { Text } from '../text/Text';

export interface CheckItem {
  id: string | number;
  title: string;
  icon?: PictureSource;
  /**
   * Not read by the views here, which stay pressable; CheckItemPage uses it to stay open after a
   * press.
   */
  disable?: boolean;
}

interface Props {
  data: CheckItem;
  checked: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

const createStyles = (theme: Theme) => {
  // The border is there from the start but transparent, so checking an item only changes its
  // colour and the content doesn't shift by 2 pixels. The const assertion keeps 'row' and 'center'
  // as literal types, which the style types demand.
  const pill = { flexDirection: 'row', alignItems: 'center', borderWidth: 2, borderColor: 'transparent' } as const;
  return StyleSheet.create({
    large: {
      ...pill,
      height: 70,
      width: '100%',
      paddingHorizontal: 20,
      borderRadius: 35,
      backgroundColor: theme.c_F8F9FB_3,
    },
    largeChecked: { borderColor: theme.colorAccent2 },
    small: { ...pill, height: 65, marginHorizontal: 16, paddingHorizontal: 20, borderRadius: 51 },
    smallChecked: { borderColor: '#3B8AFF' },
    title: { flex: 1, marginHorizontal: 12, fontSize: 17, fontWeight: '700', color: theme.colorTextAccent },
  });
};

interface ChoiceProps extends Props {
  iconSize: number;
  tickColor: string;
}

function Choice({ data, checked, onPress, style, iconSize, tickColor }: ChoiceProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity accessibilityRole="radio" aria-checked={checked} style={style} onPress={onPress}>
      {data.icon !== undefined && <Picture source={data.icon} size={iconSize} />}
      <Text numberOfLines={2} style={styles.title}>
        {data.title}
      </Text>
      {checked && <Icon name="ic_check_circle2" size={25} color={tickColor} />}
    </TouchableOpacity>
  );
}

/** A large choice with a picture, for pages and sheets that ask one question. */
export function CheckItemView({ style, ...props }: Props) {
  const styles = useStyle(createStyles);
  // Later entries win: the checked border replaces the transparent one, and the caller's style can
  // override both.
  const look = [styles.large, props.checked && styles.largeChecked, style];
  return <Choice {...props} iconSize={53} tickColor={useTheme().colorAccent2} style={look} />;
}

/** A `CheckItemView` with a small picture on a quiet background. */
export function CheckItemView2({ style, ...props }: Props) {
  const styles = useStyle(createStyles);
  const look = [styles.small, props.checked && styles.smallChecked, style];
  return <Choice {...props} iconSize={26} tickColor={useTheme().colorAccent} style={look} />;
}
