/*
 * Shows a text that is a link as a whole, and one in which just an address is.
 */
import { LinkText } from '@/ui/text/LinkText';
import type { GalleryEntry } from '../entry';

const ignore = () => {};

export const entry: GalleryEntry = {
  name: 'LinkText',
  from: '@/ui/text/LinkText',
  use: 'A text that leads somewhere and can be copied; with `autoLink` only the addresses in it lead on.',
  states: [
    {
      title: 'whole text',
      render: () => <LinkText text="0x52908400098527886E0F7030069857D2E4169EE7" onPress={ignore} />,
    },
    {
      title: 'addresses in a text',
      // A comma follows the address directly, so this also shows where the link ends. Two colours
      // tell the link from the plain text.
      render: () => (
        <LinkText
          autoLink
          text="Read more at https://zorvik.test/help, or ask us."
          style={{ color: '#6E727D' }}
          linkStyle={{ color: '#FF4F29' }}
          onPress={ignore}
        />
      ),
    },
  ],
};
