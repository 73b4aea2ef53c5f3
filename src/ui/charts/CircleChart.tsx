/*
 * Draws a small ring with one line of bold text in its middle; `PieChartV2` works out the slices,
 * and `height` is used for both sides of the square.
 */
import { useTheme } from '@/core/theme/useTheme';
import { ownSize } from '../text/ownSize';
import { WeightText } from '../text/WeightText';
import { type ChartSlice, PieChartV2 } from './PieChartV2';

interface Props {
  pieData: readonly ChartSlice[];
  contextText?: string;
  height?: number;
  innerRadius?: number;
  fontSize?: number;
  /** Draws the slices counterclockwise. */
  reversal?: boolean;
}

/** A small ring chart with a text in its middle. */
export function CircleChart(props: Props) {
  // `innerRadius` is in points and doesn't grow with `height`: by default the ring is 18 / 2 - 7.5
  // = 1.5 thick.
  const { pieData, contextText, height = 18, innerRadius = 7.5, fontSize = 5, reversal = false } = props;
  const theme = useTheme();
  // An end of -2π lies below the default start of 0, which makes `slicesOf` report a reversed
  // ring.
  return (
    <PieChartV2
      data={pieData}
      innerRadius={innerRadius}
      endAngle={reversal ? -2 * Math.PI : undefined}
      style={{ width: height, height }}
    >
      <WeightText
        fontWeight="bold"
        style={{ maxWidth: 2 * innerRadius, fontSize, color: theme.colorTextAccent, ...ownSize }}
        numberOfLines={1}
      >
        {contextText}
      </WeightText>
    </PieChartV2>
  );
}
