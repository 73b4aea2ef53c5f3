/*
 * Tests the editor of a ladder by typing into the second order and reading both the field and the
 * data handed to the parent. Editor holds the data in state like a real form and copies it to rows
 * at each render, so that a test can look at it from outside.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { type MartingaleDIYRow, TRACKING_ROWS } from '@/lib/bot-trading/martingale/customScale';
import { toast } from '@/ui/overlays/toast';
import { openPage } from '@/ui/testing';
import { martingaleIds as ids } from '../testIds';
import { MartingaleDIYSetting } from './MartingaleDIYSetting';

jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

let rows: readonly MartingaleDIYRow[] = [];

function Editor() {
  const [data, setData] = useState<readonly MartingaleDIYRow[]>(TRACKING_ROWS);
  rows = data;
  return <MartingaleDIYSetting supportTracking data={data} onDataChanged={setData} onFavBookPress={() => {}} />;
}

/**
 * The index 1 is the second order, the same one that rows[1] reads.
 */
const field = (name: string) => screen.getByTestId(ids.rowField(1, name));

/**
 * Focus comes first, and several texts act as successive keystrokes without a blur between them.
 */
function type(name: string, ...texts: string[]): void {
  fireEvent(field(name), 'focus');
  for (const text of texts) fireEvent.changeText(field(name), text);
}

beforeEach(() => openPage(Editor));

test('what can be ordered counts while it is typed: a press on a button needn’t take the focus', () => {
  type('price_scale', '2.5');
  expect(rows[1]).toEqual({ price_scale: '2.5', shares: '2', tp: '0' });
  // Too many shares are cut to 10000 while typing, with no blur needed.
  type('shares', '25000');
  expect(rows[1]?.shares).toBe('10000');
  expect(screen.getByTestId(ids.fall)).toHaveTextContent('-2.5%');
});

// The value returns to that from before the focus, not to the last one that was valid: '5' then
// '0' ends at '1'.
test.each([
  ['price_scale', ['5', '0'], '1'],
  ['shares', ['7', ''], '2'],
  ['price_scale', ['99', '100'], '1'],
] as const)('%s that was typed as %j and can’t be ordered is as it was before', (name, texts, before) => {
  type(name, ...texts);
  fireEvent(field(name), 'blur');
  expect(rows[1]).toEqual(TRACKING_ROWS[1]);
  expect(field(name)).toHaveProp('value', before);
});

// The second order lies 1% lower, so a rise of 1% is already too much.
test('an order can’t wait for a rise as large as the fall before it', () => {
  type('tp', '1');
  fireEvent(field('tp'), 'blur');
  expect(toast).toHaveBeenCalled();
  expect(rows[1]?.tp).toBe('0');
  expect(field('tp')).toHaveProp('value', '0');
});

test('the fields of each order have names', () => {
  const names = ['price_scale', 'shares', 'tp'].map((name) => field(name).props.accessibilityLabel);
  expect(names).toEqual([
    expect.stringMatching(/\w+, 2$/),
    expect.stringMatching(/\w+, 2$/),
    expect.stringMatching(/\w+, 2$/),
  ]);
  // The labels must also differ from each other, not just end in the order's number.
  expect(new Set(names).size).toBe(3);
});
