/*
 * Draws the interest of a recurring buy over time and lets the user mark a point. The balance
 * history is requested from the trade API, interestPoints turns it into chart points together with
 * the sum earned so far, and the component shows a loading view until they exist. A selection on
 * the line sets an index, which feeds both the highlighted point and the marker below; a press on
 * the marker clears it.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { catchError, EMPTY } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { ChartMarker } from '@/ui/charts/ChartMarker';
import { type ChartPoint, LineChart } from '@/ui/charts/LineChart';
import { LoadingView } from '@/ui/loading/LoadingView';
import { toast } from '@/ui/overlays/toast';
import { coinOf, type RecurringBuy } from '../recurringBot';
import { interestPoints } from './interestPoints';

const styles = StyleSheet.create({ chart: { height: 140, marginVertical: 10 } });

/** Read again when the bot has bought or earned something; until then the old line stays. */
function useInterestPoints(bot: RecurringBuy, earned: number): ChartPoint[] | undefined {
  const api = useTradeAPI();
  const { id, orderType, timestamp, exchangeEnhancedAipOrder } = bot;
  // Used in the memo's dependencies alone: a new buy raises it, which makes a new request even
  // though the query doesn't take it.
  const { investment } = exchangeEnhancedAipOrder;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the two sums tell when there is something new
  const reading = useMemo(
    () =>
      api.queryGridProBalanceSequenceV2(orderType, id).pipe(
        catchError((failure) => {
          // The failure ends here as a toast, and EMPTY completes without a value, so no error
          // reaches useLatest.
          toast(formatterToString(failure));
          return EMPTY;
        }),
      ),
    [api, orderType, id, investment, earned],
  );
  const history = useLatest(reading, id);
  // The points are rebuilt when the history, the start or the earned sum changes, not on each
  // render. That keeps the point objects the same between renders, which the search by indexOf
  // below relies on. The time from now() is therefore that of the last rebuild.
  return useMemo(
    () => history && interestPoints(history, { createdAt: timestamp, earned }, now()),
    [history, timestamp, earned],
  );
}

/** How the interest of a recurring buy has grown; a finger tells of one moment. */
export function EnhancedAipProfitChart({ bot }: { bot: RecurringBuy }) {
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const { baseDisplay = '', stakingProfit = 0 } = coinOf(bot) ?? {};
  const points = useInterestPoints(bot, stakingProfit);
  // An index into points rather than a point, so the mark survives a rebuild of the list and then
  // shows the new value at that place.
  const [marked, mark] = useState<number>();
  if (!points) return <LoadingView style={styles.chart} />;
  // Index 0 is a valid mark, hence the comparison with undefined. An index past the end of a
  // shorter list gives undefined, which means no mark.
  const selected = marked === undefined ? undefined : points[marked];
  const amount = (value: number) => amountText(value, baseDisplay);
  return (
    <View>
      <LineChart
        points={points}
        color={bot.isRunning ? theme.increase : theme.secondary}
        selected={selected}
        onSelect={(point) => mark(points.indexOf(point))}
        accessibilityLabel={$st('recurring_chart_label', { profit: amount(stakingProfit) })}
        style={styles.chart}
      />
      <ChartMarker
        facts={
          selected && [
            { label: $st('grid_pro_line_date'), value: dates.month_day(selected.x) },
            { label: $st('copy_bot_report_enhanced_aip_profit_1'), value: amount(selected.y) },
          ]
        }
        color={theme.accentSub}
        onPress={() => mark(undefined)}
      />
    </View>
  );
}
