import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { DashLine } from '../layout/DashLine';
import { pxToDp } from '../layout/UiUtils';
import { useComponentSize } from '../layout/useComponentSize';
import { ownSize } from '../text/ownSize';
import { Text } from '../text/Text';
import { nearestTo } from './linePath';
import { drawBars, type ProfitPoint } from './profitBars';
import { useBarDays } from './useBarDays';
import { touchedChart, useChartTouch } from './useChartTouch';

export type { ProfitPoint };

/** Width of the column of values on the right. */
export const y_width = pxToDp(100);

const COIN_DIGITS = 2;
const LABELS = [1, 0.8, 0.6, 0.4, 0.2, 0];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chart: { flexDirection: 'row' },
    bars: { flex: 1 },
    zero: { position: 'absolute', left: 0, right: 0, marginHorizontal: 0 },
    bar: { position: 'absolute', pointerEvents: 'none' },
    faded: { opacity: 0.1 },
    axis: { width: y_width, paddingLeft: 6, justifyContent: 'space-between', ...ownSize },
    label: { fontSize: 9, lineHeight: 12, textAlign: 'right', color: theme.accentSub },
  });

/** Label of the axis. A profit in a coin can be so small that there is only room for its first digits. */
const labelOf = (profit: number, coin: string): string =>
  amountText(coin.includes('USD') ? profit : new SafeDecimal(profit).toSD(COIN_DIGITS), coin, { unit: false });

interface Props {
  listData: readonly ProfitPoint[];
  /** The point under the finger, which the caller keeps. */
  selected?: ProfitPoint;
  /** Called without a point when the finger leaves the chart. */
  changeSelectedBarItem: (point?: ProfitPoint) => void;
  /** Time at the right edge, in seconds; now by default. */
  endXTime?: number;
  /** Length of time that the chart shows, in seconds. */
  widthXTime: number;
  /** Length of time that a bar stands for, in seconds. */
  stepTime?: number;
  chartHeight: number;
  /** The coin of the profits. */
  coin?: string;
  accessibilityLabel?: string;
}

/** Bar chart of profits over time, as wide as its parent. A finger on the chart selects a bar. */
export function ArbitrageProfitChart({ listData, selected, changeSelectedBarItem, ...props }: Props) {
  const { endXTime, widthXTime, stepTime = DAY_IN_SECONDS, chartHeight, coin = 'USD' } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const daysOf = useBarDays();
  const [{ width }, onLayout] = useComponentSize();
  const drawn = useMemo(() => {
    const end = endXTime ?? now() / 1000;
    return drawBars(listData, { width, height: chartHeight, end, span: widthXTime, step: stepTime });
  }, [listData, width, chartHeight, endXTime, widthXTime, stepTime]);
  const { bars, barWidth, zero, hasZero, low, high } = drawn;
  const touch = useChartTouch({
    count: listData.length,
    selected: selected && listData.indexOf(selected),
    nearest: (at) => nearestTo(bars, at),
    tell(index) {
      const point = listData[index];
      return point ? `${daysOf(point, stepTime)}: ${amountText(point.pnl, coin, { sign: true })}` : '';
    },
    onSelect: (index) => changeSelectedBarItem(listData[index]),
    onRelease: () => changeSelectedBarItem(),
  });
  return (
    <View style={styles.chart}>
      <View
        accessibilityLabel={props.accessibilityLabel}
        style={[styles.bars, touchedChart, { height: chartHeight }]}
        onLayout={onLayout}
        {...touch}
      >
        {width > 0 && hasZero && <DashLine style={[styles.zero, { top: zero }]} />}
        {width > 0 &&
          listData.map((point, index) => {
            const { left = 0, top = 0, length = 0 } = bars[index] ?? {};
            const isFaded = selected !== undefined && selected.timestamp !== point.timestamp;
            return (
              <View
                key={point.timestamp}
                style={[
                  styles.bar,
                  { left, top, width: barWidth, height: length, borderRadius: barWidth / 2 },
                  { backgroundColor: point.pnl < 0 ? theme.c_decrease_2 : theme.c_increase_2 },
                  isFaded && styles.faded,
                ]}
              />
            );
          })}
      </View>
      <View style={[styles.axis, { height: chartHeight }]}>
        {LABELS.map((share) => (
          <Text key={share} numberOfLines={1} style={styles.label}>
            {labelOf(low + (high - low) * share, coin)}
          </Text>
        ))}
      </View>
    </View>
  );
}
