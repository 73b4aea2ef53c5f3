import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Circle, Defs, LinearGradient, Stop, Svg } from '../icons/svg';
import { WeightText } from '../text/WeightText';

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute' },
});

export interface ChartSlice {
  key: string;
  value: string;
  /** The slice's colour goes from the first to the second. */
  color: readonly [string, string];
}

interface Props {
  pieData: readonly ChartSlice[];
  contextText?: string;
  height?: number;
  innerRadius?: number;
  fontSize?: number;
  /** Draws the slices against the clock. */
  reversal?: boolean;
}

/** Where each slice begins and how long it is, as shares of the ring. */
function sharesOf(slices: readonly ChartSlice[]): { begin: number; length: number }[] {
  const values = slices.map(({ value }) => SafeDecimal.max(value, 0));
  const total = values.reduce((sum, value) => sum.add(value), new SafeDecimal(0));
  let begin = 0;
  return values.map((value) => {
    const length = total.isZero() ? 0 : value.div(total).toNumber();
    begin += length;
    return { begin: begin - length, length };
  });
}

/** A small ring of shares around a text. */
export function CircleChart(props: Props) {
  const { pieData, contextText, height = 18, innerRadius = 7.5, fontSize = 5, reversal } = props;
  const theme = useTheme();
  const id = useId();
  const centre = height / 2;
  const width = Math.max(centre - innerRadius, 1);
  const radius = centre - width / 2;
  const round = 2 * Math.PI * radius;
  const shares = sharesOf(pieData);
  return (
    <View style={[styles.box, { width: height, height }]}>
      <Svg
        width={height}
        height={height}
        style={[styles.ring, { transform: [{ rotate: '-90deg' }, { scaleY: reversal ? -1 : 1 }] }]}
      >
        <Defs>
          {pieData.map(({ key, color: [from, to] }) => (
            <LinearGradient key={key} id={`${id}${key}`}>
              <Stop offset="0" stopColor={from} />
              <Stop offset="1" stopColor={to} />
            </LinearGradient>
          ))}
        </Defs>
        {pieData.map(({ key }, index) => {
          const { begin = 0, length = 0 } = shares[index] ?? {};
          return (
            <Circle
              key={key}
              cx={centre}
              cy={centre}
              r={radius}
              fill="none"
              stroke={`url(#${id}${key})`}
              strokeWidth={width}
              strokeDasharray={[length * round, round]}
              strokeDashoffset={-begin * round}
            />
          );
        })}
      </Svg>
      <WeightText
        fontWeight="bold"
        style={{ maxWidth: 2 * innerRadius, fontSize, color: theme.colorTextAccent }}
        numberOfLines={1}
      >
        {contextText}
      </WeightText>
    </View>
  );
}
