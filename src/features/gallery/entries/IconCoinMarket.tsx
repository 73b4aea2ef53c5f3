/*
 * Shows coin pictures in their sizes, and what appears when there is none. A size is either a word
 * or a number, and the ETH icon leaves it out to show the default.
 */
import { StyleSheet, View } from 'react-native';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 16 } });

export const entry: GalleryEntry = {
  name: 'IconCoinMarket',
  from: '@/ui/coins/IconCoinMarket',
  use: 'The picture of a coin or market from the icon host, or the default coin where it has none. Addresses alone: IconManager.',
  states: [
    {
      title: 'big, middle, small, 56',
      render: () => (
        <View style={styles.row}>
          <IconCoinMarket target="BTC" size="big" />
          <IconCoinMarket target="ETH" />
          <IconCoinMarket target="SOL.SWAP" size="small" />
          <IconCoinMarket target="BTC3L" isLeverage size={56} />
        </View>
      ),
    },
    {
      title: 'without a picture',
      // Two icons get no target at all; the middle one gets '3L', the ending of BTC3L without a
      // coin before it.
      render: () => (
        <View style={styles.row}>
          <IconCoinMarket size="big" />
          <IconCoinMarket target="3L" isLeverage />
          <IconCoinMarket size="small" />
        </View>
      ),
    },
  ],
};
