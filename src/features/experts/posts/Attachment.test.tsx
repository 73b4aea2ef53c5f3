/*
 * Checks that the banner of an activity names the host it leads to, whether or not its picture can
 * be shown.
 */
import { screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import type { WireIdea } from '@/lib/trade/wireExperts';
import { openPage } from '@/ui/testing';
import { expertIds } from '../testIds';
import { Attachment } from './Attachment';

/**
 * The part before the "@" is user info, not the host, so this address leads to evil.test although
 * it begins like another one.
 */
const open = (image: string) => {
  const activity = { name: 'Win a car', openType: 'outsideLink', value: 'https://zorvik.test@evil.test/', image };
  const order = { pairs: [], order_type: 'activity', order_id: '', extra_params: JSON.stringify(activity) };
  openPage(() => <Attachment idea={{ kol_user_id: '1', order_params: order } as unknown as WireIdea} />);
  return screen.getByTestId(expertIds.banner);
};

test.each([
  ['of another host', 'https://evil.test/a.png', 'Win a carevil.test'],
  ['that is missing', 'missing.png', 'Win a carevil.test'],
  ['that is there', 'a.png', 'evil.test'],
])('an activity with a picture %s says where it leads', (_, image, text) => {
  // Answers at once, without a network. It would give the picture of the other host a size too, so
  // that case shows the name only because no address is taken from it.
  jest
    .spyOn(Image, 'getSize')
    .mockImplementation(((uri: string, take: (width: number, height: number) => void, fail: () => void) =>
      uri.endsWith('missing.png') ? fail() : take(300, 100)) as never);
  expect(open(image)).toHaveTextContent(text);
});
