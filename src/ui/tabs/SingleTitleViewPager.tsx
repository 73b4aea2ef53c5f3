import type { Ref } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { IndicatorViewPager, type PagerHandle } from './IndicatorViewPager';
import { PagerTitleIndicator } from './PagerTitleIndicator';

interface Props {
  items: readonly { title: string }[];
  ref?: Ref<PagerHandle>;
}

/** A row of titles without pages. The caller draws the pages and turns the titles through `ref`. */
export function SingleTitleViewPager({ items, ref }: Props) {
  const theme = useTheme();
  return (
    <IndicatorViewPager
      ref={ref}
      style={{ backgroundColor: theme.c_F8F9FB_1 }}
      indicator={<PagerTitleIndicator titles={items.map(({ title }) => title)} />}
    >
      {items.map(({ title }) => (
        <View key={title} />
      ))}
    </IndicatorViewPager>
  );
}
