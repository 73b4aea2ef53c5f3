/*
 * Shows the price of one coin in another, derived from the two coins' markets against a shared
 * currency. The page first waits for the market list and checks that both coins have such a
 * market, and only then mounts the part that subscribes to tickers and candles. Within that part
 * the tickers give the price, the first price fixes the decimals, and the chart waits for those
 * decimals. Interval and indicator settings come from the store, but are narrowed to what this
 * chart supports.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { ChartStyleEnum, Indicator } from '@/core/settings/chartVocabulary';
import { defaultIndicatorSetting } from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useCombinedFeed } from '../hooks/useChartFeed';
import { chartPlan } from '../intervals';
import { CombinedChartPanel } from '../parts/ChartIntervalIndicatorPanel';
import { IntervalRow } from '../parts/IntervalRow';
import { ChartView } from '../parts/TradingViewComponent';
import { combinedIds } from '../testIds';
import { coinName, pairName } from './coinName';
import { COUNTED_IN, type CombinedTicker, combinedPlaces, combinedTicker } from './combinedPrices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    head: { paddingVertical: 20, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
    price: { fontSize: 32, lineHeight: 40, fontWeight: '700' },
    badge: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 4 },
    percent: { fontSize: 13, fontWeight: '700' },
    icon: { width: 44, height: '100%', alignItems: 'center', justifyContent: 'center' },
    chart: { flex: 1 },
  });

/**
 * Decimals of the price. They are chosen with the first price and then stay, so that the changing figure doesn't jump.
 */
function usePlaces(ticker: CombinedTicker | undefined): number | undefined {
  const [places, setPlaces] = useState<number>();
  // Sets state during rendering, which React allows for a component's own state and answers with
  // an immediate new render. The check for undefined is what stops this from looping, and it also
  // keeps later prices from changing the decimals.
  if (places === undefined && ticker) setPlaces(combinedPlaces(ticker.latest));
  return places;
}

function Price({ ticker, places }: { ticker: CombinedTicker | undefined; places: number | undefined }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { changePercent } = ticker ?? {};
  // An unknown change has the neutral colour, and a change of exactly 0 counts as a rise. The
  // badge appends 33 to this string as its opacity, about 20%, so these theme colours must be
  // written as #RRGGBB.
  const color = changePercent === undefined ? theme.accent : changePercent >= 0 ? theme.increase : theme.decrease;
  // The change is a fraction, so 0.05 is shown as 5% with a sign. An unknown change skips the
  // multiplication and leaves the placeholder to percentText.
  const change = percentText(SafeDecimal.known(changePercent)?.mul(100), { sign: true });
  return (
    <View style={styles.head}>
      <Text testID={combinedIds.price} style={[styles.price, { color }]}>
        {priceText(ticker?.latest, { precision: places ?? 0 })}
      </Text>
      <View style={[styles.badge, { backgroundColor: `${color}33` }]}>
        <Text testID={combinedIds.change} style={[styles.percent, { color }]}>
          {change}
        </Text>
      </View>
    </View>
  );
}

/** Settings for the chart of one coin in another, which has no indicators and no orders. */
const PLAIN = { main: Indicator.none, sub1: Indicator.none, sub2: Indicator.none, showOrderInfo: false };

function Combined({ pair }: { pair: PairName }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // Both hooks run on every render, whatever they return. There is no combined ticker until the
  // prices it needs are there, hence the undefined that Price and usePlaces accept.
  const ticker = combinedTicker(useTicker(pair.base, COUNTED_IN), useTicker(pair.quote, COUNTED_IN));
  const places = usePlaces(ticker);
  const interval = useAppSelector((state) => state.klineInterval);
  const setting = useAppSelector((state) => state.indicatorSetting);
  const chartStyle = setting.combinedChartStyle;
  // The order of the spreads matters: PLAIN switches off what the user has set for other charts,
  // and the later main then restores moving averages for the candle style. Their parameters are
  // the defaults, not the user's own. The memo keeps the object the same between price updates, so
  // the plan isn't rebuilt with each tick.
  const own = useMemo(
    () => ({
      ...setting,
      ...PLAIN,
      main: chartStyle === ChartStyleEnum.candle ? Indicator.ma : Indicator.none,
      maParams: defaultIndicatorSetting.maParams,
      chartStyle,
    }),
    [setting, chartStyle],
  );
  const plan = useMemo(() => chartPlan(interval, own), [interval, own]);
  // The plan decides the candle length, so a line chart may load other candles than the chosen
  // interval suggests.
  const feed = useCombinedFeed(pair, plan.candle);
  return (
    <View style={styles.page}>
      <Price ticker={ticker} places={places} />
      <IntervalRow chartStyle={chartStyle}>
        <TouchableOpacity
          testID={combinedIds.settings}
          accessibilityLabel={$st('chart_settings')}
          style={styles.icon}
          onPress={() => sheet.present(StackBottomSheetType.custom, <CombinedChartPanel />)}
        >
          <Icon name="sliders" size={18} color={theme.accentSub} />
        </TouchableOpacity>
      </IntervalRow>
      {places !== undefined && (
        <ChartView feed={feed} plan={plan} precision={places} indicatorSetting={own} style={styles.chart} />
      )}
    </View>
  );
}

/** Page with the price of one coin in another that it isn't traded against. */
export default function CombinedMarketPage() {
  const $st = useStr();
  const { symbol: pair, from = 'create' } = useRouteParams<'CombinedMarket'>();
  const markets = useExchangeSymbolData()?.symbolMap;
  const { base = '', quote = '' } = pair ?? {};
  // Reports a visit once for each combination of pair and origin, even if the chart can't be
  // shown.
  useEffect(() => {
    ReportUtils.reportCombineKlineDisplay(base, quote, from);
  }, [base, quote, from]);
  // Gives the first coin without a market in the shared currency. It is undefined both when the
  // list hasn't loaded and when both coins are listed, so content checks the list first.
  const missing = markets && [base, quote].find((coin) => !markets.has(`${coin}_${COUNTED_IN}`));
  const content = () => {
    if (!markets) return <MarketsPending />;
    // Compared with undefined because a page opened without a pair has empty names, and the coin
    // found is then an empty string, which a truthiness check would let through.
    if (missing !== undefined)
      return <ListNotice text={$st('combine_kline_not_listed', { coin: coinName(missing) })} />;
    // The key remounts the view for another pair; otherwise the decimals fixed for the previous
    // pair would stay.
    return <Combined key={`${base}/${quote}`} pair={{ base, quote }} />;
  };
  return <TitledPage title={pairName({ base, quote })}>{content()}</TitledPage>;
}
