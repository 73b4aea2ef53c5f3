/*
 * Gallery page that shows the text field with its placeholder, in a frame of fixed height.
 */
import { View } from 'react-native';
import { ClearButtonTextInput } from '@/ui/inputs/ClearButtonTextInput';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'ClearButtonTextInput',
  from: '@/ui/inputs/ClearButtonTextInput',
  use: 'A text field that can be emptied with one press while it is edited. SearchHeader is built on it.',
  states: [
    {
      title: 'normal',
      // Focus is turned off so that opening the page doesn't start an edit.
      render: () => (
        <View style={{ height: 44 }}>
          <ClearButtonTextInput autoFocus={false} placeholder="Type here" />
        </View>
      ),
    },
  ],
};
