/*
 * Shows a small star that can be marked and unmarked, and a text whose touchable is disabled. The
 * star's state lives in the render function, and the touchable around it merely reports the press.
 */
import { useState } from 'react';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'TouchableOpacity',
  from: '@/ui/buttons/TouchableOpacity',
  use: 'Everything that can be pressed and is no button of the kit. hitSlop widens its reach, in the browser too.',
  states: [
    {
      title: 'a small icon with a wide reach',
      // The icon measures 20 and hitSlop adds 12 on every side, so the reach is 44 by 44.
      // alignSelf keeps the touchable from stretching across a column, which would widen the reach
      // further. The label is needed because an icon has no words for screen readers.
      render: () => {
        const theme = useTheme();
        const [isMarked, setMarked] = useState(false);
        return (
          <TouchableOpacity
            accessibilityLabel="Favourite"
            hitSlop={12}
            style={{ alignSelf: 'flex-start' }}
            onPress={() => setMarked(!isMarked)}
          >
            <Icon name={isMarked ? 'starSolid' : 'star'} size={20} color={isMarked ? undefined : theme.secondary} />
          </TouchableOpacity>
        );
      },
    },
    {
      title: 'disabled',
      render: () => (
        <TouchableOpacity disabled>
          <Text style={{ color: useTheme().secondary }}>Not now</Text>
        </TouchableOpacity>
      ),
    },
  ],
};
