import { useId, useMemo, useRef } from 'react';
import {
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Circle, Defs, Line, LinearGradient, Path, Stop, Svg } from '../icons/svg';
import { useComponentSize } from '../layout/useComponentSize';
import { type ChartPoint, drawLine } from './linePath';

export type { ChartPoint };

/** Room for the mark of the highest and the lowest point. */
const MARGIN = 6;
const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowLeft: -1, increment: 1, decrement: -1 };

const browserStyle = { touchAction: 'pan-y', userSelect: 'none' } as unknown as ViewStyle;
const styles = StyleSheet.create({ chart: { height: 98, ...(Platform.OS === 'web' ? browserStyle : {}) } });

interface Props<P extends ChartPoint> {
  /** Sorted by `x`, mostly a time. */
  points: readonly P[];
  color: string;
  /** The marked point: the owner keeps it. */
  selected?: P;
  /** A finger on the chart, or an arrow key, is at this point. Without it the chart only shows. */
  onSelect?: (point: P) => void;
  /** Smaller changes than this stay small. */
  leastSpan?: number;
  /** What the line tells, for screen readers. */
  accessibilityLabel?: string;
  /** 98 high and as wide as its parent by default. */
  style?: StyleProp<ViewStyle>;
}

/** A filled line without axes, for histories. A `ChartMarker` below it says what the finger points at. */
export function LineChart<P extends ChartPoint>({ points, color, selected, onSelect, style, ...props }: Props<P>) {
  const { leastSpan } = props;
  const theme = useTheme();
  const id = useId();
  const [{ width, height }, onLayout] = useComponentSize();
  const drawn = useMemo(
    () => drawLine(points, { width, height, margin: MARGIN, leastSpan }),
    [points, width, height, leastSpan],
  );
  const start = useRef({ pageX: 0, left: 0 });
  const mark = selected && drawn.placeOf(selected);

  const select = (index: number) => {
    const point = points[Math.min(Math.max(index, 0), points.length - 1)];
    if (point && point !== selected) onSelect?.(point);
  };
  const follow = ({ nativeEvent: { pageX } }: GestureResponderEvent) =>
    select(drawn.nearest(pageX - start.current.left));
  const step = (key: string): boolean => {
    const by = STEPS[key];
    if (by === undefined) return false;
    select((selected ? points.indexOf(selected) : points.length - 1) + by);
    return true;
  };
  const browserOnly: object = {
    onKeyDown: (event: { key: string; preventDefault(): void }) => step(event.key) && event.preventDefault(),
  };
  const touch: ViewProps = {
    focusable: true,
    accessibilityRole: 'adjustable',
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => step(nativeEvent.actionName),
    onStartShouldSetResponder: () => true,
    // The page scrolls by a finger that moves up or down.
    onResponderTerminationRequest: ({ nativeEvent: { pageX } }) => Math.abs(pageX - start.current.pageX) < MARGIN,
    onResponderGrant: (event) => {
      const { pageX, locationX } = event.nativeEvent;
      start.current = { pageX, left: pageX - locationX };
      follow(event);
    },
    onResponderMove: follow,
    ...(Platform.OS === 'web' ? browserOnly : {}),
  };
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={props.accessibilityLabel}
      style={[styles.chart, style]}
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
