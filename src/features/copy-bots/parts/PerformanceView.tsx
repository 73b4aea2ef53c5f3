/*
 * Shows a bot's summary figures with a small chart of its return below them. The chart reads the
 * bot's history by itself, turns the answer into percent points with `returnPoints`, and takes its
 * colour from the text of the last point, unless the bot has stopped.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { useAnswer } from '@/lib/common/streamHooks';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { LineChart } from '@/ui/charts/LineChart';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { returnPoints } from '../returnPoints';
import { Returns } from './Returns';

const styles = StyleSheet.create({ box: { gap: 8 }, line: { height: 48 } });

/** Line of a bot's return since its start, without figures. Grey once the bot has stopped. */
export function NetAssetValueLine({ bot }: { bot: WireCopyBot }) {
  const theme = useTheme();
  const colorOf = useGainColor();
  const { data } = useAnswer(`history of ${bot.qv_order_id}`, () => copyTradeReads.queryBotStatisticHistory(bot));
  // An answer that isn't there yet counts as an empty history. The memo keeps the same array for
  // the chart until `data` changes.
  const points = useMemo(() => returnPoints(data ?? []), [data]);
  const isStopped = bot.order_status === BotOrderStatus.close;
  const total = percentText(points.at(-1)?.y, { sign: true });
  // A line needs two points, so with fewer the box stays empty but keeps its height of 48, and
  // nothing below it jumps.
  return (
    <View style={styles.line}>
      {points.length > 1 && (
        <LineChart
          points={points}
          color={isStopped ? theme.secondary : colorOf(total)}
          leastSpan={1}
          style={styles.line}
        />
      )}
    </View>
  );
}

/** Returns that sum up a bot, with a line of its return over time. */
export function PerformanceView({ bot }: { bot: CopyBot }) {
  return (
    <View style={styles.box}>
      <Returns bot={bot} />
      <NetAssetValueLine bot={bot} />
    </View>
  );
}
