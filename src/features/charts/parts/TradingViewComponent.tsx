import { useCallback, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Interval } from '@/core/settings/chartVocabulary';
import type { IndicatorSetting } from '@/core/settings/displaySettings';
import { useStyle } from '@/core/theme/useTheme';
import { intervalLength } from '@/lib/quotation/candles';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useDeafToSecondTap } from '@/ui/buttons/useSingleTap';
import { Loaded } from '@/ui/loading/Loaded';
import CandleChart from '../drawing/CandleChart';
import { type ChartFeed, useChartFeed } from '../hooks/useChartFeed';
import type { PlacedOrderLine } from '../hooks/usePlacedOrders';
import { type ChartPlan, chartPlan } from '../intervals';
import { chartIds } from '../testIds';
import { chartColors } from './chartColors';

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'box-none' },
});

/** Most decimals of a volume. */
const MOST_DECIMALS = 2;

const NO_LINES: readonly PlacedOrderLine[] = [];
/** Settings of the chart's web view on phones. The page around the chart scrolls, not the web view. */
const dom = { scrollEnabled: false, bounces: false };

interface ChartViewProps {
  feed: ChartFeed;
  plan: ChartPlan;
  /** Decimals of prices. `amount` has those of amounts. */
  precision: number;
  amount?: number;
  indicatorSetting: IndicatorSetting;
  /** The user's open orders, drawn as lines. */
  limitLines?: readonly PlacedOrderLine[];
  /** The chart is turned clockwise by 90 degrees. */
  isTurned?: boolean;
  /** Style of the chart. It has to set the height, since the chart has none of its own. */
  style?: StyleProp<ViewStyle>;
}

/** Chart that draws the candles of its feed. */
export function ChartView(props: ChartViewProps) {
  const { feed, plan, precision, amount, indicatorSetting, limitLines = NO_LINES, isTurned, style } = props;
  const $st = useStr();
  const locale = useLocale();
  const colors = useStyle(chartColors);
  const pointerEvents = useDeafToSecondTap();
  const { candle, chartStyle, inView } = plan;
  const { subject, source, load, newest, hasFailed, retry } = feed;
  const [drawn, setDrawn] = useState<string>();
  // Without candles the chart would show a scale from 0 to 10, which could be taken for prices. A cover hides it.
  const cover = hasFailed && { backgroundColor: colors.background };
  const onDrawn = useCallback(async (which: string) => setDrawn(which), []);
  const decimals = useMemo(
    () => ({ price: precision ?? 4, amount: Math.min(amount || 4, MOST_DECIMALS) }),
    [precision, amount],
  );
  const orderLines = useMemo(
    () =>
      limitLines.map(({ id, side, price }) => {
        const isBuy = side === 'buy';
        return { id, price, isBuy, label: $st(isBuy ? 'chart_order_buy' : 'chart_order_sell') };
      }),
    [limitLines, $st],
  );
  return (
    <View
      role="group"
      aria-label={$st('chart_name')}
      style={style}
      pointerEvents={pointerEvents}
      testID={chartIds.chart}
    >
      <CandleChart
        dom={dom}
        source={source}
        interval={intervalLength(candle)}
        load={load}
        newest={newest}
        chartStyle={chartStyle}
        candlesInView={inView}
        indicators={indicatorSetting}
        precision={decimals}
        colors={colors}
        orderLines={orderLines}
        locale={locale}
        isTurned={isTurned}
        onDrawn={onDrawn}
      />
      {!drawn?.startsWith(`${subject} `) && (
        <View style={[styles.cover, cover]} testID={chartIds.loading}>
          <Loaded of={{ failure: hasFailed, reload: retry }} height={200}>
            {() => null}
          </Loaded>
        </View>
      )}
    </View>
  );
}

interface Props extends Omit<ChartViewProps, 'feed' | 'plan' | 'precision' | 'amount'> {
  symbol: SymbolRecord;
  klineInterval: Interval;
}

/** Chart of a market with its live price: candles or a line, by the user's settings. */
export default function TradingViewComponent({ symbol, klineInterval, ...props }: Props) {
  const { indicatorSetting } = props;
  const plan = useMemo(() => chartPlan(klineInterval, indicatorSetting), [klineInterval, indicatorSetting]);
  const feed = useChartFeed(symbol, plan.candle);
  return <ChartView {...props} feed={feed} plan={plan} precision={symbol.precision} amount={symbol.amount} />;
}
