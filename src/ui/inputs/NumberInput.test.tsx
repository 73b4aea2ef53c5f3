import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { LocaleContext } from '@/core/i18n/useTranslators';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberInput } from './NumberInput';
import { inputIds } from './testIds';

/** The cursor is the browser tests' matter. */
jest.mock('@/platform/textCursor', () => ({ readCursor() {}, placeCursor() {}, selectFocused() {} }));

const field = () => screen.getByTestId(inputIds.number);

/** Holds the amount as a decimal, as the trade forms do: the words of a text are lost in it. */
function DecimalOwner({ onAmount }: { onAmount: (text: string) => void }) {
  const [value, setValue] = useState('12.5');
  const change = (text: string) => {
    onAmount(text);
    setValue(new SafeDecimal(text).toString());
  };
  return <NumberInput value={value} precision={4} onChanged={change} />;
}

function TextOwner({ onAmount }: { onAmount: (text: string) => void }) {
  const [value, setValue] = useState('');
  const change = (text: string) => {
    onAmount(text);
    setValue(text);
  };
  return <NumberInput value={value} supportNegative onChanged={change} />;
}

it('leaves the text alone while an owner writes the same number in other words', () => {
  const onAmount = jest.fn();
  render(<DecimalOwner onAmount={onAmount} />);
  fireEvent(field(), 'focus');
  for (const typed of ['12.', '12.0', '12.07', '', '5', '5.']) {
    fireEvent.changeText(field(), typed);
    expect(field().props.value).toBe(typed);
  }
  expect(onAmount.mock.calls.flat()).toEqual(['12', '12.0', '12.07', '', '5']);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('5');
});

it('hands on plain numbers only, and lets the user type on', () => {
  const onAmount = jest.fn();
  render(<TextOwner onAmount={onAmount} />);
  fireEvent(field(), 'focus');
  for (const typed of ['-', '-0', '-0.', '-0.5', '', '0', '06', '067000', '067000.']) {
    fireEvent.changeText(field(), typed);
    expect(field().props.value).toBe(typed);
  }
  expect(onAmount.mock.calls.flat()).toEqual(['-0', '-0.5', '', '0', '6', '67000']);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('67000');
});

it('takes the digits and the comma of any keyboard', () => {
  const onAmount = jest.fn();
  render(<TextOwner onAmount={onAmount} />);
  fireEvent(field(), 'focus');
  for (const [typed, shown] of [
    ['۰', '0'],
    ['0٫', '0.'],
    ['0.۵', '0.5'],
  ]) {
    fireEvent.changeText(field(), typed);
    expect(field().props.value).toBe(shown);
  }
  expect(onAmount.mock.calls.flat()).toEqual(['0', '0.5']);
});

it('shows another amount at once, also while it has the focus', () => {
  const { rerender } = render(<NumberInput value="1" onChanged={jest.fn()} />);
  fireEvent(field(), 'focus');
  rerender(<NumberInput value="250.5" onChanged={jest.fn()} />);
  expect(field().props.value).toBe('250.5');
  rerender(<NumberInput value="" onChanged={jest.fn()} />);
  expect(field().props.value).toBe('');
});

function Capped() {
  const [value, setValue] = useState('');
  return <NumberInput value={value} onChanged={(text) => setValue(SafeDecimal.min(text, 100).toString())} />;
}

it('shows what its owner holds when that caps what was typed', () => {
  render(<Capped />);
  fireEvent(field(), 'focus');
  for (const [typed, shown] of [
    ['99', '99'],
    ['999', '100'],
    // Nothing changes for the owner.
    ['1000', '100'],
    ['100.5', '100'],
  ] as const) {
    fireEvent.changeText(field(), typed);
    expect(field().props.value).toBe(shown);
  }
});

it('reads and shows a number as the language writes it', () => {
  const onChanged = jest.fn();
  const select = (start: number, end: number) =>
    fireEvent(field(), 'selectionChange', { nativeEvent: { selection: { start, end } } });
  const input = (locale: string) => (
    <LocaleContext value={{ locale, message: {} }}>
      <NumberInput onChanged={onChanged} />
    </LocaleContext>
  );
  const { rerender } = render(input('en'));
  fireEvent.changeText(field(), '1000');
  select(1, 1);
  fireEvent.changeText(field(), '1,000');
  expect(field().props.value).toBe('1000');
  select(0, 4);
  fireEvent.changeText(field(), '1,500');
  expect(onChanged).toHaveBeenLastCalledWith('1500');
  rerender(input('de'));
  select(0, 4);
  fireEvent.changeText(field(), '2,500');
  expect(onChanged).toHaveBeenLastCalledWith('2.500');
  expect(field().props.value).toBe('2,500');
  // The end of a number isn't one of its own.
  select(5, 5);
  fireEvent.changeText(field(), '2,50012');
  expect(onChanged).toHaveBeenLastCalledWith('2.50012');
});

it('takes what is pasted after its owner has emptied it', () => {
  const onChanged = jest.fn();
  const { rerender } = render(<NumberInput value="59000" onChanged={onChanged} />);
  fireEvent(field(), 'selectionChange', { nativeEvent: { selection: { start: 5, end: 5 } } });
  rerender(<NumberInput value="" onChanged={onChanged} />);
  fireEvent.changeText(field(), '61000');
  expect(onChanged).toHaveBeenLastCalledWith('61000');
});

it('reports a number once, and nothing for a key that it rejects', () => {
  const onChanged = jest.fn();
  render(<NumberInput value="12.5" precision={1} onChanged={onChanged} />);
  for (const typed of ['12.5.', '12.55', '12.5a', '12.5 ']) act(() => fireEvent.changeText(field(), typed));
  expect(field().props.value).toBe('12.5');
  expect(onChanged).not.toHaveBeenCalled();
  fireEvent.changeText(field(), '1,234.5');
  expect(onChanged.mock.calls).toEqual([['1234.5']]);
});
