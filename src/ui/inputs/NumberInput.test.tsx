/*
 * Drives the number field through a small parent component and checks two streams against each
 * other: the text that the field shows and the texts that it hands to its owner. Some owners write
 * the amount back as given, in another form or capped, since the field compares what was typed
 * with what comes back before it decides which of the two to show. Later tests use a fake clock
 * for the delayed note about ambiguous numbers. The grouping sign is shared by the tests, so a
 * test that depends on it sets it before rendering.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberInput } from './NumberInput';
import { inputIds } from './testIds';

let mockGroupingSign = ',';
// Jest lifts this call above the imports and lets the factory use an outer variable only if its
// name begins with `mock`. The inner function reads the variable at each call, so a new sign takes
// effect without loading the module again.
jest.mock('@/platform/groupingSign', () => ({ readGroupingSign: () => mockGroupingSign }));

/**
 * Searches again on each call, so the props come from the latest render.
 */
const field = () => screen.getByTestId(inputIds.number);

/** Keeps the amount as a decimal number, as the trade forms do, so that the exact text is lost. */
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
  // Six texts give four reports: "12.0" still means the 12 reported for "12.", and "5." the 5
  // before it.
  expect(onAmount.mock.calls.flat()).toEqual(['12', '12.07', '', '5']);
  // Leaving the field drops the typed "5.", so the owner's "5" takes its place.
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
  // "0" is reported after "" although both count as the same amount for display, because reports
  // compare the texts. "067000" goes out as "67000", and the point after it changes nothing.
  expect(onAmount.mock.calls.flat()).toEqual(['0', '-0.5', '', '0', '6', '67000']);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('67000');
});

// The third column is the reading of "60,000": a thousands group where the region groups with a
// comma or its Arabic counterpart, else a decimal comma.
describe.each([
  ['en-US', ',', '60000'],
  ['es-MX', ',', '60000'],
  ['ar-EG', '٬', '60000'],
  ['de-DE', '.', '60'],
  ['de-CH', '’', '60'],
  ['fr-FR', '\u202f', '60'],
])('typed key by key in %s', (_, groupingSign, sixtyThousand) => {
  test.each([
    ['60,000', sixtyThousand],
    ['٦٠٬٠٠٠', sixtyThousand],
    ['12,5', '12.5'],
    ['12,50', '12.5'],
    ['0,001', '0.001'],
    [',5', '0.5'],
    ['12..5', '12.5'],
    ['1,234,567.5', '1234567.5'],
    ['1.234,50', '1234.5'],
    ['1 234,50', '1234.5'],
    ["1'234.50", '1234.5'],
    ['12.345', '12.345'],
  ])('%s is %s', (keys, expected) => {
    mockGroupingSign = groupingSign;
    const onAmount = jest.fn();
    render(<TextOwner onAmount={onAmount} />);
    fireEvent(field(), 'focus');
    // Each key is added to what the field shows, not to the keys so far, so a text rewritten
    // halfway would spoil the rest and fail the check below.
    for (const key of keys) fireEvent.changeText(field(), field().props.value + key);
    expect(field().props.value).toBe(keys);
    // Only the last report counts, since the steps before it report other numbers, such as 6 and
    // 60 on the way to 60000.
    expect(onAmount).toHaveBeenLastCalledWith(expected);
    fireEvent(field(), 'blur');
    expect(field().props.value).toBe(expected);
  });
});

it('shows the number that its owner uses, also where nobody can type so many decimals', () => {
  const { rerender } = render(<NumberInput value="1.25" precision={1} onChanged={jest.fn()} />);
  expect(field().props.value).toBe('1.25');
  rerender(<NumberInput value="0.0375" precision={1} onChanged={jest.fn()} />);
  expect(field().props.value).toBe('0.0375');
});

it('shows another amount at once, also while it has the focus', () => {
  // Focus alone stores no typed text, so each new value has nothing to compete with.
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
  // "99" comes back unchanged and stays as typed. "999" comes back as 100, a different number, so
  // the owner's text replaces it.
  for (const [typed, shown] of [
    ['99', '99'],
    ['999', '100'],
    // The caller's value is already 100 and doesn't change, but the field must still show it.
    ['1000', '100'],
    ['100.5', '100'],
  ] as const) {
    fireEvent.changeText(field(), typed);
    expect(field().props.value).toBe(shown);
  }
});

describe('a text that people of the region read as another number', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // `act` applies the state change that the timer makes before the test looks. A time of 0 checks
  // the moment right after the key.
  const type = (text: string, time: number) => {
    fireEvent.changeText(field(), text);
    act(() => jest.advanceTimersByTime(time));
  };
  const told = () => screen.queryByRole('alert')?.props.children;

  // With four decimals allowed, 12.345 is explained as "12.3450", which can't be taken for a
  // thousands group, while a whole 10.000 becomes plain "10". No note is expected where the sign
  // can't be grouping, as in "0.125", or where the region reads the text as the field does, as
  // "25,000" with a comma.
  test.each([
    ['.', '10.000', '= 10'],
    ['.', '12.345', '= 12.3450'],
    ['.', '1.234', '= 1.2340'],
    ['.', '1.2345678', '= 1.2345'],
    ['.', '-10.000', '= -10'],
    ['.', '12.5', undefined],
    ['.', '12.5.', undefined],
    ['.', '12,5', undefined],
    ['.', '0.125', undefined],
    ['.', '1.234.567', undefined],
    ['.', '1.234,50', undefined],
    [',', '25,00', '= 25'],
    [',', '٢٥٬٠٠', '= 25'],
    [',', '25,000', undefined],
    [',', '25,', undefined],
    [',', '1,234.500', undefined],
    [',', '12.345', undefined],
    ['’', '10.000', undefined],
  ])('where %j groups thousands, %j has beside it: %s', (groupingSign, typed, expected) => {
    mockGroupingSign = groupingSign;
    render(<NumberInput supportNegative precision={4} onChanged={jest.fn()} />);
    type(typed, 1000);
    expect(told()).toBe(expected);
  });

  it('is told once it stays, and no longer than it stands there', () => {
    mockGroupingSign = ',';
    render(<NumberInput onChanged={jest.fn()} />);
    // Each pause is 600 ms, short of the 700 ms wait. "25,0" and "25,00" both mean 25, so the wait
    // must start anew with each text, or the note would appear during the second pause.
    for (const typed of ['25', '25,', '25,0', '25,00', '25,000']) {
      type(typed, 600);
      expect(told()).toBeUndefined();
    }
    type('25,00', 700);
    const badge = screen.getByRole('alert');
    type('25,0', 0);
    // The same element must remain: the number in use is still 25, so the note stays mounted and
    // doesn't wait again.
    expect(screen.getByRole('alert')).toBe(badge);
    type('25', 0);
    expect(told()).toBeUndefined();
    type('25,0', 700);
    expect(told()).toBe('= 25');
    fireEvent(field(), 'blur');
    expect(told()).toBeUndefined();
  });

  it('is no matter where the field shows what its owner holds', () => {
    mockGroupingSign = '.';
    render(<Capped />);
    // Typed 250.000 means 250 here, but the owner caps it at 100. The field then shows the owner's
    // text, which leaves nothing to explain.
    type('250.000', 1000);
    expect(field().props.value).toBe('100');
    expect(told()).toBeUndefined();
    screen.unmount();
    // The same text gets a note when typed, but here it comes from the owner.
    render(<NumberInput value="12.345" onChanged={jest.fn()} />);
    fireEvent(field(), 'focus');
    act(() => jest.advanceTimersByTime(1000));
    expect(told()).toBeUndefined();
  });
});

it('reports a number once, and nothing for a key that it rejects', () => {
  const onChanged = jest.fn();
  render(<NumberInput value="12.5" precision={1} onChanged={onChanged} />);
  // All four read as the 12.5 already held: the second decimal is cut by the precision, and the
  // letter is dropped from the text.
  for (const typed of ['12.5.', '12.55', '12.5 ', '12.5a']) act(() => fireEvent.changeText(field(), typed));
  expect(field().props.value).toBe('12.5');
  expect(onChanged).not.toHaveBeenCalled();
  fireEvent.changeText(field(), '1,234.5');
  expect(onChanged.mock.calls).toEqual([['1234.5']]);
});
