/*
 * Draws a button on a gradient, with a grey look while it is disabled and a spinner in place of
 * its text while it loads. With `disable` and `loading` both set, `TouchableOpacity` keeps the
 * button focusable in a browser and ignores its presses.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { linearGradient } from '../layout/linearGradient';
import { WeightText } from '../text/WeightText';
import { TouchableOpacity } from './TouchableOpacity';

const styles = StyleSheet.create({
  box: { height: 40, paddingHorizontal: 16, borderRadius: 5, alignItems: 'center', justifyContent: 'center' },
  bright: linearGradient('right', '#FF8C5F', '#FF6261'),
  disabled: { backgroundColor: '#CCCCCC' },
  text: { fontSize: 15, color: '#ffffff' },
  disabledText: { color: '#666666' },
});

interface Props {
  text: string;
  onPress?: () => void;
  disable?: boolean;
  loading?: boolean;
  /**
   * Goes to the inner box, after its own styles, so a given height or background wins over the
   * usual one.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * The text is also the accessibility label, so the button keeps its name when the spinner replaces
 * the text.
 */
export function GradientButton({ text, onPress, disable = false, loading = false, style, testID }: Props) {
  return (
    <TouchableOpacity
      accessibilityLabel={text}
      accessibilityState={{ disabled: disable, busy: loading }}
      testID={testID}
      disabled={disable}
      onPress={onPress}
    >
      <View style={[styles.box, disable ? styles.disabled : styles.bright, style]}>
        {loading ? (
          <ActivityIndicator size="small" color="#ffffff" />
        ) : (
          <WeightText fontWeight="bold" style={[styles.text, disable && styles.disabledText]}>
            {text}
          </WeightText>
        )}
      </View>
    </TouchableOpacity>
  );
}
