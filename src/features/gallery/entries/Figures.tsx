import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { fiatPrice, quotePrice } from '@/ui/numbers/priceTexts';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry, GalleryState } from '../entry';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { gap: 4 },
    figure: { fontSize: 18, fontWeight: '500', color: theme.accent },
    call: { fontSize: 12, color: theme.accentSub },
  });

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
const ticker = { latest: 61234.5 } as TickerRecord;

function figure(
  title: string,
  call: string,
  write: (writers: ReturnType<typeof useTranslators>) => string,
): GalleryState {
  return {
    title,
    render: () => {
      const styles = useStyle(createStyles);
      const writers = useTranslators();
      return (
        <View style={styles.row}>
          <Text style={styles.figure}>{write(writers)}</Text>
          <Text style={styles.call}>{call}</Text>
        </View>
      );
    },
  };
}

export const entry: GalleryEntry = {
  name: 'Figures',
  from: 'priceTexts and NumberUtils in @/ui/numbers, NumberCommonUtils in @/lib/common, $num of useTranslators()',
  use: 'Which function writes which figure. For prices that tick see PriceText.',
  states: [
    figure('price of a market', 'quotePrice(price, symbol, locale)', ({ locale }) =>
      quotePrice(ticker.latest, symbol, locale),
    ),
    figure('price in the display currency', 'fiatPrice(dollars, exchangeRate, locale)', ({ locale }) =>
      fiatPrice(0.00001234, 1, locale),
    ),
    figure('balance of a coin', 'NumberCommonUtils.toBalance(amount)', () =>
      NumberCommonUtils.toBalance('0.123456789'),
    ),
    figure('worth in the display currency', "$num(worth, { style: 'currency' })", ({ $num }) =>
      $num('1234.567', { style: 'currency' }),
    ),
    figure('change, from per cent', 'NumberCommonUtils.toPercent(percent)', () => NumberCommonUtils.toPercent('1.239')),
    figure('volume', 'NumberUtils.toShortString(volume, true)', () => NumberUtils.toShortString('1234567', true)),
    figure('amount to order', 'NumberUtils.toAmountBySymbol(amount, symbol)', () =>
      NumberUtils.toAmountBySymbol('0.1234567', symbol),
    ),
    figure('not known yet', 'UNKNOWN_FIGURE: quotePrice and fiatPrice write it by themselves', ({ locale }) =>
      quotePrice(undefined, symbol, locale),
    ),
  ],
};
