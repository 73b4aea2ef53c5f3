/*
 * Checks through test ids how the sheet of settings reacts to a press and which ways of sharing it
 * offers, and then the borders of the holiday period.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { isHoliday } from '../poster/holidays';
import { sharingIds } from '../testIds';
import ShareParamsSheet from './ShareParamsSheet';

it('tells which parameter was pressed, shows whether it is chosen, and offers only the ways that there are', () => {
  const onItemPress = jest.fn();
  const items = [
    { title: 'Range', isSelected: true },
    { title: 'Amount', isSelected: false },
  ];
  openPage(() => <ShareParamsSheet items={items} onItemPress={onItemPress} onShareLink={() => {}} />);
  const isChosen = () =>
    items.map((_, at) => screen.getByTestId(sharingIds.param(at)).props.accessibilityState.checked);
  expect(isChosen()).toEqual([true, false]);
  fireEvent.press(screen.getByTestId(sharingIds.param(1)));
  expect(onItemPress.mock.calls).toEqual([[items[1]]]);
  // The tick is the row's own state, which only starts from `isSelected`, so it changes although
  // `items` stays the same.
  expect(isChosen()).toEqual([true, true]);
  expect(screen.queryByTestId(sharingIds.paramsPicture)).toBeNull();
  expect(screen.getByTestId(sharingIds.paramsLink)).toBeTruthy();
});

// Both borders are outside: 1703203200000 is 22 December 2023, 00:00 UTC, and a millisecond later
// the holidays are on.
it.each([
  [1703203200000, false],
  [1703203200001, true],
  [1703721599999, true],
  [1703721600000, false],
])('has the look of the holidays at %s: %s', (now, isOn) => {
  expect(isHoliday(now)).toBe(isOn);
});
