/*
 * Shows the illustrations by name in two rows: large ones for empty places, small ones for a coin
 * and the sign-in providers.
 */
import { StyleSheet, View } from 'react-native';
import { Illustration } from '@/ui/icons/Illustration';
import type { GalleryEntry } from '../entry';

/**
 * Both rows share this style; centring keeps pictures of different sizes, such as 40 and 20, on
 * one middle line.
 */
const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 24 } });

export const entry: GalleryEntry = {
  name: 'Illustration',
  from: '@/ui/icons/Illustration',
  use: 'Pictures in several colours of the theme: for empty lists, missing figures and coins, and the sign-in providers.',
  states: [
    {
      title: 'listEmpty, noData',
      render: () => (
        <View style={styles.row}>
          <Illustration name="listEmpty" size={122} />
          <Illustration name="noData" size={122} />
        </View>
      ),
    },
    {
      title: 'coin, apple, google',
      // The coin is drawn twice, so that its details can be compared at full and at half size.
      render: () => (
        <View style={styles.row}>
          <Illustration name="coin" size={40} />
          <Illustration name="coin" size={20} />
          <Illustration name="apple" size={24} />
          <Illustration name="google" size={24} />
        </View>
      ),
    },
  ],
};
