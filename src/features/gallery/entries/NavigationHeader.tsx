/*
 * Shows the page header with a share button, with a close button and with a long title.
 */
import { NavigationHeader, NavigationRight, NavigationRightClose } from '@/ui/headers/NavigationHeader';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Handed to the back and close buttons in place of real navigation, so the handler leads nowhere.
 */
const stay = () => {};

/**
 * The first header counts presses of its share button through live: 0 is falsy, so the title
 * starts as 'Bot details', and the first press sets 1 and turns it into 'Shared 1'.
 */
export const entry: GalleryEntry = {
  name: 'NavigationHeader',
  from: '@/ui/headers/NavigationHeader',
  use: 'The header of pages that draw their own; TitledPage holds one over cards or records. Its buttons are there by themselves too: NavigationLeft, NavigationBackView, NavigationRight, NavigationRightClose.',
  states: [
    {
      title: 'with a button',
      wide: true,
      render: live(0, (presses, set) => (
        <NavigationHeader
          title={presses ? `Shared ${presses}` : 'Bot details'}
          onBackPress={stay}
          rightComponent={<NavigationRight icon="share" accessibilityLabel="Share" onPress={() => set(presses + 1)} />}
        />
      )),
    },
    {
      title: 'to be closed',
      wide: true,
      render: () => (
        <NavigationHeader title="Terms" onBackPress={stay} rightComponent={<NavigationRightClose onPress={stay} />} />
      ),
    },
    {
      title: 'long title',
      wide: true,
      render: () => <NavigationHeader title="Withdrawals to addresses outside the United States" onBackPress={stay} />,
    },
  ],
};
