/*
 * Types into the scale field of the opened page, and checks both the text it shows and the scale
 * it hands back. While the field has the focus it keeps the raw text, whereas the scale behind it
 * stays between 1 and 2.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { martingaleIds } from '../testIds';
import VolumeScalePicker from './VolumeScalePicker';

// The texts are typed in order, and the number is the scale then saved. A zero leaves the scale as
// it was, so the last row still saves 1.5, whereas 0.5 is raised to 1.
test.each([
  ['another scale', ['1.', '1', '', '1', '1.', '1.2'], 1.2],
  ['less than is allowed', ['0', '0.', '0.5'], 1],
  ['nothing', ['1', ''], 1],
  ['a zero at first', ['', '0'], 1.5],
])('a field in which people type %s keeps it until it is left', async (_, texts, scale) => {
  const onVolumeScaleChanged = jest.fn();
  openPage(VolumeScalePicker, { volumeScale: '1.5', onVolumeScaleChanged });
  const field = () => screen.getByTestId(martingaleIds.picked);
  fireEvent(field(), 'focus');
  for (const text of texts) {
    fireEvent.changeText(field(), text);
    expect(field().props.value).toBe(text);
  }
  // Saves while the field has the focus: a press doesn't always take it away.
  await act(async () => fireEvent.press(screen.getByTestId(martingaleIds.save)));
  expect(onVolumeScaleChanged).toHaveBeenCalledWith(scale);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe(String(scale));
});

it('shows the largest scale at once in place of a larger one, which could be read in two ways', () => {
  openPage(VolumeScalePicker, { volumeScale: '1.5' });
  const field = () => screen.getByTestId(martingaleIds.picked);
  fireEvent(field(), 'focus');
  // Both are above 2 even if the point is read as a decimal one, so the text is dropped and the
  // capped scale is shown before the field is left.
  for (const text of ['12.000', '23']) {
    fireEvent.changeText(field(), text);
    expect(field().props.value).toBe('2');
  }
  fireEvent.changeText(field(), '');
  expect(field().props.value).toBe('');
});
