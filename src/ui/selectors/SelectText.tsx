/*
 * Draws a chip that shows a press before the caller has answered it. The border and text colour
 * follow the local `isHighlighted`, while the background and the accessibility state follow the
 * `selected` prop. Whenever the prop changes, the local state is set to it again.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chip: {
      alignItems: 'center',
      paddingVertical: 10,
      borderRadius: 52,
      borderWidth: 0.5,
      borderColor: theme.c_DBDEE6_1,
    },
    selected: { backgroundColor: theme.c_FFF1EA_1 },
    highlighted: { borderColor: theme.colorPrimary },
    text: { fontSize: 14, fontWeight: '500', color: theme.c_6E727D_2 },
    highlightedText: { color: theme.colorPrimary },
    disabledText: { color: theme.secondary },
  });

interface Props {
  text: string;
  selected: boolean;
  /** Called even while the choice is disabled, so that the caller can say why. */
  onSelected: (text: string) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A small choice that lights up as soon as it is pressed. */
export function SelectText({ text, selected, onSelected, disabled = false, style, textStyle }: Props) {
  const styles = useStyle(createStyles);
  const [isHighlighted, setHighlighted] = useState(selected);
  // The prop as it was at the last render, kept to notice a change.
  const [wasSelected, setWasSelected] = useState(selected);
  // Setting state during render makes React render again before it draws anything, so an outdated
  // highlight doesn't flash up as it could with an effect. Storing `selected` in `wasSelected`
  // ends this after one extra pass.
  if (selected !== wasSelected) {
    setWasSelected(selected);
    setHighlighted(selected);
  }
  // The style may be a nested array, so it is flattened before the look at its width. In a chip 80
  // wide, a padding of 20 on both sides would leave the text less than 40, hence no padding there.
  const hasWidth = StyleSheet.flatten(style)?.width !== undefined;
  return (
    <TouchableOpacity
      aria-selected={selected}
      hitSlop={{ top: 2, bottom: 2 }}
      style={[
        styles.chip,
        { paddingHorizontal: hasWidth ? 0 : 20 },
        selected && styles.selected,
        isHighlighted && styles.highlighted,
        style,
      ]}
      onPress={() => {
        // Starts from the prop and not from the highlight, so two quick presses before the caller
        // answers give the same result as one.
        if (!disabled) setHighlighted(!selected);
        onSelected(text);
      }}
    >
      <Text
        numberOfLines={1}
        style={[styles.text, isHighlighted && styles.highlightedText, disabled && styles.disabledText, textStyle]}
      >
        {text}
      </Text>
    </TouchableOpacity>
  );
}
