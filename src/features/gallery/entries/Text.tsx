/*
 * Shows the app's text with a few words and with a long sentence. Both render functions call the
 * hook useTheme while building the style, so they have to run while React renders a component.
 */
import { useTheme } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const long = 'A long text goes on in the next line, and its size stays the same whatever the system’s text size is.';

export const entry: GalleryEntry = {
  name: 'Text',
  from: '@/ui/text/Text',
  use: 'Every text of the app: its font, figures of one width, no scaling with the system’s text size.',
  states: [
    { title: 'normal', render: () => <Text style={useTheme().style.textAccent}>Available balance</Text> },
    { title: 'long text', render: () => <Text style={useTheme().style.textAccent}>{long}</Text> },
  ],
};
