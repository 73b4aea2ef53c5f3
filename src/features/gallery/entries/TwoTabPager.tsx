/*
 * Shows two pages under their titles. Each page is handed over as an element in data, beside its
 * title and an index that equals its position, and the pager does the switching, so no state is
 * kept here.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { TwoTabPager } from '@/ui/tabs/TwoTabPager';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

/**
 * Fills its parent by flex, so its height comes from the frame around it. The background makes the
 * page's bounds visible.
 */
function Page({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <View style={[styles.page, { backgroundColor: theme.bgSub }]}>
      <Text style={{ color: theme.accent }}>{text}</Text>
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'TwoTabPager',
  from: '@/ui/tabs/TwoTabPager',
  use: 'Two pages to swipe between, under their titles. TwoTabHeader is the bar alone.',
  states: [
    {
      title: 'normal',
      height: 220,
      wide: true,
      render: () => (
        <TwoTabPager
          data={[
            { index: 0, title: 'Open orders', children: <Page text="Open orders page" /> },
            { index: 1, title: 'History', children: <Page text="History page" /> },
          ]}
        />
      ),
    },
  ],
};
