import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { usePlacedOrders } from '../hooks/usePlacedOrders';
import { TradePairDetailBottomView } from '../panel/TradePairDetailBottomView';
import { CoinMarketHeader } from '../parts/CoinMarketHeader';
import { CoinPriceDataView } from '../parts/CoinPriceDataView';
import { IntervalRow } from '../parts/IntervalRow';
import { MarketActions } from '../parts/MarketActions';
import { TradingViewComponent } from '../parts/TradingViewComponent';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    gap: { height: 8, backgroundColor: theme.bgSub },
  });

/** So much of the window that the order book begins below it. */
const chartHeight = (windowHeight: number): number => Math.min(Math.max(0.52 * windowHeight, 320), 520);

/** A market's own page: its price, its chart, and what happens on it. */
export default function CoinMarketPage() {
  const styles = useStyle(createStyles);
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const navigation = useNavigation();
  const selected = useSelectExchangeSymbol();
  const { symbol = selected } = useRouteParams<'CoinMarket'>();
  const interval = useAppSelector((state) => state.klineInterval);
  const setting = useAppSelector((state) => state.indicatorSetting);
  const orders = usePlacedOrders(symbol, setting.showOrderInfo);
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <CoinMarketHeader
        symbol={symbol}
        onChangeSymbol={(next: SymbolRecord) => navigation.setParams({ symbol: next } as never)}
        onPressInfo={() => {}}
      />
      <ScrollView>
        <CoinPriceDataView symbol={symbol} />
        <IntervalRow>{null}</IntervalRow>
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
