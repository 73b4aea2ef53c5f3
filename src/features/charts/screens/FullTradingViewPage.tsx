/*
 * Shows one market's chart in landscape, below a single line of figures and a row of intervals.
 * Where the platform can turn the screen, it does so from mount to unmount; otherwise the page
 * itself is rotated by a style while the window is upright. The header follows the ticker, and the
 * tabs write the interval to the store, from which the page reads it for the chart. The tabs and
 * the chart therefore need no callbacks between them.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useTicker } from '@/core/market/tickerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { ChartStyleEnum, Interval } from '@/core/settings/chartVocabulary';
import { changeKlineInterval } from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { canTurnScreen, turnScreen, turnScreenBack } from '@/platform/orientation';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { headerIds } from '@/ui/headers/testIds';
import { Icon } from '@/ui/icons/Icon';
import { noOutline } from '@/ui/layout/noOutline';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';
import { priceColor } from '@/ui/tickers/priceColor';
import { usePlacedOrders } from '../hooks/usePlacedOrders';
import { usePriceView } from '../hooks/usePriceView';
import { defaultIntervals, RangeTabs } from '../parts/IntervalRow';
import { IntervalTabItem } from '../parts/IntervalTabItem';
import TradingViewComponent from '../parts/TradingViewComponent';
import { priceFigures } from '../priceFigures';
import { chartIds } from '../testIds';

/**
 * The negative margin of the pair makes up for the row's gap: the text starts at 44 + 16 - 20 =
 * 40, just inside the box of the back button. `day` takes the width that is left and pushes its
 * figures to the right edge, while `changes` may shrink on a narrow screen.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    window: { flex: 1, overflow: 'hidden', backgroundColor: theme.bg },
    page: { flex: 1 },
    header: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 16, paddingRight: 16 },
    back: { width: 44, height: '100%', paddingLeft: 12, justifyContent: 'center' },
    pair: { marginLeft: -20, fontSize: 17, fontWeight: '700', color: theme.accent, ...noOutline },
    price: { fontSize: 19, fontWeight: '700' },
    changes: { flexShrink: 1 },
    change: { fontSize: 10, lineHeight: 14 },
    day: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 18 },
    title: { fontSize: 10, lineHeight: 14, color: theme.accentSub },
    value: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: theme.accent },
    tabs: { height: 32, flexDirection: 'row' },
    chart: { flex: 1 },
  });

function Header({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  // Looked up by `base`, whereas the heading shows `baseDisplay`, as the two can differ.
  const ticker = useTicker(symbol.base, symbol.quote);
  // Also works before a ticker has arrived: the texts are then placeholders. The change is derived
  // from the fraction: a latest price of 125 with 0.25 gives 125 / 1.25 = 100 for the day before,
  // so +25. `other` is undefined if the market's quote is the display currency, and its line is
  // then left out.
  const { price, other, change, percent, high, low, volume } = priceFigures(ticker, symbol, usePriceView());
  const color = priceColor(ticker, theme);
  // The titles serve as React keys below, so they have to differ from each other in every
  // language.
  const day = [
    [$st('quotestchart_24hight'), high],
    [$st('quotestchart_24low'), low],
    [$st('quotestchart_24vol'), volume],
  ];
  return (
    <View style={styles.header}>
      <TouchableOpacity
        testID={headerIds.back}
        accessibilityLabel={$st('go_back')}
        style={styles.back}
        onPress={goBack}
      >
        <Icon name="chevronLeft" size={24} color={theme.accent} />
      </TouchableOpacity>
      <Text ref={useReadFirst()} role="heading" style={styles.pair}>
        {symbol.baseDisplay}/{symbol.quote}
      </Text>
      <Text testID={chartIds.price} style={[styles.price, { color }]}>
        {price}
      </Text>
      <View style={styles.changes}>
        {other && <Text style={[styles.change, { color }]}>= {other}</Text>}
        <Text numberOfLines={1} style={[styles.change, { color }]}>
          {change} {percent}
        </Text>
      </View>
      <View style={styles.day}>
        {day.map(([title, value]) => (
          <View key={title}>
            <Text style={styles.title}>{title}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The line style has ranges instead of intervals. For the other styles the set drops duplicates
 * and keeps the first position: with defaults A, B, C, D and a chosen B the tabs are time, A, B,
 * C, D, while a chosen E is added at the end. Without the set, two tabs would share a key and both
 * look selected.
 */
function Intervals() {
  const styles = useStyle(createStyles);
  const interval = useAppSelector((state) => state.klineInterval);
  const defaults = useAppSelector((state) => state.defaultAreaSetting);
  const setting = useAppSelector((state) => state.indicatorSetting);
  return (
    <View role="tablist" style={styles.tabs}>
      {setting.chartStyle === ChartStyleEnum.line ? (
        <RangeTabs setting={setting} />
      ) : (
        // The chosen interval always has a tab, even if it isn't a default one.
        [...new Set([Interval.time, ...defaultIntervals(defaults), interval])].map((type) => (
          <IntervalTabItem
            key={type}
            type={type}
            selected={type === interval}
            onPress={() => changeKlineInterval(type)}
          />
        ))
      )}
    </View>
  );
}

/** Style that turns the page in a window that stays upright: the page's width is the window's height. */
function turnedStyle({ width, height }: { width: number; height: number }) {
  // Centres the swapped box on the window, since the rotation is about the box's centre. In a
  // window of 400 by 800 the box is 800 by 400 at left -200 and top 200, so its centre is at 200,
  // 400. Turned by 90 degrees it covers the window exactly.
  const [left, top] = [(width - height) / 2, (height - width) / 2];
  return { position: 'absolute', left, top, width: height, height: width, transform: [{ rotate: '90deg' }] } as const;
}

/** Page with a chart over the whole screen. The screen is turned while the page is open. */
export default function FullTradingViewPage() {
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const room = useWindowDimensions();
  // Applied only if the page isn't rotated by style.
  const { left, right, bottom } = useSafeAreaInsets();
  const selected = useSelectExchangeSymbol();
  // The param wins over the selected pair, which is used only if the route has no symbol.
  const { symbol = selected } = useRouteParams<'FullTradingViewPage'>();
  const interval = useAppSelector((state) => state.klineInterval);
  const setting = useAppSelector((state) => state.indicatorSetting);
  const orders = usePlacedOrders(symbol, setting.showOrderInfo);
  // True only if the platform can't turn the screen and the window is higher than wide. A window
  // of 1200 by 800 is already wide enough and stays as it is. The chart gets the flag too, because
  // it is drawn inside the rotated page.
  const isTurned = !canTurnScreen && room.height > room.width;
  // The empty dependency list makes this run once per mount. `turnScreenBack` is returned, not
  // called, so React runs it when the page unmounts; without it the rest of the app would stay
  // turned.
  useEffect(() => {
    turnScreen();
    return turnScreenBack;
  }, []);
  // A drag from the edge has to move the chart, not to close the page.
  useEffect(() => navigation.setOptions({ gestureEnabled: false }), [navigation]);
  // The chart fills what the header and tabs leave: with a page height of 400 that is 400 - 44 -
  // 32 = 324. The outer view clips whatever reaches beyond the window.
  return (
    <View style={styles.window}>
      <StatusBar hidden />
      <View
        style={[
          styles.page,
          isTurned ? turnedStyle(room) : { paddingLeft: left, paddingRight: right, paddingBottom: bottom },
        ]}
      >
        <Header symbol={symbol} />
        <Intervals />
        <TradingViewComponent
          symbol={symbol}
          klineInterval={interval}
          indicatorSetting={setting}
          limitLines={orders}
          isTurned={isTurned}
          style={styles.chart}
        />
      </View>
    </View>
  );
}
