import { screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { DAY } from '@/lib/common/durations';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { groupProducts, readStake } from '@/lib/earn/stakingFigures';
import type { WireActiveStake } from '@/lib/earn/wireStaking';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import StakingSection from './StakingSection';

const PRODUCT = { product_id: 5, coin: 'SOL', lock_days: 30, apr: '0.05', extra_apr: '0.01' };
const stakeEndingIn = (days: number) =>
  readStake({
    ...{ txid: String(days), product_id: 5, coin: 'SOL', amount: '1', days: 30 },
    maturity: new Date(Date.now() + days * DAY).toISOString(),
  } as WireActiveStake);

test.each([
  ['a term that is over earns no rate', '2', [-1, -2], 'Term over', '5%'],
  ['a stake that still earns has its rate', '2', [-1, 3], '5%', 'Term over'],
  ['coins that are on their way out earn no rate', '2', [], 'On its way', '5%'],
  ['rewards are told of when nothing is staked any more', '0', [], '0.25 SOL of rewards to claim', 'Term over'],
])('%s', async (_, amount, days, shown, hidden) => {
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of(days.map(stakeEndingIn)));
  jest.spyOn(StakingApi, 'getUserUnclaimedProfit').mockReturnValue(of({ amount: '0.25' }));
  const row = { product_id: 5, coin: 'SOL', amount, profit_24h: '0', profit: '0.25' };
  const products = { data: groupProducts([PRODUCT], { rows: [row] }), isReloading: false, reload: () => {} };
  openPage(() => <StakingSection products={products} />, {}, { accountInfo: { userId: 'ann' } });
  expect(await screen.findByText(shown)).toBeTruthy();
  expect(screen.queryByText(hidden)).toBeNull();
  expect(screen.getByTestId(stakingIds.product(5)).props.accessibilityLabel).toContain(shown);
});
