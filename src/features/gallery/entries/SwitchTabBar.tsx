/*
 * Shows a switch between two sides and one between three. live holds the chosen side and
 * onSelected sets it. The two-way bar starts from SwitchTabItem and the three-way bar from
 * SwitchTabType, so a start value has to come from the enum of its bar.
 */
import { SwitchTabBar, SwitchTabBar3, SwitchTabItem, SwitchTabType } from '@/ui/tabs/SwitchTabBar';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * With pressToSwitch off, the second state still passes set to onSelected, so its side follows
 * whatever the bar reports there. The third starts at right, which is 'Short'.
 */
export const entry: GalleryEntry = {
  name: 'SwitchTabBar',
  from: '@/ui/tabs/SwitchTabBar',
  use: 'Switches between two ways of doing the same thing; SwitchTabBar3 between three.',
  states: [
    {
      title: 'two',
      render: live(SwitchTabItem.left, (value, set) => (
        <SwitchTabBar useAnim leftTitle="Buy" rightTitle="Sell" value={value} onSelected={set} />
      )),
    },
    {
      title: 'each side by itself, with news',
      render: live(SwitchTabItem.left, (value, set) => (
        <SwitchTabBar
          useAnim
          rightNew
          pressToSwitch={false}
          borderRadius={12}
          selectBorderRadius={10}
          height={46}
          leftTitle="Classic"
          rightTitle="AI strategy"
          value={value}
          onSelected={set}
        />
      )),
    },
    {
      title: 'three',
      render: live(SwitchTabType.right, (value, set) => (
        <SwitchTabBar3
          useAnim
          leftTitle="Long"
          centerTitle="Neutral"
          rightTitle="Short"
          value={value}
          onSelected={set}
        />
      )),
    },
  ],
};
