import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import type { Frame } from './frames';
import { Loop } from './Loop';

const HEIGHTS = [0.45, 1, 0.6, 0.3];

/** Movements of the candles: each one is at another point of the same wave. */
const WAVES: readonly (readonly Frame[])[] = HEIGHTS.map((_, start) =>
  [0, 1, 2, 3, 4].map((step) => ({ scaleY: HEIGHTS[(start + step) % HEIGHTS.length] ?? 1 })),
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

/** Candles of a chart that rise and fall: the app's sign that something is loading again. */
export function Candles({ height, running = true }: { height: number; running?: boolean }) {
  const theme = useTheme();
  const width = height / 6;
  const candle = { width, height, borderRadius: width / 2, backgroundColor: theme.primary };
  return (
    <View style={[styles.row, { height, gap: width }]}>
      {WAVES.map((frames, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the candles never change places
        <Loop key={index} frames={frames} duration={1200} running={running} style={candle} />
      ))}
    </View>
  );
}
