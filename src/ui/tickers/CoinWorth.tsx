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

/** How often the price is updated (ms): the user can't read a figure that changes all the time. */
const PRICE_EVERY = 5000;

interface Props {
  coin: string;
  /** Amount of the coin, as a decimal text. */
  amount: string;
  /** Quote coin of the market that gives the price. */
  quote: 'USD' | 'USDT';
}

/** The current worth of an amount of a coin, in the display currency. */
export function CoinWorth({ coin, amount, quote }: Props) {
  const styles = useStyle(createStyles);
  const rate = useExchangeRate();
  const price = useTickerWithExchangeInterval(coin, quote, PRICE_EVERY)?.latest;
  const dollars = coinAmountsToUsdt([{ coin, amounts: amount }], () => price);
  return <Text style={styles.worth}>{`≈ ${convertedAmount(dollars, rate)}`}</Text>;
}
