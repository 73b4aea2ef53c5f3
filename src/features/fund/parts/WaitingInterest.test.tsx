/*
 * Checks that the collect button sends one request and then stays off until a new record of the
 * coin arrives. Sending and asking for the outcome are both faked to succeed at once, while the
 * record comes from a subject that the test moves on.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BehaviorSubject, of } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';
import type { FundCoin } from '@/lib/earn/fundFigures';
import { coinDeposits, type DepositRecord } from '@/lib/trade/api/coinDeposits';
import { DepositStatus } from '@/lib/trade/wireDeposits';
import { openPage } from '@/ui/testing';
import { fundIds } from '../testIds';
import { WaitingInterest } from './WaitingInterest';

// Puts the real clock back, so that the fake time doesn't reach a later test.
afterEach(() => jest.useRealTimers());

test('interest is collected once, until what waits has been read again', async () => {
  // The fund is open: it closes around midnight in UTC.
  jest.useFakeTimers({ now: Date.parse('2026-03-05T12:00:00Z') });
  const send = jest.spyOn(coinDeposits, 'collectFMInterest').mockImplementation(() => of('id'));
  const done = { status: DepositStatus.SUCCESS } as DepositRecord;
  jest.spyOn(coinDeposits, 'queryFMInterestCollect').mockReturnValue(of(done));
  const item = new BehaviorSubject({ coin: 'USDT', interestAmount: '0.2' } as FundCoin);
  openPage(() => <WaitingInterest item={useSubject(item)} onChanged={() => {}} />);
  const collect = () => screen.getByTestId(fundIds.collect);
  fireEvent.press(collect());
  await waitFor(() => expect(collect()).toBeDisabled());
  fireEvent.press(collect());
  expect(send).toHaveBeenCalledTimes(1);
  // A copy with the same values is enough, because the card compares the record itself and not its
  // figures.
  act(() => item.next({ ...item.value }));
  expect(collect()).toBeEnabled();
});
