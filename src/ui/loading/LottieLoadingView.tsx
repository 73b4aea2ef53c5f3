import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Candles } from './Candles';

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });

/** The brand's animation for pages that are on their way. */
export const LottieLoadingView = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View accessibilityRole="progressbar" style={[styles.box, style]}>
    <Candles height={32} />
  </View>
);
