/*
 * Lays an icon and a one-line title side by side and gives both the same theme colour. The kind of
 * `source` decides who draws the icon: a ready React element goes in as it is, and other values go
 * through `Picture`.
 */
import { isValidElement, memo, type ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Picture, type PictureSource } from '../icons/Icon';
import { Text } from '../text/Text';

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', height: 52, padding: 16 },
  title: { marginLeft: 8, flexShrink: 1, fontSize: 14, lineHeight: 20 },
});

interface Props {
  /**
   * An element keeps its own size and colour, and `customStyles.iconStyle` doesn't reach it.
   * Without a source the title still has its left margin of 8.
   */
  source?: ReactElement | PictureSource;
  title: string;
  /**
   * `memo` compares props by identity, so an object written inline by the parent makes the line
   * render again each time.
   */
  customStyles?: { style?: StyleProp<ViewStyle>; iconStyle?: StyleProp<ImageStyle>; titleStyle?: StyleProp<TextStyle> };
}

/** A line of a menu, with an icon and a title. */
export const MenuIconText = memo(function MenuIconText({ source, title, customStyles }: Props) {
  const color = useTheme().c_292C33_FFFFFF;
  return (
    <View style={[styles.row, customStyles?.style]}>
      {isValidElement(source) || !source ? (
        source
      ) : (
        <Picture source={source as PictureSource} size={20} color={color} style={customStyles?.iconStyle} />
      )}
      <Text numberOfLines={1} style={[styles.title, { color }, customStyles?.titleStyle]}>
        {title}
      </Text>
    </View>
  );
});
