/*
 * Puts the hook into a one-button form and presses through its question with the clock set by
 * hand. The form starts at 11:05 with an amount of 50, so the outcome depends on the balance told
 * later and on the minute of each press. Requests are read from the mocked createBot, which module
 * scope shares between tests.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { EMPTY_FIELDS } from './fields';
import { useCreateRecurringBuy } from './useCreateRecurringBuy';

/**
 * Months count from zero in Date, so 11 is December; the time is local, as is the form's start
 * time.
 */
const at = (day: number, hour: number, minute = 0) => new Date(2026, 11, day, hour, minute).getTime();
jest.mock('../useOtherBuys', () => ({ useOtherBuys: () => () => [] }));
/**
 * Never settles, so a test ends at the request and no code that waits for the new bot runs.
 */
const createBot = jest.fn(() => new Promise<never>(() => {}));

/**
 * Form puts its state setter here at each render, which lets a test deliver the balance while the
 * question is already open.
 */
let tellBalance = (_: string) => {};

function Form() {
  const [available, setAvailable] = useState<string>();
  tellBalance = setAvailable;
  const fields = { ...EMPTY_FIELDS, amount: '50', start: { hour: 11, minute: 5 } };
  const { create } = useCreateRecurringBuy({ symbol: BTC_USDT, createBot }, fields, {
    offersStaking: false,
    stakes: false,
    available,
  });
  return <PButton testID="create" text="create" onPress={create} />;
}

/**
 * The async act lets promise work begun by the press, such as a repeated ask, run before the next
 * check.
 */
async function press(testID: string): Promise<void> {
  await act(async () => {
    fireEvent.press(screen.getByTestId(testID, hidden));
  });
  settle();
}

const startsAt = () => createBot.mock.calls.map(([request]: unknown[]) => request);

beforeEach(() => {
  jest.useFakeTimers();
  createBot.mockClear();
});

test('whoever presses before their balance is known reads in the question that it ends soon', async () => {
  jest.setSystemTime(at(30, 10, 20));
  openPage(Form);
  await press('create');
  expect(screen.getByTestId(overlayIds.fact('end'), hidden)).toHaveTextContent(/--/);
  await act(async () => tellBalance('120'));
  settle();
  // 120 pays for two buys of 50 and leaves 20.
  expect(screen.getByTestId(overlayIds.warnings, hidden)).toHaveTextContent(/2 buys/);
  await press(overlayIds.action(0));
});

test('no buy starts in the past, however long the form or its confirmation was open', async () => {
  jest.setSystemTime(at(30, 10, 20));
  openPage(Form);
  await press('create');
  // 11:05 has passed when the user confirms: the question comes again, for 11:05 of the next day.
  jest.setSystemTime(at(30, 11, 30));
  // At 11:30 the start of 11:05 is over, so create throws before it reaches createBot and ask runs
  // again; the second press confirms the new question.
  await press(overlayIds.action(1));
  expect(createBot).not.toHaveBeenCalled();
  await press(overlayIds.action(1));
  expect(startsAt()).toEqual([expect.objectContaining({ trigger_time: at(31, 11, 5) })]);
});
