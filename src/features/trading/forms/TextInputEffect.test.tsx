/*
 * Checks when the bubble over the field shows and which number it explains. A small parent holds
 * the price, and its tag button changes that price without typing, so typing and other changes can
 * be told apart.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { inputIds } from '@/ui/inputs/testIds';
import { TextInputEffect } from './TextInputEffect';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function Price() {
  const [price, setPrice] = useState('');
  return (
    <TextInputEffect
      value={price}
      tag={['Current']}
      getBubbleText={(value) => `≈ ${value} EUR`}
      onSelectTagIndex={() => setPrice('60000')}
      onTextChanged={setPrice}
    />
  );
}

it('tells what the price in the field comes to, for a while after it was typed', () => {
  render(<Price />);
  const told = () => screen.queryByText(/^≈/)?.props.children;
  fireEvent.press(screen.getByTestId(inputIds.tag(0)));
  // The field now holds 60000, but a value that wasn't typed opens no bubble.
  expect(told()).toBeUndefined();
  fireEvent.changeText(screen.getByTestId(inputIds.number), '59000');
  expect(told()).toBe('≈ 59000 EUR');
  fireEvent.press(screen.getByTestId(inputIds.tag(0)));
  // The bubble is still open from the typing before, so it follows the new value.
  expect(told()).toBe('≈ 60000 EUR');
  fireEvent.changeText(screen.getByTestId(inputIds.number), '');
  // An empty field hides the bubble even while its time is running.
  expect(told()).toBeUndefined();
  fireEvent.changeText(screen.getByTestId(inputIds.number), '5');
  act(() => jest.advanceTimersByTime(3000));
  expect(told()).toBeUndefined();
});
