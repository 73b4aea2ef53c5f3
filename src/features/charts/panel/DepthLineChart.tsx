/*
 * Draws the two sides of an order book as filled curves in one SVG, with the highest amount in a
 * corner and three prices below. `depthRange` gives the price range, two scale functions turn
 * prices and amounts into pixels, and `areaOf` turns each side into path strings for `Side`. The
 * drawing needs a measured size, so the SVG is left out while the width is 0.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import { useComponentSize } from '@/ui/layout/useComponentSize';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
import { type Depth, type DepthEntry, depthRange } from './depth';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chart: { flex: 1 },
    drawing: { flex: 1, borderBottomWidth: 1, borderColor: theme.divider },
    prices: { height: 22, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center' },
    price: { flex: 1, fontSize: 11, color: theme.accentSub },
    middle: { textAlign: 'center' },
    last: { textAlign: 'right' },
    most: { position: 'absolute', top: 4, right: 12, fontSize: 11, color: theme.accentSub },
  });

/** Height of the chart, as a multiple of the highest amount. The rest is free room above. */
const HEADROOM = 1.25;

interface Area {
  line: string;
  surface: string;
}

/** Line and surface of one side of the depth chart. */
function areaOf(entries: readonly DepthEntry[], toX: (x: number) => number, toY: (y: number) => number): Area {
  const [first, last] = [entries[0], entries.at(-1)];
  // A side without entries gives empty paths, so the other side can still be drawn.
  if (!first || !last) return { line: '', surface: '' };
  const points = entries.map(({ x, y }) => `${toX(x).toFixed(1)} ${toY(y).toFixed(1)}`);
  const line = `M${points.join('L')}`;
  // The surface follows the line, drops to the baseline below the last point, runs back below the
  // first and closes. The line is kept apart so that its stroke doesn't run along the baseline and
  // the edges.
  return { line, surface: `${line}L${toX(last.x).toFixed(1)} ${toY(0)}L${toX(first.x).toFixed(1)} ${toY(0)}Z` };
}

function Side({ area: { line, surface }, color }: { area: Area; color: string }) {
  // Both sides share one SVG, so each gradient needs its own id, or both surfaces could take the
  // same colour.
  const id = useId();
  return (
    <>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color} stopOpacity={0.3} />
          <Stop offset="1" stopColor={color} stopOpacity={0.04} />
        </LinearGradient>
      </Defs>
      <Path d={surface} fill={`url(#${id})`} />
      <Path d={line} stroke={color} strokeWidth={1.5} fill="none" />
    </>
  );
}

/** Chart of the amounts on offer on both sides of the price, added up from the best price outwards. */
export function DepthLineChart({ depth, decimals }: { depth: Depth; decimals: number }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const [{ width, height }, onLayout] = useComponentSize();
  const { bids, asks } = depth;
  const [from, to] = depthRange(depth);
  // Amounts add up outwards, so the largest stand at the outer ends: the first bid and the last
  // ask.
  const most = Math.max(bids[0]?.y ?? 0, asks.at(-1)?.y ?? 0);
  // With one price in total, or none, the range has no width. The middle is used then, which
  // avoids a division by zero.
  const toX = (x: number) => (to > from ? (width * (x - from)) / (to - from) : width / 2);
  // SVG counts y downwards, hence the subtraction. At a height of 200 and a highest amount of 80,
  // the peak is at 200 - 200 * 80 / 100 = 40, and an amount of 0 is at 200.
  const toY = (y: number) => height - (most > 0 ? (height * y) / (most * HEADROOM) : 0);
  const price = (value: number) => priceText(value, { precision: decimals });
  return (
    <View style={styles.chart}>
      <View style={styles.drawing} onLayout={onLayout}>
        {width > 0 && (
          <Svg width={width} height={height}>
            <Side area={areaOf(bids, toX, toY)} color={theme.increase} />
            <Side area={areaOf(asks, toX, toY)} color={theme.decrease} />
          </Svg>
        )}
        <Text style={styles.most}>{NumberUtils.toShortString(most)}</Text>
      </View>
      <View style={styles.prices}>
        <Text style={styles.price}>{price(from)}</Text>
        <Text style={[styles.price, styles.middle]}>{price((from + to) / 2)}</Text>
        <Text style={[styles.price, styles.last]}>{price(to)}</Text>
      </View>
    </View>
  );
}
