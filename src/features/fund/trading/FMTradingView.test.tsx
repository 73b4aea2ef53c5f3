/*
 * Opens the form that puts coins in, with a fixed coin and a fake clock, and uses it through the
 * screen: types an amount, presses a button and reads the texts. One test covers the limits of an
 * amount, the other the date in the question and how it moves on overnight. The clock has to be
 * set before the form opens, because the form works out its hours while it renders.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { botIds } from '@/features/bots/testIds';
import type { FundCoin } from '@/lib/earn/fundFigures';
import { inputIds } from '@/ui/inputs/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { InvestView } from './FMTradingView';

/**
 * The numbers differ so that a message shows which limit was used: 500 is left of a quota of 900,
 * and 70 is in the fund.
 */
const ITEM: FundCoin = {
  ...{ coin: 'USDT', canInvest: true, canRedeem: true, dailyInterest: '0.001', minInvest: '10', minRedeem: '10' },
  ...{ InvestQuota: '900', leftInvestQuota: '500', redeemQuota: '900', leftRedeemQuota: '900' },
  ...{ total: '70', hold: '0', interestAmount: '0', interestGranted: '0', interestCollected: '0' },
};

// Runs after a failed test too, so the fake clock can't leak into the next one.
afterEach(() => jest.useRealTimers());

it('takes an amount while the balance isn’t known, within what the fund takes', () => {
  // The fund is open: it closes around midnight in UTC.
  jest.useFakeTimers({ now: Date.parse('2026-03-05T12:00:00Z') });
  openPage(() => <InvestView item={ITEM} onChanged={() => {}} />);
  expect(screen.getByText('--')).toBeTruthy();
  // There is no slider while the balance isn't known. What is in the fund isn't the balance.
  expect(screen.queryByTestId(inputIds.slider)).toBeNull();
  // Gives the text of the alert, or undefined if there is none.
  const errorOf = (amount: string) => {
    fireEvent.changeText(screen.getByTestId(botIds.amount), amount);
    return screen.queryByRole('alert')?.props.children;
  };
  // 5 is below the least amount of 10, 501 is one above the 500 that are left, and 400 fits
  // between them.
  expect(errorOf('5')).toMatch('At least 10 USDT');
  expect(errorOf('501')).toMatch('500 USDT');
  expect(errorOf('400')).toBeUndefined();
});

it('tells when coins begin to earn that are put in now, also on the day after it has asked', async () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-05T12:00:00Z') });
  openPage(() => <InvestView item={ITEM} onChanged={() => {}} />);
  fireEvent.changeText(screen.getByTestId(botIds.amount), '400');
  fireEvent.press(screen.getByTestId(overlayIds.action(1)));
  // Searches only the question, since the form beneath has the same date in its tip.
  const question = within(await screen.findByTestId(overlayIds.money));
  // The date of a midnight in UTC, in the phone's time zone.
  const dayOf = (time: string) => new RegExp(new DateFormatter('mdy').year_second(Date.parse(time)).slice(0, 10));
  expect(question.getByText(dayOf('2026-03-06T00:00:00Z'))).toBeTruthy();
  // Setting the time fires no timers, so one more second has to pass before the form reads the
  // clock again.
  jest.setSystemTime(Date.parse('2026-03-06T12:00:00Z'));
  act(() => jest.advanceTimersByTime(1000));
  expect(question.getByText(dayOf('2026-03-07T00:00:00Z'))).toBeTruthy();
});
