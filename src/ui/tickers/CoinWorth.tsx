import { StyleSheet } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { coinAmountsToUsdt } from '@/lib/earn/dollarSums';
import { convertedAmount } from '../numbers/convertedAmount';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ worth: { fontSize: 12, lineHeight: 17, color: theme.accentSub } });

/** A figure that ticks can't be read. */
const PRICE_EVERY = 5000;

interface Props {
  coin: string;
  /** Decimal text. */
  amount: string;
  /** On which market the coin has its price. */
  quote: 'USD' | 'USDT';
}

/** What an amount of a coin is worth now, in the money that people reckon in. */
export function CoinWorth({ coin, amount, quote }: Props) {
  const styles = useStyle(createStyles);
  const rate = useExchangeRate();
  const price = useTickerWithExchangeInterval(coin, quote, PRICE_EVERY)?.latest;
  const dollars = coinAmountsToUsdt([{ coin, amounts: amount }], () => price);
  return <Text style={styles.worth}>{`≈ ${convertedAmount(dollars, rate)}`}</Text>;
}
