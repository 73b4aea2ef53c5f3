/*
 * Drives the redeem sheet through its rows and buttons, with the staking calls replaced by spies
 * that return RxJS streams. Changing what a spy returns between two steps plays a service whose
 * answer has changed: a stake is added, a fee drops or a stake disappears. Together the cases hold
 * that the stake and the fee on screen belong together, and that `doRedeem` goes out only for a
 * fee that the user has seen.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { of, Subject, throwError } from 'rxjs';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { ActiveStakeRecord } from '@/lib/earn/stakingFigures';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import { FMStakingRedeemView } from './RedeemSheet';

const product = { productId: 1, coin: 'ETH', period: 30 };
/**
 * The cast lets the record carry just the fields that these tests need; the others are undefined
 * at run time.
 */
const stake = (txid: string, amount: string) => ({ txid, amount, coin: 'ETH', days: 0 }) as ActiveStakeRecord;
const Sheet = () => <FMStakingRedeemView product={product} />;
const open = () => openPage(Sheet, {}, { accountInfo: { userId: 'ann' } });
const redeem = () => screen.getByTestId(overlayIds.action(1));

test('the choice stays when the list is read again, also when another stake has come in front', async () => {
  jest.spyOn(StakingApi, 'getPenalty').mockReturnValue(of('0'));
  const list = jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([stake('a', '1'), stake('b', '2')]));
  open();
  fireEvent.press(await screen.findByTestId(stakingIds.stakeAt(1)));
  // The new stake comes first, so 'b' moves from position 1 to position 2. A choice kept by
  // position would now be on 'a'.
  list.mockReturnValue(of([stake('new', '3'), stake('a', '1'), stake('b', '2')]));
  act(() => stakingChanged.next());
  await screen.findByTestId(stakingIds.stakeAt(2));
  expect(screen.getByTestId(stakingIds.stakeAt(2))).toBeChecked();
  expect(screen.getByTestId(stakingIds.stakeAt(0))).not.toBeChecked();
});

test('another stake’s fee never shows, and nothing is redeemed before its own is known', async () => {
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([stake('a', '1'), stake('b', '2')]));
  const late = new Subject<string>();
  // 'a' gets its fee at once, while 'b' waits for `late`, which leaves a span in which the chosen
  // stake has no known fee.
  const penalty = jest.spyOn(StakingApi, 'getPenalty').mockImplementation((id) => (id === 'a' ? of('0.5') : late));
  open();
  expect(await screen.findByText('0.5 ETH')).toBeTruthy();
  fireEvent.press(screen.getByTestId(stakingIds.stakeAt(1)));
  expect(screen.queryByText('0.5 ETH')).toBeNull();
  expect(redeem()).toBeDisabled();
  act(() => late.error(new Error('offline')));
  // Replaced before the retry is pressed: `late` has ended with its error and would give that
  // error again to a new subscriber.
  penalty.mockReturnValue(of('0.7'));
  fireEvent.press(await screen.findByTestId(listIds.retry));
  expect(await screen.findByText('0.7 ETH')).toBeTruthy();
  expect(redeem()).toBeEnabled();
});

test('a list that couldn’t be read isn’t an empty one', async () => {
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(throwError(() => new Error('offline')));
  open();
  expect(await screen.findByTestId(listIds.retry)).toBeTruthy();
  // A failed read must offer a retry. The text for an empty list would tell the user that they
  // have nothing staked.
  expect(screen.queryByTestId(listIds.empty)).toBeNull();
});

test('a fee that has changed since is shown before anything is redeemed', async () => {
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([stake('a', '1')]));
  const penalty = jest.spyOn(StakingApi, 'getPenalty').mockReturnValue(of('0.5'));
  const send = jest.spyOn(StakingApi, 'doRedeem').mockReturnValue(of({}));
  open();
  await screen.findByText('0.5 ETH');
  fireEvent.press(redeem());
  const question = within(await screen.findByTestId(overlayIds.money));
  // The fee drops from 0.5 to 0.4 while the question is open. Even a lower fee counts as a change:
  // the first press only shows the warning with the new figure, and the second one sends.
  penalty.mockReturnValue(of('0.4'));
  fireEvent.press(question.getByTestId(overlayIds.action(1)));
  expect(await question.findByTestId(overlayIds.warnings)).toBeTruthy();
  expect(question.getByText('0.4 ETH')).toBeTruthy();
  expect(send).not.toHaveBeenCalled();
  fireEvent.press(question.getByTestId(overlayIds.action(1)));
  await waitFor(() => expect(send).toHaveBeenCalledTimes(1));
});

test('a stake that has been renewed meanwhile is told of, and nothing is redeemed', async () => {
  const list = jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([stake('a', '1')]));
  const penalty = jest.spyOn(StakingApi, 'getPenalty').mockReturnValue(of('0.5'));
  // `spyOn` hands back the existing spy if the method is still mocked, with the calls that it has
  // recorded. They are cleared so that the last check counts this test's calls only.
  const send = jest.spyOn(StakingApi, 'doRedeem').mockClear();
  open();
  await screen.findByText('0.5 ETH');
  fireEvent.press(redeem());
  const question = within(await screen.findByTestId(overlayIds.money));
  penalty.mockReturnValue(throwError(() => new Error('unknown stake')));
  // Changed together with the fee call above: the fee of 'a' can't be read any more and the list
  // holds 'b' in its place, which is how a renewal looks from here.
  list.mockReturnValue(of([stake('b', '1')]));
  fireEvent.press(question.getByTestId(overlayIds.action(1)));
  expect(await screen.findByText(/renewed or taken out/)).toBeTruthy();
  await waitFor(() => expect(screen.queryByTestId(overlayIds.money)).toBeNull());
  expect(send).not.toHaveBeenCalled();
});
