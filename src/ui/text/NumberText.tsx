/*
 * Draws two texts in a row through `ThemeFontText`, with one theme colour for both but a style for
 * each. The second is lifted by padding below it.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { ThemeColor } from '@/core/theme/ZorvikTheme';
import { useDesignUnits } from '../layout/UiUtils';
import { ThemeFontText } from './ThemeFontText';

/**
 * The padding raises the second text only because the row aligns its children at the bottom.
 */
const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'flex-end' } });

interface Props {
  bottomText?: string;
  topText?: string;
  /** How far `topText` is raised. */
  bottomDistance?: number;
  /**
   * Colours both texts, but a colour in `bottomTextStyle` or `topTextStyle` wins over it.
   */
  textThemeColorKey?: ThemeColor;
  bottomTextStyle?: StyleProp<TextStyle>;
  topTextStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A text followed by a second, raised one, such as a balance and its currency. */
export function NumberText({ bottomText = '', topText = '', bottomDistance, textThemeColorKey, ...props }: Props) {
  const sized = useDesignUnits();
  // A given `bottomDistance` is used as it is, while the default goes through `sized`.
  return (
    <View style={[styles.row, props.style]}>
      <ThemeFontText textThemeColorKey={textThemeColorKey} style={props.bottomTextStyle}>
        {bottomText}
      </ThemeFontText>
      <View style={{ marginLeft: topText ? sized(2.5) : 0, paddingBottom: bottomDistance || sized(4.5) }}>
        <ThemeFontText textThemeColorKey={textThemeColorKey} style={props.topTextStyle}>
          {topText}
        </ThemeFontText>
      </View>
    </View>
  );
}
