/*
 * Centres `Candles` in a box that screen readers meet as one progress sign with a translated
 * label. The caller's `style` comes last, so it wins over the centring.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { Candles } from './Candles';

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });

/** The brand's animation for pages that are loading. */
export function LottieLoadingView({ style }: { style?: StyleProp<ViewStyle> }) {
  const $st = useStr();
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={$st('loading')} style={[styles.box, style]}>
      <Candles height={32} />
    </View>
  );
}
