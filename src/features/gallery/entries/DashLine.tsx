/*
 * Puts a dashed line, a hairline and a round coin picture on show as the states of one gallery
 * entry. The entry is plain data with a render function per state, and two of those functions call
 * useTheme themselves, so they have to run while a React component renders.
 */
import { View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { IconManager } from '@/ui/coins/IconManager';
import { DashLine } from '@/ui/layout/DashLine';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { RoundAvatar } from '@/ui/layout/RoundAvatar';
import { Space } from '@/ui/layout/Space';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'DashLine',
  from: '@/ui/layout/DashLine',
  use: 'A dashed line. Beside it in @/ui/layout: HairLineDivider, Space, RoundAvatar, useComponentSize and the sizes of UiConstants and UiUtils.',
  states: [
    {
      title: 'thin and thick',
      wide: true,
      // The first line relies on the component's own defaults; the second sets width and colour,
      // and the Space of 16 keeps them apart.
      render: () => (
        <View>
          <DashLine />
          <Space height={16} />
          <DashLine lineWidth={2} color={useTheme().primary} />
        </View>
      ),
    },
    { title: 'HairLineDivider', render: () => <HairLineDivider /> },
    {
      title: 'RoundAvatar',
      render: () => (
        <RoundAvatar
          size={48}
          source={{ uri: IconManager.getCoinIconUri('BTC') }}
          style={{ padding: 2, backgroundColor: useTheme().primary }}
        />
      ),
    },
  ],
};
