/*
 * Loads the history of a bot's staking rewards, turns it into chart points and draws them with a
 * marker for the touched one. The loading state wraps the chart, so the drawing function runs with
 * points at hand. The selection is kept as an index into those points, and both the marker and the
 * spoken text get their facts from the same function.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import { useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { ChartMarker, factsText } from '@/ui/charts/ChartMarker';
import { type ChartPoint, LineChart } from '@/ui/charts/LineChart';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { coinOf, type RecurringBuy } from '../recurringBot';
import { interestPoints } from './interestPoints';

const styles = StyleSheet.create({ chart: { height: 140, marginTop: 10 } });

/**
 * Passes the loading state of the request through unchanged and replaces its data by points; data
 * stays undefined until there is a history.
 */
function useInterestPoints({ id, orderType, timestamp }: RecurringBuy, earned: number): Loads<ChartPoint[]> {
  const { data: history, ...live } = useOfBot(id, 'interest', (api) =>
    api.queryGridProBalanceSequenceV2(orderType, id),
  );
  // The present time is read inside the memo, so the last point moves when the history or the
  // total changes and not at every render. A touch therefore leaves the array as it is.
  const data = useMemo(
    () => history && interestPoints(history, { createdAt: timestamp, earned }, now()),
    [history, timestamp, earned],
  );
  return { ...live, data };
}

/** Chart of a recurring buy's staking rewards over time. A touch shows the rewards at that moment. */
export function EnhancedAipProfitChart({ bot }: { bot: RecurringBuy }) {
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const { baseDisplay = '', stakingProfit = 0 } = coinOf(bot) ?? {};
  const interest = useInterestPoints(bot, stakingProfit);
  const [marked, mark] = useState<number>();
  const amount = (value: number) => amountText(value, baseDisplay);
  const factsOf = ({ x, y }: ChartPoint) => [
    { label: $st('grid_pro_line_date'), value: dates.month_day(x) },
    { label: $st('copy_bot_report_enhanced_aip_profit_1'), value: amount(y) },
  ];
  // indexOf compares by identity, so the chart has to hand back an element of this array. An index
  // that fits no point gives undefined, and then nothing is marked.
  const chart = (points: ChartPoint[]) => {
    const selected = marked === undefined ? undefined : points[marked];
    return (
      <View>
        <LineChart
          points={points}
          color={bot.isRunning ? theme.increase : theme.secondary}
          selected={selected}
          onSelect={(point) => mark(points.indexOf(point))}
          tell={(point) => factsText(factsOf(point))}
          accessibilityLabel={$st('recurring_chart_label', { profit: amount(stakingProfit) })}
          style={styles.chart}
        />
        <ChartMarker facts={selected && factsOf(selected)} color={theme.accentSub} onPress={() => mark(undefined)} />
      </View>
    );
  };
  return (
    <Loaded of={interest} height={160}>
      {chart}
    </Loaded>
  );
}
