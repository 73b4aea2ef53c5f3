/*
 * Gallery page that shows the carousel with three coloured pages and with one, where there is no
 * other page to turn to.
 */
import { StyleSheet, View } from 'react-native';
import { Carousel } from '@/ui/tabs/Carousel';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({
  frame: { height: 130, borderRadius: 16, overflow: 'hidden' },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 18, fontWeight: '700', color: '#FFFFFF' },
});

/**
 * The order of the keys is the order of the pages. Each key is also the page's text and its React
 * key.
 */
const PAGES = { Invite: '#FF4F29', Deposit: '#00B070', Earn: '#5793F1' };

/**
 * Takes pages from the front: a count of 1 gives Invite alone.
 */
const pagesOf = (count: number) =>
  Object.entries(PAGES)
    .slice(0, count)
    .map(([title, backgroundColor]) => (
      <View key={title} style={[styles.page, { backgroundColor }]}>
        <Text style={styles.text}>{title}</Text>
      </View>
    ));

/**
 * Returns a render function, so a state can name its number of pages.
 */
const show = (count: number) => () => (
  <Carousel turns style={styles.frame}>
    {pagesOf(count)}
  </Carousel>
);

export const entry: GalleryEntry = {
  name: 'Carousel',
  from: '@/ui/tabs/Carousel',
  use: 'Banners that follow each other round and round. They turn by themselves while `turns` is set.',
  states: [
    { title: 'three pages', render: show(3) },
    { title: 'one page', render: show(1) },
  ],
};
