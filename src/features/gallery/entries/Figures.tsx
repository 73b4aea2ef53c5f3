/*
 * Lists sample figures beside the call that writes them, so that a reader can pick a formatter by
 * its result. figure builds a gallery state from a title, the call as text and the finished
 * result. The results are worked out once, while the module loads, and render draws the stored
 * strings. The shown call is never run, so it has to be changed by hand together with the real one
 * beside it.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, GAIN, percentText, priceText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry, GalleryState } from '../entry';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { gap: 4 },
    figure: { fontSize: 18, fontWeight: '500', color: theme.accent },
    call: { fontSize: 12, color: theme.accentSub },
  });

/**
 * The sample market that priceText receives. The display currency state leaves it out, and the
 * last state passes it with an undefined price.
 */
const symbol: SymbolRecord = {
  symbol: 'BTC/USD',
  base: 'BTC',
  quote: 'USD',
  baseDisplay: 'BTC',
  quoteDisplay: 'USD',
  isLeverage: false,
  isSpot: true,
  symbolType: 'spot',
  precision: 2,
  amount: 5,
};
const figure = (title: string, call: string, text: string): GalleryState => ({
  title,
  // useStyle is a hook, so this has to run as part of a component's render, not while the entry is
  // built.
  render: () => {
    const styles = useStyle(createStyles);
    return (
      <View style={styles.row}>
        <Text style={styles.figure}>{text}</Text>
        <Text style={styles.call}>{call}</Text>
      </View>
    );
  },
});

/**
 * Amounts written as strings, such as '1250.123456', reach the formatter digit for digit, without
 * first becoming a floating point number.
 */
export const entry: GalleryEntry = {
  name: 'Figures',
  from: 'figures in @/lib/common, NumberUtils in @/ui/numbers',
  use: 'Which function writes which figure: what isn’t known reads "--". For prices that tick see PriceText.',
  states: [
    figure('price of a market', 'priceText(price, symbol)', priceText(61234.5, symbol)),
    figure('price in the display currency', 'priceText(price)', priceText(0.00001234)),
    figure('amount', "amountText(amount, 'USDT')", amountText('1250.5', 'USDT')),
    figure(
      'what somebody types, sends or receives',
      "amountText(amount, 'USDT', { exact: true })",
      amountText('1250.123456', 'USDT', { exact: true }),
    ),
    figure(
      'what is needed at least',
      '{ rounding: SafeDecimal.ROUND_CEIL }',
      amountText('10.001', 'USDT', { rounding: SafeDecimal.ROUND_CEIL }),
    ),
    figure('profit beside the name of its coin', 'amountText(profit, coin, GAIN)', amountText(7.25, 'USDT', GAIN)),
    figure('change, from per cent', 'percentText(percent, { sign: true })', percentText('1.239', { sign: true })),
    figure('volume', 'NumberUtils.toShortString(volume, true)', NumberUtils.toShortString('1234567', true)),
    figure(
      'for requests and fields',
      'NumberCommonUtils.formatterDecimalToStr(amount, places)',
      NumberCommonUtils.formatterDecimalToStr('0.1234567', 5),
    ),
    figure('not known yet', 'priceText(undefined, symbol)', priceText(undefined, symbol)),
  ],
};
