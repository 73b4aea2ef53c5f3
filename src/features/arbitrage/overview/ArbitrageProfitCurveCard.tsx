/*
 * Shows the profit of one bot type as a headline figure above a bar chart, with pills to choose
 * the period. The parent owns the period and the points; this card only remembers which bar was
 * touched. That bar, if it is still among the points, decides the title and the figure, and
 * otherwise both describe the whole period. Choosing a period clears the touch and then tells the
 * parent, which loads the new line.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { LiveData } from '@/core/useLive';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ArbitrageProfitChart, type ProfitPoint } from '@/ui/charts/ArbitrageProfitChart';
import { useBarDays } from '@/ui/charts/useBarDays';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { TitleSelector } from '@/ui/selectors/TitleSelector';
import { Text } from '@/ui/text/Text';
import { unitOf } from './figures';
import { CARD_PLACE, OverviewCard } from './OverviewCard';
import { arbitrageOverviewIds } from './testIds';

/**
 * The object gives the periods names at run time, and the type of the same name below narrows to
 * their values, 7, 30, 90 or 180.
 */
export const SupportArbitrageProfitDay = { day7: 7, day30: 30, day90: 90, day180: 180 } as const;
export type SupportArbitrageProfitDay = (typeof SupportArbitrageProfitDay)[keyof typeof SupportArbitrageProfitDay];

const { day7, day30, day90, day180 } = SupportArbitrageProfitDay;
/**
 * Order of the pills. With the steps below, 90 days make 90 bars, and 180 days at two days a bar
 * make 90 as well, so the longest period isn't more crowded.
 */
const PERIODS = [day7, day30, day90, day180];
/**
 * Equal to CARD_PLACE, the height held free while loading, so the card doesn't jump when the chart
 * appears.
 */
const HEIGHT = 144;
/** Seconds that a bar stands for: two days in the longest period, else one day. */
const stepOf = (days: SupportArbitrageProfitDay): number => (days === day180 ? 2 * DAY_IN_SECONDS : DAY_IN_SECONDS);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { marginTop: 4, marginBottom: 14, fontSize: 18, lineHeight: 25, fontWeight: '700' },
    periods: { marginTop: 16 },
  });

interface Props {
  type: ArbitrageOrderType;
  days: SupportArbitrageProfitDay;
  /**
   * The parent must answer by passing the new days back, as the card keeps no copy.
   */
  onChangeDays: (days: SupportArbitrageProfitDay) => void;
  line: LiveData<readonly ProfitPoint[]>;
}

/** Card with the profit of all bots of a type over a period, in total and day by day. */
export function ArbitrageProfitCurveCard({ type, days, onChangeDays, line }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const daysOf = useBarDays();
  const [touched, setTouched] = useState<ProfitPoint>();
  // The points may have been read again since the touch, so the touched one is looked up by its time.
  const selected = touched && line.data?.find(({ timestamp }) => timestamp === touched.timestamp);
  // Undefined until the points are loaded. Summed as decimals, so many small amounts don't gather
  // floating-point error.
  const total = line.data && SafeDecimal.sum(line.data.map(({ pnl }) => pnl));
  // For points of 1, 2 and -0.5 the card shows 2.5, and touching the second bar changes that to 2.
  const profit = selected ? new SafeDecimal(selected.pnl) : total;
  const gain = amountText(profit, unitOf(type), { sign: true });
  // The colour is chosen from the formatted text, so it agrees with the figure as displayed, not
  // with digits lost in formatting.
  const color = { color: useGainColor()(gain) };
  // The step goes along with the touched point because a bar of the longest period covers two
  // days, which the label has to reflect.
  const title = selected
    ? `${$st('arbitrage_profit_time')}: ${daysOf(selected, stepOf(days))}`
    : $st('arbitrage_history_profit', { day: days });
  return (
    <OverviewCard>
      <Text style={styles.name}>{title}</Text>
      <Text testID={arbitrageOverviewIds.profit} style={[styles.value, color]}>
        {gain}
      </Text>
      <Loaded of={line} height={CARD_PLACE}>
        {(points) => (
          <ArbitrageProfitChart
            listData={points}
            selected={selected}
            changeSelectedBarItem={setTouched}
            widthXTime={days * DAY_IN_SECONDS}
            stepTime={stepOf(days)}
            chartHeight={HEIGHT}
            coin={unitOf(type)}
            accessibilityLabel={$st('arbitrage_history_profit', { day: days })}
          />
        )}
      </Loaded>
      <View style={styles.periods}>
        <TitleSelector
          isPills
          items={PERIODS.map((count) => ({ key: count, name: $st('arbitrage_day_count', { count }) }))}
          currentKey={days}
          onCurrentKeyChanged={(next) => {
            // Must be cleared with the period: the touched time may also occur among the points of
            // the new period, and the title would then name that bar instead of the new total.
            setTouched(undefined);
            onChangeDays(next);
          }}
        />
      </View>
    </OverviewCard>
  );
}
