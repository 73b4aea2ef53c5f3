/*
 * Shows a title strip that is turned from outside. WithOwner keeps a handle to the pager, and its
 * button calls setPage through that handle instead of changing a prop.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import type { PagerHandle } from '@/ui/tabs/IndicatorViewPager';
import { SingleTitleViewPager } from '@/ui/tabs/SingleTitleViewPager';
import type { GalleryEntry } from '../entry';

/**
 * Pages count from zero, so setPage(1) goes to 'Withdraw', the second item. The call does nothing
 * while the ref is still null.
 */
function WithOwner() {
  const pager = useRef<PagerHandle>(null);
  return (
    <View style={{ flex: 1, alignItems: 'center', gap: 12 }}>
      <View style={{ alignSelf: 'stretch', height: 60 }}>
        <SingleTitleViewPager ref={pager} items={[{ title: 'Deposit' }, { title: 'Withdraw' }]} />
      </View>
      <PButton text="Second" onPress={() => pager.current?.setPage(1)} />
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'SingleTitleViewPager',
  from: '@/ui/tabs/SingleTitleViewPager',
  use: 'A title strip whose pages are the owner’s: it turns them through the handle.',
  states: [{ title: 'turned by its owner', height: 130, wide: true, render: WithOwner }],
};
