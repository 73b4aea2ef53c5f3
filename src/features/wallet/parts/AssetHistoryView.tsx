/*
 * Draws the history of the user's total as a line chart, with the change over the period above it
 * and tabs for the period below. The chosen period lives in the balance settings and not in this
 * component: a tab writes it there, the hook returns the new value, and that value selects the
 * points to load. The touched point is local state of the chart. Whether amounts may be seen is
 * handed down as isShown, and the change, the marker and the spoken text all follow it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type AssetPoint, assetChange, type HistoryKind, useAssetHistory } from '@/core/balances/assetHistory';
import { chooseHistoryPeriod, useHistoryPeriod } from '@/core/balances/balanceSettings';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ChartMarker, factsText } from '@/ui/charts/ChartMarker';
import { LineChart } from '@/ui/charts/LineChart';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { convertedAmount } from '@/ui/numbers/convertedAmount';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { walletIds } from '../testIds';

const { day, week, month, half_year, year } = AssetBalancePeriod;
/**
 * Order of the tabs from left to right. Each value is also the React key, a part of the test id
 * and the number put into the tab's text, so the values must differ from one another.
 */
const PERIODS = [day, week, month, half_year, year];
/**
 * Shared by the chart area's minimum height and the pending view, so that the tabs below don't
 * jump up while points load.
 */
const HEIGHT = 162;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 14 },
    content: { minHeight: HEIGHT },
    label: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    change: { marginTop: 2, marginBottom: 6, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    marker: { marginTop: 4 },
    tabs: { marginTop: 8, flexDirection: 'row', gap: 5 },
    // The names of the longer periods need more room than those of the short ones.
    tab: {
      flexGrow: 1,
      height: 32,
      borderRadius: 16,
      borderWidth: 1,
      alignItems: 'center',
      justifyContent: 'center',
      borderColor: theme.secondarySub,
    },
    current: { borderColor: theme.accent, backgroundColor: theme.accent },
    tabText: { fontSize: 12, color: theme.accentSub, ...ownSize },
    currentText: { fontWeight: '600', color: theme.c_FFFFFF_26282C },
  });

/**
 * While the settings are still loading, chosen is undefined and no tab is marked. The tabs can be
 * pressed even then.
 */
function PeriodTabs({ chosen }: { chosen: AssetBalancePeriod | undefined }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.tabs} role="tablist">
      {PERIODS.map((days) => (
        <TouchableOpacity
          key={days}
          role="tab"
          aria-selected={days === chosen}
          testID={walletIds.period(days)}
          style={[styles.tab, days === chosen && styles.current]}
          onPress={() => chooseHistoryPeriod(days)}
        >
          <Text style={[styles.tabText, days === chosen && styles.currentText]}>
            {$st('asset_history_days', { days })}
          </Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}

interface ChartProps {
  points: readonly AssetPoint[];
  days: AssetBalancePeriod;
  /**
   * False while the user hides amounts. The chart keeps its shape, but figures are replaced.
   */
  isShown: boolean;
}

function HistoryChart({ points, days, isShown }: ChartProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const rate = useExchangeRate();
  const dates = useDateFormatter();
  // Holds the point as it was when touched, so its figures may be outdated. The selected point is
  // therefore looked up again in the current points by its x. If a new period has no point with
  // that x, the lookup finds nothing and the marker is cleared.
  const [touched, touch] = useState<AssetPoint>();
  // The last point is the present, and moves on while the user touches it.
  const selected = touched?.isLast ? points.at(-1) : points.find(({ x }) => x === touched?.x);
  // Both figures span the whole period and don't depend on the touched point.
  const { usd, percent } = assetChange(points);
  // The amount is converted with the exchange rate, whereas the percentage is the same in any
  // currency.
  const change = `${convertedAmount(usd, rate, { sign: true })} (${percentText(percent, { sign: true })})`;
  // Money that came to an empty wallet was paid in: it is no gain.
  const color = useGainColor()(percent ? change : UNKNOWN_FIGURE);
  // Used twice, for the marker and for the text that the chart tells, so that both give the same
  // facts. The balance is flagged as an amount, which lets the marker and factsText hide it and
  // still show the time.
  const factsOf = (point: AssetPoint) => [
    { label: $st('chart_marker_time'), value: dates.month_minute(point.x) },
    { label: $st('chart_marker_balance'), value: convertedAmount(point.usd, rate), isAmount: true },
  ];
  // The inner text names the period and is put into the outer one. The result is both the visible
  // label and the chart's accessibility label.
  const title = $st('asset_history_diff_tips', { days: $st('asset_history_days', { days }) });
  return (
    <>
      <Text style={styles.label}>{title}</Text>
      <Text style={[styles.change, { color: isShown ? color : theme.accentSub }]} testID={walletIds.change}>
        {isShown ? change : HIDDEN_AMOUNT}
      </Text>
      <LineChart
        points={points}
        color={color}
        selected={selected}
        onSelect={touch}
        tell={(point) => factsText(factsOf(point), !isShown)}
        accessibilityLabel={title}
      />
      <View testID={walletIds.marker} style={styles.marker}>
        <ChartMarker
          facts={selected && factsOf(selected)}
          color={color}
          hidesAmounts={!isShown}
          onPress={() => touch(undefined)}
        />
      </View>
    </>
  );
}

/** Chart of the user's total over some days, with the figures of the point that the user touches. */
export function AssetHistoryView({ isShown, kind }: { isShown: boolean; kind?: HistoryKind }) {
  const styles = useStyle(createStyles);
  const days = useHistoryPeriod();
  // Gets the page's focus as well as the period. The result can be undefined, in which case the
  // pending view takes the chart's place and the tabs stay usable.
  const points = useAssetHistory(days, usePageFocused(), kind);
  return (
    <View style={styles.box}>
      <View style={styles.content}>
        {points && days ? (
          <HistoryChart points={points} days={days} isShown={isShown} />
        ) : (
          <BalancesPending height={HEIGHT} />
        )}
      </View>
      <PeriodTabs chosen={days} />
    </View>
  );
}
