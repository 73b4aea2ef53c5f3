/*
 * Draws a small line of a pair's price over seven days, with a label in the same color. The points
 * are polled every half hour, thinned and handed to the chart; the first and last of them decide
 * the color. The whole view is one button, and the chart itself takes no touches.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { poll } from '@/lib/common/polling';
import { useLatest } from '@/lib/common/streamHooks';
import { type PricePoint, queryPriceLine, TimeLineRequestType, thinned } from '@/lib/quotation/priceLine';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { LineChart } from '@/ui/charts/LineChart';
import { Text } from '@/ui/text/Text';
import { tradingIds } from '../testIds';

const styles = StyleSheet.create({
  line: { width: 100 },
  chart: { height: 36 },
  label: { fontSize: 11, lineHeight: 14, fontWeight: '700', textAlign: 'right', opacity: 0.8 },
});

/**
 * In milliseconds: 30 × 60 × 1000.
 */
const HALF_AN_HOUR = 1_800_000;
/**
 * One shared list, so that `useMemo` sees the same value at each draw while there are no points.
 */
const NONE: readonly PricePoint[] = [];

/** Points of a pair's price line. Another pair begins without points: the old line goes with its pair. */
function usePriceLine({ base, quote, isSpot }: SymbolRecord): readonly PricePoint[] {
  // Depends on the three fields instead of the record, so a new record of the same pair doesn't
  // start the polling again.
  const lines = useMemo(
    () => poll(HALF_AN_HOUR, () => queryPriceLine({ base, quote, isSpot }, TimeLineRequestType.TYPE_7D)),
    [base, quote, isSpot],
  );
  const points = useLatest(lines, `${base}/${quote}`) ?? NONE;
  return useMemo(() => thinned(points), [points]);
}

/** Line of a market's price in the last seven days. */
export function TradeTimeLineView({ symbol, onPress }: { symbol: SymbolRecord; onPress: () => void }) {
  const theme = useTheme();
  const $st = useStr();
  const points = usePriceLine(symbol);
  // An unchanged price counts as rising, and so does an empty list, where 0 is compared with 0. A
  // line from 100 to 98 is falling.
  const isRising = (points[0]?.y ?? 0) <= (points.at(-1)?.y ?? 0);
  const color = isRising ? theme.increase : theme.decrease;
  return (
    <TouchableOpacity
      testID={tradingIds.priceLine}
      accessibilityLabel={$st('manual_price_line')}
      style={styles.line}
      onPress={onPress}
    >
      {points.length > 1 && (
        <View pointerEvents="none">
          <LineChart points={points} color={color} style={styles.chart} />
        </View>
      )}
      <Text style={[styles.label, { color }]}>{$st('time_line_chart_7d')}</Text>
    </TouchableOpacity>
  );
}
