/*
 * Puts together the page of one market, with the symbol as the value that ties its parts together.
 * The symbol comes from the route, and choosing another one writes it back to the route, which
 * renders the page again with the new market. Interval and chart settings come from the store, so
 * the settings sheet and other pages can change them without a callback here. The header stays in
 * place while price, chart and details scroll below it.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { ChartStyleEnum } from '@/core/settings/chartVocabulary';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { LeverageInfoView, MergeNotice } from '@/features/leveraged-tokens';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { SpotCoinInfoView } from '../coin/SpotCoinInfoView';
import { usePlacedOrders } from '../hooks/usePlacedOrders';
import { TradePairDetailBottomView } from '../panel/TradePairDetailBottomView';
import { ChartIntervalIndicatorPanel } from '../parts/ChartIntervalIndicatorPanel';
import { CoinMarketHeader } from '../parts/CoinMarketHeader';
import { CoinPriceDataView } from '../parts/CoinPriceDataView';
import { IntervalRow } from '../parts/IntervalRow';
import { MarketActions } from '../parts/MarketActions';
import TradingViewComponent from '../parts/TradingViewComponent';
import { chartIds } from '../testIds';

/**
 * The icons take their height from the interval row, so the whole height of the row can be
 * pressed.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    icon: { width: 34, height: '100%', alignItems: 'center', justifyContent: 'center' },
    gap: { height: 8, backgroundColor: theme.bgSub },
  });

/** Height of the chart. It leaves room for the beginning of the order book below. */
const chartHeight = (windowHeight: number): number => Math.min(Math.max(0.52 * windowHeight, 320), 520);

/** Page of a market: its price, its chart, its order book and its latest trades. */
export default function CoinMarketPage() {
  const styles = useStyle(createStyles);
  const { top } = useSafeAreaInsets();
  // Chart and sheets are sized from the window. At a height of 800 the chart gets 0.52 * 800 =
  // 416, the info sheet 640 and the settings sheet 560. At 600 the chart's 312 is raised to 320,
  // and at 1200 its 624 is cut to 520.
  const { height } = useWindowDimensions();
  const navigation = useNavigation();
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // Read on every render, even if the route has a symbol, because a hook can't be called
  // conditionally.
  const selected = useSelectExchangeSymbol();
  // The defaults apply only to params that are undefined. `setParams` merges, so
  // `enableIndexPrice` survives when the user changes the symbol.
  const { symbol = selected, enableIndexPrice = false } = useRouteParams<'CoinMarket'>();
  // The flag goes into the hook for the same reason: the call itself has to happen on every
  // render.
  const index = useDualIndexPriceWithEnable(symbol.base, enableIndexPrice);
  // Undefined means that the route didn't ask for the index price. If it did, the value is defined
  // even before an index has arrived, so the views below can tell the two cases apart.
  const indexPrice = enableIndexPrice ? (index?.index ?? '') : undefined;
  // The full-screen page reads and changes this same value, so both charts show the same interval.
  const interval = useAppSelector((state) => state.klineInterval);
  const setting = useAppSelector((state) => state.indicatorSetting);
  // Tied to the symbol shown, not to the selected one, so the lines on the chart belong to its
  // market.
  const orders = usePlacedOrders(symbol, setting.showOrderInfo);
  // The chart needs an explicit height, since it has none of its own and a scroll view gives its
  // children no height to fill. The button for the full screen is left out for the line style, and
  // the actions at the bottom appear only for spot symbols.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <CoinMarketHeader
        symbol={symbol}
        onChangeSymbol={(next: SymbolRecord) => navigation.setParams({ symbol: next } as never)}
        onPressInfo={() =>
          sheet.present(
            StackBottomSheetType.custom,
            symbol.isLeverage ? (
              <LeverageInfoView symbol={symbol} onClose={sheet.dismissAll} />
            ) : (
              <SpotCoinInfoView symbol={symbol} indexPrice={indexPrice} onClose={sheet.dismissAll} />
            ),
            [0.8 * height],
          )
        }
      />
      {symbol.isLeverage && <MergeNotice symbol={symbol} />}
      <ScrollView>
        <CoinPriceDataView symbol={symbol} indexPrice={indexPrice} />
        <IntervalRow>
          <TouchableOpacity
            testID={chartIds.settings}
            accessibilityLabel={$st('chart_settings')}
            style={styles.icon}
            onPress={() => sheet.present(StackBottomSheetType.custom, <ChartIntervalIndicatorPanel />, [0.7 * height])}
          >
            <Icon name="sliders" size={18} color={theme.accentSub} />
          </TouchableOpacity>
          {setting.chartStyle !== ChartStyleEnum.line && (
            <TouchableOpacity
              testID={chartIds.fullScreen}
              accessibilityLabel={$st('chart_full_screen')}
              style={styles.icon}
              onPress={() => navigate('FullTradingViewPage', { symbol })}
            >
              <Icon name="expand" size={16} color={theme.accentSub} />
            </TouchableOpacity>
          )}
        </IntervalRow>
        <TradingViewComponent
          symbol={symbol}
          klineInterval={interval}
          indicatorSetting={setting}
          limitLines={orders}
          style={{ height: chartHeight(height) }}
        />
        <View style={styles.gap} />
        <TradePairDetailBottomView symbol={symbol} />
      </ScrollView>
      {symbol.isSpot && <MarketActions symbol={symbol} />}
    </View>
  );
}
