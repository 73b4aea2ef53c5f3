/*
 * Shows a market's name as a pair, with the fee tag behind it, as a coin without a quote, and in
 * too little space. Name and tag are separate components, so the row style is what puts them side
 * by side.
 */
import { StyleSheet, View } from 'react-native';
import { TickerPairText, ZeroFeeTag } from '@/ui/tickers/TickerPairText';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' }, narrow: { width: 90 } });

export const entry: GalleryEntry = {
  name: 'TickerPairText',
  from: '@/ui/tickers/TickerPairText',
  use: "A market's name in a list. ZeroFeeTag, in the same module, stands behind markets that are traded without a fee.",
  states: [
    { title: 'pair', render: () => <TickerPairText base="BTC" quote="USDT" /> },
    {
      title: 'without a fee',
      render: () => (
        <View style={styles.row}>
          <TickerPairText base="BTC" quote="USD" />
          <ZeroFeeTag />
        </View>
      ),
    },
    { title: 'coin alone', render: () => <TickerPairText base="BTC" /> },
    {
      title: 'too long',
      // The narrow frame, 90 wide, creates the case; without it this pair could use the full width
      // of its parent.
      render: () => (
        <View style={styles.narrow}>
          <TickerPairText base="CALBEMINT" quote="USDT" />
        </View>
      ),
    },
  ],
};
