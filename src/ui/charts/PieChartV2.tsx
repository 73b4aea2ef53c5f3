import { type ReactNode, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Circle, Defs, G, LinearGradient, Stop, Svg } from '../icons/svg';
import { type ChartSlice, slicesOf } from './slices';

export type { ChartSlice };

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute' },
});

const SIDE = 100;

interface Props {
  data: readonly ChartSlice[];
  /**
   * Radius of the hole, in points or as a percentage of the chart's radius: "80%". With 0 the ring becomes a full pie.
   */
  innerRadius?: number | `${number}%`;
  /** The gap between slices, in radians. */
  padAngle?: number;
  /**
   * Angle at which the first slice begins, in radians from the top, clockwise. An `endAngle` below the `startAngle`
   * draws the slices counterclockwise.
   */
  startAngle?: number;
  endAngle?: number;
  /** The shorter of the given width and height is the size of the chart. */
  style?: StyleProp<ViewStyle>;
  /** Content in the middle of the ring. */
  children?: ReactNode;
}

/** A ring chart around its content. */
export function PieChartV2({ data, innerRadius = 0, padAngle, startAngle, endAngle, style, children }: Props) {
  const id = useId();
  const { width, height } = StyleSheet.flatten(style) ?? {};
  const sides = [width, height].filter((side) => typeof side === 'number');
  const side = sides.length > 0 ? Math.min(...sides) : SIDE;
  const outer = side / 2;
  const inner = typeof innerRadius === 'number' ? innerRadius : (outer * Number.parseFloat(innerRadius)) / 100;
  const thickness = Math.max(outer - inner, 1);
  const radius = outer - thickness / 2;
  const round = 2 * Math.PI * radius;
  const { slices, turn, isReversed } = slicesOf(data, { padAngle, startAngle, endAngle });
  return (
    <View style={[styles.box, { height: side }, style]}>
      <Svg width={side} height={side} viewBox={`${-outer} ${-outer} ${side} ${side}`} style={styles.ring}>
        <Defs>
          {data.map(({ key, color: [from, to] }) => (
            <LinearGradient key={key} id={`${id}${key}`}>
              <Stop offset="0" stopColor={from} />
              <Stop offset="1" stopColor={to} />
            </LinearGradient>
          ))}
        </Defs>
        <G transform={`rotate(${turn - 90}) scale(1 ${isReversed ? -1 : 1})`}>
          {slices.map(({ key, begin, length }) => (
            <Circle
              key={key}
              r={radius}
              fill="none"
              stroke={`url(#${id}${key})`}
              strokeWidth={thickness}
              strokeDasharray={[length * round, round]}
              strokeDashoffset={-begin * round}
            />
          ))}
        </G>
      </Svg>
      {children}
    </View>
  );
}
