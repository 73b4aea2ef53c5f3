/*
 * Shows a pager with a title indicator, once with three short titles and once with five longer
 * ones. Pages builds the indicator and the pages from the same titles, which keeps their number
 * and order equal.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * flex: 1 takes the room that the parent offers, so the text is centred in the whole page and does
 * not stick to its top.
 */
const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

/**
 * The titles also serve as React keys, so they must differ from one another.
 */
function Pages({ titles }: { titles: string[] }) {
  const theme = useTheme();
  return (
    <IndicatorViewPager style={{ backgroundColor: theme.bgSub }} indicator={<PagerTitleIndicator titles={titles} />}>
      {titles.map((title) => (
        <View key={title} style={styles.page}>
          <Text style={{ color: theme.accent }}>{`${title} page`}</Text>
        </View>
      ))}
    </IndicatorViewPager>
  );
}

export const entry: GalleryEntry = {
  name: 'IndicatorViewPager',
  from: '@/ui/tabs/IndicatorViewPager',
  use: 'Pages side by side, each drawn when it is first shown. The indicator reads usePager; PagerTitleIndicator shows titles.',
  states: [
    { title: 'titles', height: 200, wide: true, render: () => <Pages titles={['Placed', 'Trades', 'Parameters']} /> },
    {
      title: 'more titles than fit',
      height: 200,
      wide: true,
      render: () => (
        <Pages titles={['Spot trading', 'Futures trading', 'Staking rewards', 'Referral rewards', 'Airdrops']} />
      ),
    },
  ],
};
