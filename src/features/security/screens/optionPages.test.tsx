/*
 * Opens two option pages through `openPage` and checks what they hand to their callbacks when an
 * option is pressed. Both tests find options by the words on screen, so a changed text breaks
 * them.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { securityIds } from '../testIds';
import RegisterTimeRangePage from './RegisterTimeRangePage';
import ResetOtpBotChoosePage from './ResetOtpBotChoosePage';

test('the chosen period is told with its words', () => {
  const onPress = jest.fn();
  openPage(RegisterTimeRangePage, { onPress });
  expect(screen.getAllByTestId(securityIds.option)).toHaveLength(8);
  fireEvent.press(screen.getByText(/or earlier/));
  expect(onPress).toHaveBeenCalledWith({
    startTimestamp: 0,
    endTimestamp: expect.any(Number),
    display: expect.stringContaining('or earlier'),
  });
});

test('the bot that was chosen before is marked', () => {
  const onChoose = jest.fn();
  openPage(ResetOtpBotChoosePage, { onChoose, selectItem: { key: 'martingale', name: 'DCA Bot' } });
  // `getByRole` throws unless exactly one radio is checked, so this also proves that no second
  // option is marked.
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('DCA Bot');
  fireEvent.press(screen.getByText("I haven't used any bot"));
  expect(onChoose).toHaveBeenCalledWith({ key: 'none', name: "I haven't used any bot" });
});
