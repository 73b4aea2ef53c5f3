/*
 * Draws one found market with its coin, pair, price change and favourite star. The price is read
 * in the small Change component instead of the row, so a new price redraws that text alone, while
 * memo spares the row as long as its props stay the same. Visibility is passed down to the ticker
 * hook, which ties the price updates to what the user can see.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { ChangeText } from '@/ui/text/PriceText';
import { TickerPairText, ZeroFeeTag } from '@/ui/tickers/TickerPairText';
import { FavouriteStar } from '../parts/FavouriteStar';
import { searchIds } from '../testIds';

/**
 * Shared by the row's style and the list that places the rows. Both have to use the same value, or
 * rows would overlap or leave gaps.
 */
export const FOUND_ROW_HEIGHT = 52;

const styles = StyleSheet.create({
  row: { height: FOUND_ROW_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  main: { flex: 1, height: '100%', paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, marginLeft: 10, marginRight: 8, flexDirection: 'row', alignItems: 'center' },
  change: { fontSize: 14, fontWeight: '500' },
});

function Change({ symbol, isVisible }: { symbol: SymbolRecord; isVisible: boolean }) {
  const change = useTickerWithFocus(symbol.base, symbol.quote, false, isVisible)?.changePercent;
  // Turns the ticker's fraction into percent, so -0.02 is shown as -2; an unknown change is passed
  // on as undefined.
  return <ChangeText percent={SafeDecimal.known(change)?.mul(100)} style={styles.change} />;
}

interface Props {
  symbol: SymbolRecord;
  /**
   * Entries are written as display name of the base, a slash and the quote, and a key built
   * otherwise finds nothing.
   */
  zeroFeePairs: ReadonlySet<string>;
  /** The row is on the screen. Only then does it follow its price. */
  isVisible: boolean;
  /**
   * Compared by identity in memo, so a function made anew at each render would undo its effect.
   */
  onClick: (symbol: SymbolRecord) => void;
}

/** Row of a market that a search has found. */
export const SymbolElement = memo(function SymbolElement({ symbol, zeroFeePairs, isVisible, onClick }: Props) {
  const { baseDisplay, quote, isLeverage } = symbol;
  // The star lies outside the touch area of the row, so tapping it doesn't choose the market. Its
  // key makes it start afresh when the row is reused for another market.
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={searchIds.found(symbol.symbol)} style={styles.main} onPress={() => onClick(symbol)}>
        <IconCoinMarket target={baseDisplay} isLeverage={isLeverage} size={24} />
        <View style={styles.name}>
          <TickerPairText base={baseDisplay} quote={quote} />
          {zeroFeePairs.has(`${baseDisplay}/${quote}`) && <ZeroFeeTag />}
        </View>
        <Change symbol={symbol} isVisible={isVisible} />
      </TouchableOpacity>
      <FavouriteStar key={symbol.symbol} symbol={symbol} />
    </View>
  );
});
