/*
 * Shows a switch that can be turned, then both of its positions disabled. live starts at true,
 * takes the new value from onValueChange and hands it back as value.
 */
import { View } from 'react-native';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * as const keeps 'row' a literal type; widened to string it would not fit flexDirection.
 */
const row = { flexDirection: 'row', gap: 24 } as const;

export const entry: GalleryEntry = {
  name: 'ZorvikSwitch',
  from: '@/ui/choices/ZorvikSwitch',
  use: 'Turns something on or off at once. Give it an accessibilityLabel: its words stand beside it.',
  states: [
    {
      title: 'normal',
      render: live(true, (value, set) => (
        <View style={row}>
          <ZorvikSwitch accessibilityLabel="Price alerts" value={value} onValueChange={set} />
        </View>
      )),
    },
    {
      title: 'disabled',
      // A bare value means true in JSX, so the first switch is on.
      render: () => (
        <View style={row}>
          <ZorvikSwitch accessibilityLabel="On" value disabled />
          <ZorvikSwitch accessibilityLabel="Off" value={false} disabled />
        </View>
      ),
    },
  ],
};
