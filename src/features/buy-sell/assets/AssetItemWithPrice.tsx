import { memo, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { catchError, EMPTY, map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { DAY } from '@/lib/common/durations';
import { dollarPrice, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { QuotationService } from '@/lib/quotation/QuotationService';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { LineChart } from '@/ui/charts/LineChart';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { buyIds } from '../buy/testIds';
import type { NamedCoin } from './coinNames';

export const AssetItemWithPriceHeight = 60;

const FIGURES_WIDTH = 104;
/** Width of a bold figure, as a part of its height. */
const FIGURE_SHAPE = 0.6;
const FONT_SIZE = 15;
const LINE_WIDTH = 60;
/** Points that the rest of the row needs, so that what a coin earns by staking isn't cut off. */
const WIDTH_BESIDE_LINE = 326;
/** Least width of the line, in points. On smaller phones, the names take its place. */
const LEAST_LINE_WIDTH = 34;

export const createAssetStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      height: AssetItemWithPriceHeight,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: theme.divider,
    },
    names: { flex: 1 },
    figures: { width: FIGURES_WIDTH, alignItems: 'flex-end' },
    main: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    staking: { color: theme.primary },
    line: { height: 32 },
  });

/** Prices of a coin in the last 24 hours, hour by hour; undefined until they are known. */
function usePriceLine({ base, quote }: SymbolRecord, isVisible: boolean) {
  const line = useMemo(() => {
    if (!isVisible) return undefined;
    const end = now();
    return QuotationService.getKlineData({ base, quote, interval: '1h', start: end - DAY, end }).pipe(
      map(({ data }) => data.map(({ time, close }) => ({ x: time, y: close }))),
      catchError(() => EMPTY),
    );
  }, [base, quote, isVisible]);
  return useLatest(line, base);
}

/** Icon and names of a coin, with what it earns a year when it is staked, if that is known. */
export function CoinNames({ coin, name, fullName, staking }: NamedCoin & { staking?: string }) {
  const styles = useStyle(createAssetStyles);
  const $st = useStr();
  return (
    <>
      <IconCoinMarket target={coin} size={28} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={styles.main}>
          {name}
          {staking !== undefined && <Text style={styles.small}>{`  ${fullName}`}</Text>}
        </Text>
        <Text numberOfLines={1} style={[styles.small, staking !== undefined && styles.staking]}>
          {staking === undefined
            ? fullName
            : $st('buy_staking_rate', { rate: percentText(SafeDecimal.mul(staking, 100)) })}
        </Text>
      </View>
    </>
  );
}

interface Props {
  symbol: SymbolRecord;
  named: NamedCoin;
  staking?: string;
  /** Only rows that somebody can see ask for their prices. */
  isVisible: boolean;
  /** False while the only known prices can be days old. */
  hasPrice: boolean;
  onPress: (coin: string) => void;
}

function Price({ symbol, isVisible, hasPrice }: Pick<Props, 'symbol' | 'isVisible' | 'hasPrice'>) {
  const styles = useStyle(createAssetStyles);
  const theme = useTheme();
  const latest = useTickerWithFocus(symbol.base, symbol.quote, false, isVisible);
  const ticker = hasPrice ? latest : undefined;
  const room = useWindowDimensions().width - WIDTH_BESIDE_LINE;
  const points = usePriceLine(symbol, isVisible && room >= LEAST_LINE_WIDTH);
  const color = priceColor(ticker, theme);
  const price = dollarPrice(ticker?.latest, symbol);
  // A price with many digits is written smaller, so that the small charts of all rows stand exactly below each other.
  const fontSize = getFitFontSize(FIGURES_WIDTH / FIGURE_SHAPE, price.length, FONT_SIZE);
  const change = SafeDecimal.known(ticker?.changePercent)?.mul(100);
  return (
    <>
      {points && points.length > 1 && (
        <LineChart points={points} color={color} style={[styles.line, { width: Math.min(LINE_WIDTH, room) }]} />
      )}
      <View style={styles.figures}>
        <Text numberOfLines={1} style={[styles.main, { fontSize }]}>
          {price}
        </Text>
        <Text style={[styles.small, { color }]}>{percentText(change, { sign: true })}</Text>
      </View>
    </>
  );
}

/** Row for a coin that can be bought, with its current price and the line of its last day. */
export const AssetItemWithPrice = memo(function AssetItemWithPrice({
  symbol,
  isVisible,
  hasPrice,
  onPress,
  named,
  staking,
}: Props) {
  const styles = useStyle(createAssetStyles);
  return (
    <TouchableOpacity testID={buyIds.option(symbol.base)} style={styles.row} onPress={() => onPress(symbol.base)}>
      <CoinNames {...named} staking={staking} />
      <Price {...{ symbol, isVisible, hasPrice }} />
    </TouchableOpacity>
  );
});
