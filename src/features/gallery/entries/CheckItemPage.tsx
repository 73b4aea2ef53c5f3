/*
 * Gallery page that shows the question as a real screen. The page takes its question from the
 * route's params, so a navigator with a single route stands around it.
 */
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { CheckItemPage, type CheckItemPageParams } from '@/ui/choices/CheckItemPage';
import type { GalleryEntry } from '../entry';

/**
 * Made outside render: a navigator made anew at each render would be a new component type and
 * would lose its state.
 */
const Pages = createMaterialTopTabNavigator();

const params: CheckItemPageParams = {
  title: 'What do you expect?',
  checkedId: 'up',
  itemList: [
    { id: 'up', title: 'The price rises', icon: 'trendUp' },
    { id: 'down', title: 'The price falls', icon: 'trendDown' },
    { id: 'still', title: 'Neither, not offered yet', icon: 'grid', disable: true },
  ],
  // The answer is dropped here.
  onCheck: () => {},
};

export const entry: GalleryEntry = {
  name: 'CheckItemPage',
  from: '@/ui/choices/CheckItemPage',
  use: 'One question with a few large answers, on a page of its own: register it as a screen. A press leaves the page, unless its item is disabled.',
  states: [
    {
      title: 'as a screen',
      height: 560,
      wide: true,
      // The tab bar is hidden, and with backBehavior none the navigator keeps no earlier tab to
      // return to.
      render: () => (
        <Pages.Navigator backBehavior="none" tabBar={() => null}>
          <Pages.Screen name="question" component={CheckItemPage} initialParams={params} />
        </Pages.Navigator>
      ),
    },
  ],
};
