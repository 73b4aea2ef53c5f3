/*
 * Opens the pending rewards of one product with mocked staking calls. The tests check that one row
 * survives the failure of the other's reading, that empty answers draw no row, and that a claim
 * keeps its operation id when it is repeated after a lost answer on the same day.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { DAY, HOUR } from '@/lib/common/durations';
import { NO_ANSWER } from '@/lib/common/failure';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { StakingOpType } from '@/lib/earn/wireStaking';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import { PendingRewards } from './PendingRewards';

const Page = () => <PendingRewards product={{ productId: 1, coin: 'ETH', period: 0 }} />;
const open = () => openPage(Page, {}, { accountInfo: { userId: 'ann' } });
/**
 * The half hour leaves room for the time that passes before the row is drawn, so the hours still
 * read 39. Being longer than a day, the span also checks that 1 day and 15 hours are told as 39
 * hours.
 */
const next = { amount: '0.2', expected_time: Date.now() + 39.5 * HOUR };

test('what comes next is told, also when nobody knows what can be claimed', async () => {
  jest.spyOn(StakingApi, 'getUserUnclaimedProfit').mockReturnValue(throwError(() => new Error('offline')));
  jest.spyOn(StakingApi, 'getUserStakingPredictedProfit').mockReturnValue(of(next));
  open();
  expect(await screen.findByTestId(stakingIds.operation(StakingOpType.NEXT_PROFIT))).toHaveTextContent(/in 39 h/);
  expect(screen.queryByTestId(stakingIds.claim)).toBeNull();
});

test('nothing is told where the service names no coin and no time', async () => {
  const unclaimed = jest.spyOn(StakingApi, 'getUserUnclaimedProfit').mockReturnValue(of({ coin: '', amount: '' }));
  const nothing = { amount: '0', expected_time: 0 };
  const predicted = jest.spyOn(StakingApi, 'getUserStakingPredictedProfit').mockReturnValue(of(nothing));
  open();
  // The product of the two counts is above zero only once both calls have been made, as 1 * 0 is
  // still 0. Without this wait the rows would be missing simply because nothing had been read yet.
  await waitFor(() => expect(unclaimed.mock.calls.length * predicted.mock.calls.length).toBeGreaterThan(0));
  expect(screen.queryByTestId(stakingIds.claim)).toBeNull();
  expect(screen.queryByTestId(stakingIds.operation(StakingOpType.NEXT_PROFIT))).toBeNull();
});

test('rewards whose claim wasn’t answered are claimed again as the same operation, but as much on the next day as another', async () => {
  jest.spyOn(StakingApi, 'getUserUnclaimedProfit').mockImplementation(() => of({ coin: 'ETH', amount: '0.5' }));
  jest.spyOn(StakingApi, 'getUserStakingPredictedProfit').mockReturnValue(of({}));
  const lost = { code: NO_ANSWER, message: '', serverMessage: '', path: '' };
  const send = jest.spyOn(StakingApi, 'doClaim').mockReturnValue(throwError(() => lost));
  open();
  // Taken before the clock is mocked, so that the rounds below share one fixed moment.
  const today = Date.now();
  const clock = jest.spyOn(Date, 'now');
  for (const times of [1, 2, 3]) {
    // The first two rounds happen at the same instant and the third exactly a day later, which is
    // the only difference between them.
    clock.mockReturnValue(times < 3 ? today : today + DAY);
    await waitFor(() => expect(screen.getByTestId(stakingIds.claim)).toBeEnabled());
    fireEvent.press(screen.getByTestId(stakingIds.claim));
    await waitFor(() => expect(send).toHaveBeenCalledTimes(times));
    // The failed claim brings up an overlay, and its first button is pressed before the next round
    // starts.
    fireEvent.press(await screen.findByTestId(overlayIds.action(0)));
  }
  clock.mockRestore();
  // Picks the id out of the first argument of each of the three claims, in the order in which they
  // were sent.
  const [first, second, third] = send.mock.calls.map(([{ unique_id }]) => unique_id);
  expect(second).toBe(first);
  expect(third).not.toBe(first);
});
