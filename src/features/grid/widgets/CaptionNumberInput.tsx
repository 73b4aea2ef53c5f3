import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NumberInput, type NumberInputProps } from '@/ui/inputs/NumberInput';
import { DashLine } from '@/ui/layout/DashLine';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { minHeight: 79, borderWidth: StyleSheet.hairlineWidth, borderRadius: 12, borderColor: theme.secondarySub },
    focused: { borderColor: theme.secondary },
    // Draws the field above the dashed line, which would cross the field's note on how it reads a doubtful text.
    line: { zIndex: 1, height: 46, flexDirection: 'row', alignItems: 'center' },
    field: { flex: 1, minWidth: 0, height: '100%', borderWidth: 0, paddingHorizontal: 12 },
    text: { fontSize: 13 },
    caption: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 8,
      paddingHorizontal: 12,
      paddingVertical: 6,
    },
    captionText: { flexShrink: 1, fontSize: 11, color: theme.accentSub },
    active: { color: theme.accent },
  });

interface Props
  extends Pick<
    NumberInputProps,
    'onChanged' | 'precision' | 'suffixText' | 'inputStyle' | 'rightText' | 'rightTextStyle'
  > {
  value: string;
  placeholder?: string;
  /** Content behind the number. */
  tagView?: ReactNode;
  /** Content in place of the caption. */
  bottomView?: ReactNode;
  activeBottomTitle?: string;
  activeBottomDesc?: string;
  inactiveBottomTitle?: string;
  inactiveBottomDesc?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Field for a number, with a caption in the same box. The caption says one thing while the field is empty, and another
 * once there is a number.
 */
export function CaptionNumberInput({ placeholder, tagView, bottomView, style, inputStyle, ...props }: Props) {
  const { activeBottomTitle, activeBottomDesc, inactiveBottomTitle, inactiveBottomDesc, ...input } = props;
  const styles = useStyle(createStyles);
  const [isFocused, setFocused] = useState(false);
  const isActive = input.value !== '';
  const captionText = [styles.captionText, isActive && styles.active];
  return (
    <View style={[styles.box, isFocused && styles.focused, style]}>
      <View style={styles.line}>
        <NumberInput
          {...input}
          inputProps={{ placeholder }}
          style={styles.field}
          inputStyle={[styles.text, inputStyle]}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
        />
        {tagView}
      </View>
      <DashLine />
      {bottomView ?? (
        <View style={styles.caption}>
          <Text style={captionText}>{isActive ? activeBottomTitle : inactiveBottomTitle}</Text>
          <Text style={captionText}>{isActive ? activeBottomDesc : inactiveBottomDesc}</Text>
        </View>
      )}
    </View>
  );
}
