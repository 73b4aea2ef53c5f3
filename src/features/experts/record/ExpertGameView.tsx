/*
 * Shows how an expert's bots have done: the three figures, a profit line with its highest and
 * lowest rate and its first and last day, and a note with the number of bots. ExpertGameView loads
 * the record and mounts Record only if there are bots. Record in turn mounts ProfitLineChart, so
 * the daily balances are asked for only after the record is known. The record's total profit also
 * decides the colour of the line, while its shape comes from the balances.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { gainTone, percentText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import type { WireExpertRecord } from '@/lib/trade/wireExperts';
import { LineChart } from '@/ui/charts/LineChart';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { Figures } from './ExpertFiguresRow';
import { expertFigures } from './expertRecord';
import { useExpertBalanceChange, useExpertGameData } from './useExpertRecord';

const HEIGHT = 173;
/**
 * Shared by the line and by the Loaded around it, so both have the same height.
 */
const CHART_HEIGHT = 110;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    record: { marginTop: 18, paddingTop: 16, borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    chart: { flexDirection: 'row', gap: 8, marginTop: 12 },
    line: { flex: 1, height: CHART_HEIGHT },
    scale: { justifyContent: 'space-between' },
    days: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4 },
    mark: { fontSize: 11, lineHeight: 14, textAlign: 'right', color: theme.accentSub },
    note: { marginTop: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

function Record({ record }: { record: WireExpertRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The loss flag below is read from the same signed text that Figures shows, so the line's colour
  // follows the printed return. Any tone other than a loss counts as no loss.
  const { totalProfitPercent, totalTradingBot } = expertFigures(record, now());
  return (
    <>
      <Figures record={record} />
      <ProfitLineChart
        userId={record.user_id}
        isLoss={gainTone(percentText(totalProfitPercent, { sign: true })) === 'loss'}
      />
      <Text style={styles.note}>{$st('expert_record_note', { count: totalTradingBot })}</Text>
    </>
  );
}

/**
 * The caller passes isLoss from the record's totals instead of letting the chart derive it from
 * the balances. The line may therefore fall at its end and still have the colour of a gain.
 */
function ProfitLineChart({ userId, isLoss }: { userId: string; isLoss: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // It picks a colour from text with a sign, which is why the chart passes '-1' or '+1' rather
  // than a real figure.
  const colorOf = useGainColor();
  const dates = useDateFormatter();
  const balances = useExpertBalanceChange(userId, true);
  const { data } = balances;
  // Balances carry seconds, while the chart and the date formatter get milliseconds. The memo
  // keeps the same array until new data arrives. While data is undefined the points are too, and
  // they replace the balances' own data in what Loaded receives.
  const points = useMemo(() => data?.map(({ timestamp, profit_rate: y }) => ({ x: timestamp * 1000, y })), [data]);
  return (
    <Loaded of={{ ...balances, data: points }} height={CHART_HEIGHT}>
      {(known) => {
        // Nothing sorts the points here, so the balances must come oldest first for these to be
        // the first and last day. An empty list makes both undefined, which the check below also
        // answers with no chart.
        const [first, last] = [known[0], known.at(-1)];
        // A record of a single day has no line to show yet.
        if (!first || !last || dates.year_day(first.x) === dates.year_day(last.x)) return null;
        // Rates are fractions: with 0, 0.02 and -0.01 the scale shows 2 percent at the top and -1
        // percent at the bottom. Both Math calls need at least one rate, which the check above
        // ensures.
        const rates = known.map(({ y }) => y);
        return (
          <View>
            <View style={styles.chart}>
              <LineChart
                accessibilityLabel={$st('header_profit_rate')}
                points={known}
                color={String(colorOf(isLoss ? '-1' : '+1'))}
                style={styles.line}
              />
              <View style={styles.scale}>
                {[Math.max(...rates), Math.min(...rates)].map((rate, place) => (
                  <Text key={place === 0 ? 'high' : 'low'} style={styles.mark}>
                    {percentText(rate * 100, { sign: true })}
                  </Text>
                ))}
              </View>
            </View>
            <View style={styles.days}>
              {[first, last].map(({ x }) => (
                <Text key={x} style={styles.mark}>
                  {dates.year_day(x)}
                </Text>
              ))}
            </View>
          </View>
        );
      }}
    </Loaded>
  );
}

/** Record of an expert's bots by the exchange's own figures: three numbers and a line over time. */
export function ExpertGameView({ userId }: { userId: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const record = useExpertGameData(userId, true);
  return (
    <View testID={expertIds.record} style={styles.record}>
      <Loaded of={record} height={HEIGHT}>
        {(known) =>
          known.total_trading_bot > 0 ? (
            <Record record={known} />
          ) : (
            <Text style={styles.title}>{$st('expert_no_bots')}</Text>
          )
        }
      </Loaded>
    </View>
  );
}
