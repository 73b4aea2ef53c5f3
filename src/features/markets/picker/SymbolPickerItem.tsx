/*
 * Draws a market in the picker as two touch areas side by side: the main part chooses the market,
 * the star belongs to its favourites. It reads no prices itself but formats the ticker that
 * `ItemList` passes in, and it shares its measures with that list so that titles and columns line
 * up.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { TickerPairText, ZeroFeeTag } from '@/ui/tickers/TickerPairText';
import { FavouriteStar } from '../parts/FavouriteStar';
import { pickerIds } from '../testIds';

/**
 * `ItemList` gives this to its `RowList` too, so the row and the layout keep the same height.
 */
export const PICKER_ROW_HEIGHT = 45;
/** `CHANGE_WIDTH` and `STAR_WIDTH`: widths of columns, which the titles of the columns need, too. */
export const CHANGE_WIDTH = 92;
/**
 * The header of `ItemList` uses this as its right padding, which makes its last title end where
 * the star begins.
 */
export const STAR_WIDTH = 44;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: PICKER_ROW_HEIGHT, flexDirection: 'row', alignItems: 'center' },
    main: { flex: 1, height: '100%', paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
    name: { flex: 1, marginRight: 8, flexDirection: 'row', alignItems: 'center' },
    figure: { fontSize: 13, fontWeight: '500', color: theme.accentSub },
    change: { width: CHANGE_WIDTH, textAlign: 'right' },
    line: { position: 'absolute', left: 16, right: 0, bottom: 0 },
  });

interface Props {
  item: SymbolRecord;
  /**
   * Undefined if the map has no ticker for this market.
   */
  ticker: TickerRecord | undefined;
  zeroFeePairs: ReadonlySet<string>;
  onPress: (symbol: SymbolRecord) => void;
}

/** Row of a market to choose, with its price at the time when the list opened. */
export const SymbolPickerItem = memo(function SymbolPickerItem({ item, ticker, zeroFeePairs, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { symbol, baseDisplay, quote } = item;
  // The change is a fraction: 0.0123 times 100 is shown as 1.23 percent with its sign. If `known`
  // yields nothing, the multiplication is skipped.
  const change = percentText(SafeDecimal.known(ticker?.changePercent)?.mul(100), { sign: true });
  // One colour serves both the price and the change.
  const color = { color: priceColor(ticker, theme) };
  // The star lies outside the touchable part, so pressing it doesn't choose the market. Its key
  // mounts it anew when the row gets another symbol, so no state carries over.
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={pickerIds.row(symbol)} style={styles.main} onPress={() => onPress(item)}>
        <View style={styles.name}>
          <TickerPairText base={baseDisplay} quote={quote} />
          {zeroFeePairs.has(`${baseDisplay}/${quote}`) && <ZeroFeeTag />}
        </View>
        <Text style={[styles.figure, color]}>{priceText(ticker?.latest, item)}</Text>
        <Text style={[styles.figure, styles.change, color]}>{change}</Text>
      </TouchableOpacity>
      <FavouriteStar key={symbol} symbol={item} />
      <HairLineDivider style={styles.line} />
    </View>
  );
});
