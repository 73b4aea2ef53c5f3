/*
 * Shows a menu whose choice is written back into the text that opens it. live hands the drawing
 * the current value and a setter; a pressed item sets its own title, and Anchor is drawn again
 * with it.
 */
import { View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { DropDownView } from '@/ui/popovers/DropDownView';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

function Anchor({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 10 }}>
      <Text style={{ color: theme.accent }}>{text}</Text>
      <Icon name="arrowDownSolid" size={12} color={theme.accentSub} />
    </View>
  );
}

/**
 * Starting from '2 decimals', a press on '1 decimal' calls set('1 decimal') and the anchor then
 * reads so. The last item is disabled and has no onPress, so it can't become the value.
 */
export const entry: GalleryEntry = {
  name: 'DropDownView',
  from: '@/ui/popovers/DropDownView',
  use: 'What opens a menu below itself when it is pressed. A tap elsewhere and the back button close it.',
  states: [
    {
      title: 'menu',
      render: live('2 decimals', (chosen, set) => (
        <View style={{ flexDirection: 'row' }}>
          <DropDownView
            keyStr="decimals"
            dropDownItems={[
              ...['0 decimals', '1 decimal', '2 decimals'].map((title) => ({ title, onPress: () => set(title) })),
              { title: '3 decimals', disabled: true },
            ]}
          >
            <Anchor text={chosen} />
          </DropDownView>
        </View>
      )),
    },
  ],
};
