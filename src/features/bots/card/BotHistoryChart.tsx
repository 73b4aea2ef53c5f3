import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { distinctUntilChanged, filter, map, startWith, throttle, timer } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { LiveFigures } from '@/core/orders/useLiveFigures';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { now } from '@/lib/common/serverTime';
import type { BalanceSequence } from '@/lib/trade/botAnswers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';
import { ChartMarker, factsText } from '@/ui/charts/ChartMarker';
import { LineChart } from '@/ui/charts/LineChart';
import { spanOf } from '@/ui/charts/linePath';
import { Path, Svg } from '@/ui/icons/svg';
import { DashLine } from '@/ui/layout/DashLine';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import type { ProfitTexts } from '../hooks/useProfitTexts';
import { botIds } from '../testIds';
import { type ChartedBot, type HistoryPoint, historyPoints } from './historyPoints';
import { leftOut } from './leftOut';

const LINE = 96;
/** The part of the line, at either end, that has a figure above or below it. */
const BESIDE_FIGURE = 1 / 7;
/** Space above and below the line, in points. */
const EDGE = 6;
/**
 * Least difference between the top and the bottom of the chart, so that a change of a thousandth doesn't look like a
 * steep climb.
 */
const LEAST_SPAN = 0.002;
const BARS = 24;
/** Least number of bars that the chart has room for: the first bars of a new bot would otherwise be very wide. */
const PLACES = 48;
/** Fewest points for which the chart draws a line. With fewer, the line would be a mere wedge. */
const LEAST_POINTS = 10;
const READ_AGAIN = 60_000;
/**
 * Pause between two changes of the chart's last point (ms). A chart is costly to draw, and nobody sees a tick in it.
 */
const SLOWLY = 10_000;
/**
 * Pause after the first change (ms). The first price can be one that the app remembers from its last run, so the real
 * one must follow soon.
 */
const AT_ONCE = 1000;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chart: { height: LINE + BARS + 24, marginTop: 14 },
    line: { height: LINE },
    young: { justifyContent: 'center' },
    quiet: { marginHorizontal: 0 },
    note: { marginTop: 4, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    // The upper figure stands above the line's area, since most lines end high up at the right, where the figure would
    // cover them.
    axis: { position: 'absolute', top: -12, left: 0, right: 0, height: LINE + 12, justifyContent: 'space-between' },
    text: { fontSize: 9, lineHeight: 12, textAlign: 'right', color: theme.accentSub },
    atStart: { textAlign: 'left' },
    zero: { position: 'absolute', left: 0, right: 0, marginHorizontal: 0, pointerEvents: 'none' },
    foot: { minHeight: 24, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  });

/** Reads a bot's history when its card first shows, and once more after a minute. */
function useHistoryChartsData({ orderType, id: orderId }: BotOrder, isVisible: boolean): Loads<BalanceSequence> {
  const api = useTradeAPI();
  const [history, setHistory] = useState<BalanceSequence>();
  const [failure, setFailure] = useState<unknown>();
  const [attempt, setAttempt] = useState(0);
  const isKnown = history !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: an answer is no reason to ask again
  useEffect(() => {
    if (!isVisible) return;
    const load = () =>
      requestWithRetry(() => api.queryGridProBalanceSequence(orderType, orderId), {
        name: 'history_chart',
        maxRetryCount: 2,
      }).subscribe({ next: setHistory, error: setFailure });
    let loading = isKnown ? undefined : load();
    const again = timer(READ_AGAIN).subscribe(() => {
      loading?.unsubscribe();
      loading = load();
    });
    return () => {
      again.unsubscribe();
      loading?.unsubscribe();
    };
  }, [api, orderType, orderId, isVisible, attempt]);
  const reload = () => {
    setFailure(undefined);
    setAttempt(attempt + 1);
  };
  return { data: history, failure, reload };
}

/** The bot's total profit, in percent, as it was a short while ago. Nothing before it is known. */
function useSlowProfit(figures: LiveFigures<Pick<ProfitTexts, 'heldTotal'>>, isVisible: boolean): number | undefined {
  const [profit, setProfit] = useState(figures.value.heldTotal);
  useEffect(() => {
    if (!isVisible) return;
    let isFirst = true;
    const pause = () => {
      const time = isFirst ? AT_ONCE : SLOWLY;
      isFirst = false;
      return timer(time);
    };
    const slow = figures.pipe(
      startWith(figures.value),
      map(({ heldTotal }) => heldTotal),
      filter((total) => total !== undefined),
      distinctUntilChanged(),
      throttle(pause, { leading: true, trailing: true }),
    );
    const following = slow.subscribe(setProfit);
    return () => following.unsubscribe();
  }, [figures, isVisible]);
  return profit;
}

interface Props extends Pick<ChartedBot, 'trx_24h' | 'trx_history' | 'totalCost'> {
  bot: BotOrder;
  /** The coin that the balance is counted in. */
  earnCoin: string;
  /** Name of what the bars count, if not trades. */
  countTitle?: MessageKey;
  figures: LiveFigures<Pick<ProfitTexts, 'heldTotal'>>;
  visible: boolean;
}

/**
 * Whether the line ends lower than it starts. The figure for the lowest value is then written at the start, since it
 * would cover the line at the end.
 */
function endsLower(points: readonly HistoryPoint[]): boolean {
  const count = Math.ceil(points.length * BESIDE_FIGURE);
  const lowest = (part: readonly HistoryPoint[]) => Math.min(...part.map(({ y }) => y));
  return lowest(points.slice(-count)) < lowest(points.slice(0, count));
}

/** Bars with the number of trades, drawn as one shape: the cards of a long list have many points. */
function Bars({ points }: { points: readonly HistoryPoint[] }) {
  const theme = useTheme();
  const most = Math.max(1, ...points.map(({ transactions }) => transactions));
  const width = (0.8 * points.length) / Math.max(points.length, PLACES);
  const left = (1 - width) / 2;
  const bars = points.map(({ transactions }, index) => `M${index + left},1v${-transactions / most}h${width}V1z`);
  return (
    <Svg width="100%" height={BARS} viewBox={`0 0 ${points.length} 1`} preserveAspectRatio="none">
      <Path d={bars.join('')} fill={theme.secondary} />
    </Svg>
  );
}

/** Chart of a bot's profit and its trades over its life. A touch shows the figures of one moment. */
export const BotHistoryChart = memo(function BotHistoryChart({ bot, figures, visible, earnCoin, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const read = useHistoryChartsData(bot, visible);
  const history = read.data;
  const percent = useSlowProfit(figures, visible);
  const { isRunning, timestamp, closeTimestamp } = bot;
  const { trx_24h, trx_history, totalCost, countTitle = 'grid_pro_line_transactions' } = props;
  const points = useMemo(() => {
    const charted = { isRunning, timestamp, closeTimestamp, trx_24h, trx_history, totalCost };
    const totalProfit = percent === undefined ? undefined : (totalCost * percent) / 100;
    return history && historyPoints({ ...charted, totalProfit }, history, now());
  }, [history, isRunning, timestamp, closeTimestamp, trx_24h, trx_history, totalCost, percent]);
  const note = useMemo(() => leftOut(bot, $st), [bot, $st]);
  // Index of the marked point. The last point moves with the bot's profit, and its mark moves along.
  const [marked, mark] = useState<number>();
  if (!history || !points) {
    return (
      <View style={styles.chart}>
        <Loaded of={{ ...read, data: undefined }} height={LINE + BARS} waiting={<LoadingView isVisible={visible} />}>
          {() => null}
        </Loaded>
      </View>
    );
  }

  const isYoung = points.length < LEAST_POINTS;
  const selected = marked === undefined || isYoung ? undefined : points[marked];
  const tone = (points.at(-1)?.y ?? 0) >= 0 ? theme.increase : theme.decrease;
  const [low, high] = spanOf(
    points.map(({ y }) => y),
    LEAST_SPAN,
  );
  const gainText = (ratio: number) => percentText(100 * ratio, { sign: true });
  const timeText = (seconds = 0) =>
    history.period_type === 30 ? dates.month_day(1000 * seconds) : dates.month_minute(1000 * seconds);
  const factsOf = (point: HistoryPoint) => [
    { label: $st('grid_pro_line_date'), value: dates.month_minute(1000 * point.x) },
    { label: $st('grid_pro_line_balance'), value: amountText(point.balance, earnCoin) },
    { label: $st('grid_pro_line_profit'), value: gainText(point.y) },
    { label: $st(countTitle), value: String(point.transactions) },
  ];
  const line = (
    <>
      <LineChart
        points={points}
        leastSpan={LEAST_SPAN}
        color={isRunning ? tone : theme.secondary}
        selected={selected}
        onSelect={(point) => mark(points.indexOf(point))}
        tell={(point) => factsText(factsOf(point))}
        accessibilityLabel={$st('bot_chart_label', { profit: gainText(points.at(-1)?.y ?? 0) })}
        style={styles.line}
      />
      {low < 0 && high > 0 && (
        <DashLine
          color={theme.divider}
          style={[styles.zero, { top: EDGE + (high / (high - low)) * (LINE - 2 * EDGE) }]}
        />
      )}
      <View pointerEvents="none" style={styles.axis}>
        <Text style={styles.text}>{gainText(high)}</Text>
        <Text style={[styles.text, endsLower(points) && styles.atStart]}>{gainText(low)}</Text>
      </View>
    </>
  );
  const chart = (
    <View testID={botIds.chart} style={styles.chart}>
      {isYoung ? (
        <View testID={botIds.youngChart} style={[styles.line, styles.young]}>
          <DashLine color={theme.secondary} style={styles.quiet} />
        </View>
      ) : (
        line
      )}
      <Bars points={points} />
      {selected ? (
        <ChartMarker
          facts={factsOf(selected)}
          color={theme.accentSub}
          style={styles.foot}
          onPress={() => mark(undefined)}
        />
      ) : (
        <View style={styles.foot}>
          <Text style={styles.text}>{timeText(points[0]?.x)}</Text>
          <Text style={styles.text}>{timeText(points.at(-1)?.x)}</Text>
        </View>
      )}
    </View>
  );
  return (
    <>
      {chart}
      {note && !isYoung && (
        <Text testID={botIds.chartNote} style={styles.note}>
          {note}
        </Text>
      )}
    </>
  );
});
