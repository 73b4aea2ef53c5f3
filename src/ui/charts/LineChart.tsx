import { useId, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Circle, Defs, Line, LinearGradient, Path, Stop, Svg } from '../icons/svg';
import { useComponentSize } from '../layout/useComponentSize';
import { type ChartPoint, drawLine } from './linePath';
import { touchedChart, useChartTouch } from './useChartTouch';

export type { ChartPoint };

/** Room for the mark of the highest and the lowest point. */
const MARGIN = 6;

const styles = StyleSheet.create({ chart: { height: 98 } });

interface Props<P extends ChartPoint> {
  /** Sorted by `x`, mostly a time. */
  points: readonly P[];
  color: string;
  /** The marked point: the owner keeps it. */
  selected?: P;
  /** A finger on the chart, or an arrow key, is at this point. Without it the chart only shows. */
  onSelect?: (point: P) => void;
  /** What screen readers say of a point that can be marked: its time and its figure. */
  tell?: (point: P) => string;
  /** Smaller changes than this stay small. */
  leastSpan?: number;
  /** What the line tells, for screen readers. Without it the line is there for the eyes alone. */
  accessibilityLabel?: string;
  /** 98 high and as wide as its parent by default. */
  style?: StyleProp<ViewStyle>;
}

/** A filled line without axes, for histories. A `ChartMarker` below it says what the finger points at. */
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
