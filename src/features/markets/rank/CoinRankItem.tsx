/*
 * Draws a ranked coin with its market value, share of the total, price and change. It joins two
 * sources: the `CoinCap` record, and the live ticker of a market of that coin, which is preferred
 * where it fits. Amounts are in US dollars until they are multiplied by the exchange rate for
 * display, while the share is worked out from the dollars directly. A press opens the market that
 * was found, or shows a message if there is none.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PercentBar } from '@/ui/charts/PercentBar';
import { CoinIcon } from '@/ui/coins/IconCoinMarket';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { useSteadyPlaces } from '@/ui/numbers/useSteadyPlaces';
import { toast } from '@/ui/overlays/toast';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { ChangeText } from '@/ui/text/PriceText';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { openMarket } from '../openMarket';
import { marketIds } from '../testIds';
import type { CoinCap } from './coinCap';
import { marketOfCoin } from './coinMarkets';

/**
 * `CoinRankPage` passes this to its list as the row height, so both have to stay equal.
 */
export const COIN_ROW_HEIGHT = 65;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: COIN_ROW_HEIGHT, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
    line: { position: 'absolute', left: 16, right: 16, bottom: 0 },
    coin: { flex: 1, marginLeft: 10 },
    code: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: theme.accent },
    small: { marginTop: 4, fontSize: 11, lineHeight: 15, color: theme.accentSub },
    value: { width: 96, alignItems: 'flex-end', ...ownSize },
    figure: { marginBottom: 4, lineHeight: 18, color: theme.accent },
    price: { width: 96, alignItems: 'flex-end', ...ownSize },
    priceText: { lineHeight: 18, fontWeight: '700' },
    change: { marginTop: 4, fontSize: 12, lineHeight: 15, fontWeight: '500' },
  });

/** Room for a price, which has many digits in some currencies. */
const FITTING = { textWidth: 155, maxFontSize: 14 };

interface Props {
  coin: CoinCap;
  /** Market value of all coins together, in US dollars. */
  total: number | undefined;
  /**
   * While this is undefined no market can be found: the row shows the figures of `coin` alone, and
   * a press ends in the message.
   */
  markets: SymbolData | undefined;
  isVisible: boolean;
}

/**
 * 7 becomes `007`. Padding doesn't shorten, so 1234 stays `1234`.
 */
const rankText = (rank: number): string => String(rank).padStart(3, '0');

/**
 * A value of 500 in a total of 2000 gives `25.00%`. The caller has to rule out a total of 0 and a
 * value that isn't finite. The cast is needed because `toFixed` is typed as a string, not as a
 * number.
 */
const shareText = (value: SafeDecimal, total: number): `${number}%` =>
  `${value.div(total).mul(100).toFixed(2)}%` as `${number}%`;

/** Row of a coin in the ranking. A press opens its market. */
export const CoinRankItem = memo(function CoinRankItem({ coin, total, markets, isVisible }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { exchangeRate, currency } = useExchangeRate();
  const placesOf = useSteadyPlaces(`${coin.symbol} ${currency}`);
  // This may be a market that has the coin only as its quote. It is good enough to open, but not
  // to take a price from.
  const market = markets && marketOfCoin(coin.symbol, markets);
  // If the coin is traded only as the quote of a market, that market's price isn't the price of the coin.
  const priced = market?.base === coin.symbol ? market : undefined;
  // The hook runs even without a fitting market, with undefined names, because hooks can't be
  // called conditionally. Its change is used only if the quote contains `USD`, as USDT does;
  // otherwise the row falls back to `coin.change_percent`.
  const ticker = useTickerWithFocus(priced?.base, priced?.quote, false, isVisible);
  // The row shows a price in dollars, so a change against another coin doesn't fit it.
  const change = (priced?.quote.includes('USD') && ticker?.changePercent) || coin.change_percent;
  // A missing supply or price becomes NaN and makes the product NaN, so the `isFinite` check below
  // shows the unknown figure instead of a share. Using 0 would pass that check and look like a
  // real value.
  const value = new SafeDecimal(coin.circulate ?? Number.NaN).mul(coin.price ?? Number.NaN);
  // `||` also passes over 0, so a ticker whose `fiat` is 0 gives way to the coin's own price. With
  // a price of 2.5 and a rate of 7 the row then shows 17.5.
  const fiat = (ticker?.fiat || coin.price || 0) * exchangeRate;
  const open = () => (market ? openMarket(market) : toast($st('market_page_coin_jump_failed')));
  // The share needs a total other than 0, which the `total &&` check ensures before `shareText`
  // divides by it.
  return (
    <TouchableOpacity testID={marketIds.coin(coin.symbol)} style={styles.row} onPress={open}>
      <CoinIcon target={coin.symbol} size={20} />
      <View style={styles.coin}>
        <Text numberOfLines={1} style={styles.code}>
          {coin.symbol}
        </Text>
        <Text numberOfLines={1} style={styles.small}>
          {coin.name ? `${rankText(coin.rank)}  ${coin.name}` : rankText(coin.rank)}
        </Text>
      </View>
      <View style={styles.value}>
        <AutoFitText {...FITTING} style={styles.figure}>
          {NumberUtils.toShortString(value.mul(exchangeRate), true)}
        </AutoFitText>
        {total && value.isFinite() ? (
          <PercentBar width={40} percent={shareText(value, total)} direction="right" showText />
        ) : (
          <Text style={styles.small}>{UNKNOWN_FIGURE}</Text>
        )}
      </View>
      <View style={styles.price}>
        <AutoFitText {...FITTING} style={[styles.priceText, { color: priceColor({ changePercent: change }, theme) }]}>
          {priceText(fiat, { precision: placesOf(fiat) })}
        </AutoFitText>
        <ChangeText percent={SafeDecimal.known(change)?.mul(100)} style={styles.change} />
      </View>
      <HairLineDivider style={styles.line} />
    </TouchableOpacity>
  );
});
