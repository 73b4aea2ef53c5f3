/*
 * Checks when the picture of a shared post names its author. Each case presses the share button,
 * takes the function that draws the card out of the mocked navigate call, and renders that card
 * with the private switch on or off.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { navigate } from '@/core/navigation/navigate';
import type { ShareData } from '@/features/sharing';
import type { WireIdea } from '@/lib/trade/wireExperts';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { useShareContent } from './useShareContent';

// Only navigate is replaced, so that its arguments can be read; the rest of the module stays real.
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

const idea = {
  kol_data: { user_id: 'ann', display_name: 'Ann' },
  create_time: 1,
  content: 'Hi',
} as WireIdea;

function Post() {
  const share = useShareContent();
  return <PButton testID="share" text="Share" onPress={() => share.idea(idea)} />;
}

test.each([
  ['ann', false, 1],
  // Ann shares her own post. A switch under the picture promises that the user who shares it isn't named.
  ['ann', true, 0],
  ['bob', true, 1],
])('a post of Ann that %s shows, unnamed: %s, names her %s times', (userId, isPrivate, times) => {
  // Given to both pages, because the card compares the author with the signed-in user when it is
  // drawn, not when the button is pressed.
  const state = { accountInfo: { userId } };
  openPage(Post, {}, state);
  fireEvent.press(screen.getByTestId('share'));
  const [, { data }] = jest.mocked(navigate).mock.lastCall as unknown as [string, { data: ShareData }];
  openPage(() => data.card?.(isPrivate), {}, state);
  expect(screen.queryAllByText('Ann')).toHaveLength(times);
});
