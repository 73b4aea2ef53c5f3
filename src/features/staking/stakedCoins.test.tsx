/*
 * Checks the amount of a coin that counts as staked, by showing the result of `useStakedCoins` as
 * text on a small page. One test covers rewards that fail to load, the other covers when the
 * staked amounts are read again after a change of balances. Remembered rewards are shared between
 * pages, so they are cleared after each test.
 */
import { act, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { NEVER, of, throwError } from 'rxjs';
import { useStakedCoins } from '@/core/staking/useStakedCoins';
import { forgetRewards } from '@/core/staking/useStakingRewards';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireStakingProduct } from '@/lib/earn/wireStaking';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';

const ETH: WireStakingProduct = { product_id: 1, coin: 'ETH', lock_days: 0, apr: '0.03' };
const staked = { coin: 'ETH', amount: '2', profit_24h: '0.1', profit: '0.5' };

/**
 * Lets a test change the balances from outside the page. It is set on each render, so the page has
 * to be open before the first call.
 */
let showBalances: (available: string[]) => void;

function Page() {
  const [free, setFree] = useState<string[]>();
  showBalances = setFree;
  const coin = useStakedCoins(free?.map((available) => ({ available })))('ETH');
  // Before there is a result for the coin, the hook gives something other than an object, which is
  // written as it is.
  return <Text testID="staked">{typeof coin === 'object' ? coin.amount : coin}</Text>;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => forgetRewards(2));

test('rewards that can’t be read don’t hide what is staked, and count as soon as they can', async () => {
  jest.spyOn(StakingApi, 'getGlobalProductList').mockReturnValue(NEVER);
  jest.spyOn(StakingApi, 'getProductList').mockReturnValue(of([ETH, { ...ETH, product_id: 2 }]));
  // The same coin in two products, 2 in each, so 4 is staked before any rewards.
  const rows = [1, 2].map((product_id) => ({ ...staked, product_id }));
  jest.spyOn(StakingApi, 'getStakingBalanceV2').mockReturnValue(of({ rows, profit_24h: '0', profit: '0' }));
  let isOnline = false;
  jest
    .spyOn(StakingApi, 'getUserUnclaimedProfit')
    .mockImplementation((_, id) =>
      id === 1 || isOnline ? of({ amount: '0.25' }) : throwError(() => new Error('offline')),
    );
  openPage(Page, {}, { accountInfo: { userId: 'ann' } });
  // 4 staked plus the 0.25 of product 1. Product 2 fails, and that takes away only its own reward.
  expect(await screen.findByText('4.25')).toBeTruthy();
  isOnline = true;
  // Nothing on the page asks for it: the failed read is repeated by itself within these 20
  // seconds, which brings 4.5.
  act(() => jest.advanceTimersByTime(20_000));
  expect(screen.getByText('4.5')).toBeTruthy();
  isOnline = false;
  screen.unmount();
  openPage(Page, {}, { accountInfo: { userId: 'ann' } });
  // Product 2 fails again, yet its 0.25 is remembered from the page before.
  expect(await screen.findByText('4.5')).toBeTruthy();
  screen.unmount();
  openPage(Page, {}, { accountInfo: { userId: 'ben' } });
  // What is remembered belongs to one user. For another, product 2 has nothing to fall back on.
  expect(await screen.findByText('4.25')).toBeTruthy();
});

test('a stake that came back counts once, as soon as a balance has changed', async () => {
  jest.spyOn(StakingApi, 'getGlobalProductList').mockReturnValue(NEVER);
  jest.spyOn(StakingApi, 'getProductList').mockReturnValue(of([ETH]));
  let amount = '2';
  const answer = () => of({ rows: [{ ...staked, profit: '0', product_id: 1, amount }], profit_24h: '0', profit: '0' });
  const read = jest.spyOn(StakingApi, 'getStakingBalanceV2').mockImplementation(answer);
  openPage(Page, {}, { accountInfo: { userId: 'ann' } });
  expect(await screen.findByText('2')).toBeTruthy();
  read.mockClear();
  amount = '0';
  act(() => showBalances(['10', '5']));
  // The same balances in another order, with the same sum of 15, are no change and cause no read.
  act(() => showBalances(['5', '10']));
  expect(read).not.toHaveBeenCalled();
  // Now the sum is 17, so the stakes are read at once and the coins that came back stop counting
  // as staked.
  act(() => showBalances(['12', '5']));
  expect(screen.getByText('0')).toBeTruthy();
  read.mockClear();
  for (let second = 0; second < 20; second++) {
    act(() => showBalances([String(second), '5']));
    act(() => jest.advanceTimersByTime(1000));
  }
  // The balance changes 20 times, once a second, but that leads to just two reads: changes in
  // quick succession share one.
  expect(read).toHaveBeenCalledTimes(2);
});
