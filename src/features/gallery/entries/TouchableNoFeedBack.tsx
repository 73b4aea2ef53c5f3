/*
 * Counts the presses on a padded area that gives no sign of being pressed, so the text is what
 * shows that a press arrived. Each press sets presses + 1, which turns 'Pressed 0' into 'Pressed
 * 1'.
 */
import { View } from 'react-native';
import { TouchableNoFeedBack } from '@/ui/buttons/TouchableNoFeedBack';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

export const entry: GalleryEntry = {
  name: 'TouchableNoFeedBack',
  from: '@/ui/buttons/TouchableNoFeedBack',
  use: 'What can be pressed without looking so, such as a whole area that closes the keyboard.',
  states: [
    {
      title: 'counts its presses',
      render: live(0, (presses, set) => (
        <TouchableNoFeedBack onPress={() => set(presses + 1)}>
          <View style={{ padding: 16 }}>
            <Text style={{ color: '#858CA3' }}>{`Pressed ${presses}`}</Text>
          </View>
        </TouchableNoFeedBack>
      )),
    },
  ],
};
