/*
 * Draws two dots that circle and pulse, with an optional line of text below, in the middle of the
 * space it gets. `LoadingView` settles size, colour and label, then hands size and colour to
 * `ChasingDots`. That nests three `Loop`s: the outer one turns the square, the inner two scale one
 * dot each.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { Text } from '../text/Text';
import type { Frame } from './frames';
import { Loop } from './Loop';

/**
 * The frame lists stay outside the component because the browser's `Loop` remembers its keyframes
 * by array: a new array at each render would write new keyframes each time.
 */
const TURN: readonly Frame[] = [{ rotate: '0deg' }, { rotate: '360deg' }];
/**
 * Opposite of `SHRINK` over the same duration: 1000 ms into the 2000 ms round, this dot is full
 * and the other is gone.
 */
const GROW: readonly Frame[] = [{ scale: 0 }, { scale: 1 }, { scale: 0 }];
const SHRINK: readonly Frame[] = [{ scale: 1 }, { scale: 0 }, { scale: 1 }];

const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dot: { position: 'absolute', width: '60%', height: '60%', borderRadius: 100 },
  first: { top: 0, left: '20%' },
  second: { bottom: 0, left: '20%' },
  tip: { marginTop: 15, fontSize: 12, textAlign: 'center' },
  hidden: { opacity: 0 },
});

/** Two dots that chase each other: the app's sign that something is loading. */
export function ChasingDots({ size, color }: { size: number; color: string }) {
  const dot = [styles.dot, { backgroundColor: color }];
  return (
    <Loop frames={TURN} duration={2000} steady style={{ width: size, height: size }}>
      <Loop frames={GROW} duration={2000} style={[dot, styles.first]} />
      <Loop frames={SHRINK} duration={2000} style={[dot, styles.second]} />
    </Loop>
  );
}

interface Props {
  size?: number;
  color?: string;
  /** Whether the sign is drawn. A hidden one keeps its space. */
  isVisible?: boolean;
  tipText?: string;
  tipStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** Loading sign in the middle of a place whose content isn't there yet. */
export function LoadingView({ size, color, isVisible = true, tipText, tipStyle, style }: Props) {
  const theme = useTheme();
  const $st = useStr();
  // A size of 0 also becomes 40. The hidden placeholder takes the same height, so the text below
  // doesn't jump.
  const side = size || 40;
  return (
    <View
      style={[styles.fill, style]}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={tipText || $st('loading')}
      aria-hidden={!isVisible}
    >
      {isVisible ? <ChasingDots size={side} color={color || theme.colorLoading} /> : <View style={{ height: side }} />}
      {tipText ? (
        <Text style={[styles.tip, { color: theme.accentSub }, tipStyle, !isVisible && styles.hidden]}>{tipText}</Text>
      ) : null}
    </View>
  );
}
