/*
 * Loads the history of a bot's return for the chosen period, turns it into points and draws them
 * as a line. A pressed point is kept as state: while one is selected, its date and return stand
 * below the chart, otherwise the dates of the first and last point do. The last point also gives
 * the total, which sets the colour of the line and the spoken label.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ChartMarker, factsText } from '@/ui/charts/ChartMarker';
import { LineChart } from '@/ui/charts/LineChart';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { type ReturnPoint, returnPoints } from '../returnPoints';

/**
 * The chart and the loading area share this height. The box around them is 20 higher, which leaves
 * room for the dates of 15 below the chart.
 */
const HEIGHT = 140;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { height: HEIGHT + 20 },
    chart: { height: HEIGHT },
    times: { flexDirection: 'row', justifyContent: 'space-between' },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
  });

interface Props {
  bot: WireCopyBot;
  /** Days until now that the chart covers; 0 for the whole life of the bot. */
  period: number;
}

/** Chart of a bot's return over time. */
export function CopyBotLineChart({ bot, period }: Props) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const $st = useStr();
  const colorOf = useGainColor();
  // The key names both the bot and the period, because the answer depends on both. Anything else
  // that the request comes to depend on has to go into the key too.
  const history = useAnswer(`${bot.qv_order_id} ${period}`, () => copyTradeReads.queryBotStatisticHistory(bot, period));
  // The memo keeps the same point objects from one render to the next. The check of the marked
  // point below compares by identity, so points rebuilt on each render would lose the selection at
  // once. While there is no data, the result is undefined.
  const points = useMemo(() => history.data && returnPoints(history.data), [history.data]);
  const [marked, mark] = useState<ReturnPoint>();
  // Serves both the marker below the chart and the text that the chart tells for a point, so the
  // two agree.
  const factsOf = ({ x, y }: ReturnPoint) => [{ label: dates.year_day(x), value: percentText(y, { sign: true }) }];
  return (
    <View style={styles.box}>
      <Loaded of={{ ...history, data: points }} height={HEIGHT} empty={$st('copy_no_history')}>
        {(line) => {
          // A line with one point gives the same point twice. That is why the dates below get
          // their keys from their place and not from the point.
          const [first, last] = [line[0], line.at(-1)];
          const total = percentText(last?.y, { sign: true });
          // The mark outlives a change of period, but its point isn't among the new points then.
          // It counts as no selection, and the dates come back without a reset of the state.
          const selected = marked && line.includes(marked) ? marked : undefined;
          return (
            <>
              <LineChart
                points={line}
                color={colorOf(total)}
                selected={selected}
                onSelect={mark}
                tell={(point) => factsText(factsOf(point))}
                leastSpan={1}
                accessibilityLabel={$st('copy_chart_label', { percent: total })}
                style={styles.chart}
              />
              {selected ? (
                <ChartMarker facts={factsOf(selected)} onPress={() => mark(undefined)} />
              ) : (
                <View style={styles.times}>
                  {[first, last].map((point, place) => (
                    <Text key={place === 0 ? 'first' : 'last'} style={styles.time}>
                      {point && dates.year_day(point.x)}
                    </Text>
                  ))}
                </View>
              )}
            </>
          );
        }}
      </Loaded>
    </View>
  );
}
