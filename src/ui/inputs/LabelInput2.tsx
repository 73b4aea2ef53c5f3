import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { LabelInput, type LabelInputProps } from './LabelInput';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { borderRadius: 8, borderWidth: 0.5, backgroundColor: theme.c_FFFFFF_5 },
    text: { fontSize: 13, color: theme.c_292C33_1 },
  });

type Shared =
  | 'label'
  | 'value'
  | 'onTextChanged'
  | 'precision'
  | 'supportNegative'
  | 'tip'
  | 'tag'
  | 'tagWrapStyle'
  | 'onSelectTagIndex'
  | 'textInputProps'
  | 'autoFocus'
  | 'onFocus'
  | 'onBlur'
  | 'renderPrefixView'
  | 'renderSuffixView'
  | 'showPopover'
  | 'tintColor';

export interface LabelInput2Props extends Pick<LabelInputProps, Shared> {
  style?: StyleProp<ViewStyle>;
  /** Background of the label, for a field on another background. */
  labelBG?: string;
}

/**
 * The amount field of the trade forms in the app's own look. It is taller than `LabelInput`, has no step buttons, and
 * its border shows the focus.
 */
export function LabelInput2({ style, labelBG, onFocus, onBlur, ...props }: LabelInput2Props) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const [isFocused, setFocused] = useState(false);
  return (
    <LabelInput
      {...props}
      theme={theme}
      size="max"
      hideFixBar
      borderColor={isFocused ? theme.secondary : theme.secondarySub}
      backgroundColor={labelBG ?? theme.c_FFFFFF_5}
      containerStyle={[styles.box, style]}
      textStyle={styles.text}
      onFocus={() => {
        setFocused(true);
        onFocus?.();
      }}
      onBlur={() => {
        setFocused(false);
        onBlur?.();
      }}
    />
  );
}
