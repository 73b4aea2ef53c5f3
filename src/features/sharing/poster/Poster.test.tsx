/*
 * Checks that the privacy switch removes the user's name from the whole poster, not just from its
 * foot.
 */
import { screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { Poster } from './Poster';

// Without privacy the name stands there twice, in the fact "Made by" and in the foot; with it, not
// at all.
test.each([
  [false, 2],
  [true, 0],
])('whoever wants to stay unnamed (%s) is named neither below nor as the maker of a bot', (isPrivate, times) => {
  const data = {
    botName: 'BTC grid',
    newProfitItems: [],
    infoItems: [
      { title: 'Made by', value: 'Ann', isOwner: true },
      { title: 'Copies', value: '3', isOwner: false },
    ],
  };
  const item = { title: 'Return', value: '5%' };
  openPage(
    () => <Poster data={data} item={item} address={undefined} code={undefined} isPrivate={isPrivate} />,
    {},
    { accountInfo: { userId: 'ann', nickname: 'Ann' } },
  );
  // The fact that doesn't name the user must remain in both cases.
  expect(screen.queryAllByText('Ann')).toHaveLength(times);
  expect(screen.getByText('Copies')).toBeTruthy();
});
