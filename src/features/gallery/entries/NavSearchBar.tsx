/*
 * Shows the search header with the text it reports printed below it. live starts with '',
 * onTextChanged sets the new text, and the Text is drawn again with that; its testID lets a test
 * find and read the reported search.
 */
import { View } from 'react-native';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { live } from '../live';
import { galleryIds } from '../testIds';

export const entry: GalleryEntry = {
  name: 'NavSearchBar',
  from: '@/ui/headers/NavSearchBar',
  use: 'A header whose title makes room for a search. SearchHeader is the search row alone.',
  states: [
    {
      title: 'normal',
      wide: true,
      render: live('', (search, set) => (
        <View>
          <NavSearchBar title="Choose a coin" placeholder="Name or symbol" onTextChanged={set} />
          <Text testID={galleryIds.answers} style={{ marginHorizontal: 16, color: '#858CA3' }}>
            {search}
          </Text>
        </View>
      )),
    },
  ],
};
