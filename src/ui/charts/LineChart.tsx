import { useId, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Circle, Defs, Line, LinearGradient, Path, Stop, Svg } from '../icons/svg';
import { useComponentSize } from '../layout/useComponentSize';
import { type ChartPoint, drawLine } from './linePath';
import { touchedChart, useChartTouch } from './useChartTouch';

export type { ChartPoint };

/** Room above the highest and below the lowest point, for the circle that marks them. */
const MARGIN = 6;

const styles = StyleSheet.create({ chart: { height: 98 } });

interface Props<P extends ChartPoint> {
  /** Points in the order of `x`, which usually is a time. */
  points: readonly P[];
  color: string;
  /** The marked point, which the caller keeps. */
  selected?: P;
  /** Called with the point that a finger or an arrow key has reached. Without it, the chart ignores touches. */
  onSelect?: (point: P) => void;
  /** Text that screen readers say for a point: its time and its value. */
  tell?: (point: P) => string;
  /** Smallest range of values that fills the chart's height, so that small changes look small. */
  leastSpan?: number;
  /** What the chart shows, for screen readers. Without it, they pass over the chart. */
  accessibilityLabel?: string;
  /** By default the chart is 98 points high and as wide as its parent. */
  style?: StyleProp<ViewStyle>;
}

/** A filled line without axes, for histories. A `ChartMarker` below it shows the facts of the marked point. */
export function LineChart<P extends ChartPoint>({ points, color, selected, onSelect, style, ...props }: Props<P>) {
  const { leastSpan, tell, accessibilityLabel: name } = props;
  const theme = useTheme();
  const id = useId();
  const [{ width, height }, onLayout] = useComponentSize();
  const drawn = useMemo(
    () => drawLine(points, { width, height, margin: MARGIN, leastSpan }),
    [points, width, height, leastSpan],
  );
  const mark = selected && drawn.placeOf(selected);

  const touch = useChartTouch({
    count: points.length,
    selected: selected && points.indexOf(selected),
    nearest: drawn.nearest,
    tell(index) {
      const point = points[index];
      return (point && tell?.(point)) ?? '';
    },
    onSelect(index) {
      const point = points[index];
      if (point && point !== selected) onSelect?.(point);
    },
  });
  return (
    <View
      accessible={name !== undefined}
      accessibilityRole={name === undefined ? undefined : 'image'}
      accessibilityLabel={name}
      style={[styles.chart, touchedChart, style]}
      onLayout={onLayout}
      {...(onSelect && touch)}
    >
      {width > 0 && (
        <Svg width={width} height={height} pointerEvents="none">
          <Defs>
            <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={color} stopOpacity={0.25} />
              <Stop offset="1" stopColor={color} stopOpacity={0} />
            </LinearGradient>
          </Defs>
          <Path d={drawn.area} fill={`url(#${id})`} />
          <Path d={drawn.line} fill="none" stroke={color} strokeWidth={1.5} strokeLinejoin="round" />
          {mark && (
            <>
              <Line x1={mark.x} x2={mark.x} y1={0} y2={height} stroke={theme.secondary} strokeDasharray={[3, 3]} />
              <Circle cx={mark.x} cy={mark.y} r={4} fill={color} stroke={theme.bg} strokeWidth={2} />
            </>
          )}
        </Svg>
      )}
    </View>
  );
}
