/*
 * Draws the daily profits of one coin over a chosen period, with a figure above the chart. The
 * period decides what is read, while the coin merely picks a series from the answer, so changing
 * the coin needs no new reading. The figure is the total of the period until a bar is touched, and
 * then the profit of that day. Coin, period and touched bar are the card's state; the rest is
 * derived from them and the data at render.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { merge, type Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { WireDualProfitLine } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ArbitrageProfitChart, type ProfitPoint } from '@/ui/charts/ArbitrageProfitChart';
import { useBarDays } from '@/ui/charts/useBarDays';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Card } from '@/ui/layout/Card';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { TitleSelector } from '@/ui/selectors/TitleSelector';
import { Text } from '@/ui/text/Text';
import type {} from '../routes';
import { dualOverviewIds } from '../testIds';

/**
 * The constant and the type share a name on purpose of use: the first gives the values, the second
 * the union 7 | 30 | 90 | 180, so no other number of days can be asked for.
 */
const SupportProfitDay = { day7: 7, day30: 30, day90: 90, day180: 180 } as const;
type SupportProfitDay = (typeof SupportProfitDay)[keyof typeof SupportProfitDay];

/**
 * Keeps the order in which the object lists its keys, which is the order of the pills: 7, 30, 90,
 * 180.
 */
const PERIODS = Object.values(SupportProfitDay);
/**
 * Given to both `Loaded` and the chart, so that the same height is meant for the loading state and
 * the drawn bars.
 */
const HEIGHT = 144;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    coin: {
      minHeight: 40,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderRadius: 20,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    sum: { flex: 1, alignItems: 'flex-end' },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
  });

/**
 * Profits of the last `days`. Each period is read by itself, so that the figures of one period never show under the
 * name of another.
 */
const useStructuredHistoryProfit = (days: SupportProfitDay, pulls: Observable<void>): LiveData<WireDualProfitLine> =>
  useOwnLive(['profit line', days], (reloads) =>
    followByReading({
      name: 'profit_line',
      // `days` is fixed in this closure, which is why it must also be part of the key above: a new
      // period then gets a reading of its own.
      read: () => DCMV2.queryProfitLine(days),
      reloads: merge(reloads, pulls),
    }),
  );

/**
 * `coins` sets the first choice and fills the page for choosing; `pulls` is merged with the card's
 * own reloads, so either of them causes a new reading.
 */
interface Props {
  /** Coins to choose from; never empty. */
  coins: readonly string[];
  /** Emits when the user pulls the page down. */
  pulls: Observable<void>;
}

/** Profit of a coin over a period, in total and day by day. */
export function StructuredProfitCurveCard({ coins, pulls }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const daysOf = useBarDays();
  const colorOf = useGainColor();
  const [days, setDays] = useState<SupportProfitDay>(SupportProfitDay.day7);
  // `coins[0]` counts only at the first render. If a later reading of the wallet changes the order
  // or the list, the user's choice stays as it is.
  const [chosen, choose] = useState(coins[0] ?? '');
  const [touched, setTouched] = useState<ProfitPoint>();
  const line = useStructuredHistoryProfit(days, pulls);
  // A day without an amount counts as '0'. `amount` stays a string for the exact sum, while `pnl`
  // is the plain number for the chart. A coin missing from the answer gives no points.
  const points = useMemo(
    () =>
      (line.data?.[chosen] ?? []).map(({ timestamp, amount = '0' }) => ({ timestamp, amount, pnl: Number(amount) })),
    [line.data, chosen],
  );
  // The points may have been read again since the touch, so the touched one is looked up by its time.
  const selected = touched && points.find(({ timestamp }) => timestamp === touched.timestamp);
  // Stays undefined until the data is there, so that loading isn't shown as a profit of zero. The
  // strings are added as decimals, which avoids the errors of binary fractions: 0.1 + 0.2 gives
  // 0.3.
  const sum = line.data && SafeDecimal.sum(points.map(({ amount }) => amount));
  // The touched day takes precedence over the total. With days of 0.1 and 0.2, the figure is the
  // sum 0.3 at first, and 0.2 once the second bar is touched. If the touched time is no longer
  // among the points, the total comes back.
  const gain = amountText(selected?.amount ?? sum, chosen, { sign: true });
  // Must follow the same condition as the figure, or a day's profit would stand under the name of
  // the period.
  const title = selected ? daysOf(selected) : $st('dual_profit_of_days', { days });
  return (
    <Card>
      <View style={styles.head}>
        <TouchableOpacity
          testID={dualOverviewIds.coin}
          accessibilityLabel={$st('structured_overview_choose_coin')}
          style={styles.coin}
          onPress={() =>
            navigate(MainRouterName.StructuredOverviewChooseCoin, {
              coinList: coins,
              selectItem: chosen,
              onChoose: choose,
            })
          }
        >
          <IconCoinMarket target={chosen} size={20} />
          <Text style={styles.name}>{chosen}</Text>
          <Icon name="chevronDown" size={14} />
        </TouchableOpacity>
        <View style={styles.sum}>
          <Text style={styles.title}>{title}</Text>
          <Text testID={dualOverviewIds.profit} style={[styles.value, { color: colorOf(gain) }]}>
            {gain}
          </Text>
        </View>
      </View>
      <Loaded of={line} height={HEIGHT}>
        {() => (
          <ArbitrageProfitChart
            listData={points}
            selected={selected}
            changeSelectedBarItem={setTouched}
            widthXTime={days * DAY_IN_SECONDS}
            chartHeight={HEIGHT}
            coin={chosen}
            accessibilityLabel={$st('dual_profit_of_days', { days })}
          />
        )}
      </Loaded>
      <TitleSelector
        isPills
        items={PERIODS.map((count) => ({ key: count, name: $st('dual_day_count', { count }) }))}
        currentKey={days}
        onCurrentKeyChanged={(next) => {
          // The touched day may exist in the next period too: a day of the last 7 is also among
          // the last 30. Without clearing it, the new period would open with that day's profit
          // instead of its total.
          setTouched(undefined);
          setDays(next);
        }}
      />
    </Card>
  );
}
