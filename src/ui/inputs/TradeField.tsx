import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { FieldNote } from './FieldNote';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';

export interface TradeFieldProps extends Omit<LabelInput2Props, 'style' | 'tintColor'> {
  error?: string;
  /**
   * Marks the field as wrong without a note below it. For errors shown elsewhere, such as several fields that don't go
   * together.
   */
  isWrong?: boolean;
  hint?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** An amount field of the trade forms, with its error or hint below. */
export function TradeField({
  error,
  isWrong = !!error,
  hint,
  testID,
  style,
  textInputProps,
  ...props
}: TradeFieldProps) {
  const theme = useTheme();
  return (
    <View style={style}>
      <LabelInput2
        {...props}
        textInputProps={{ accessibilityHint: error, ...(testID && { testID }), ...textInputProps }}
        tintColor={isWrong ? theme.warning : undefined}
      />
      <FieldNote error={error} hint={hint} />
    </View>
  );
}
