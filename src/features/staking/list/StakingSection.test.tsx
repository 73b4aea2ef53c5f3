/*
 * Renders the staking section with one product and checks which notes its row shows in different
 * states of the user's stakes. The API calls are replaced by fixed answers, while grouping,
 * reading and drawing run for real. Each case names one text that must appear and one that must
 * not.
 */
import { screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { DAY } from '@/lib/common/durations';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { groupProducts, readStake } from '@/lib/earn/stakingFigures';
import type { WireActiveStake } from '@/lib/earn/wireStaking';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import StakingSection from './StakingSection';

/**
 * The rates are fractions: 0.05 has to appear as 5%, and 0.01 as the +1% bonus.
 */
const PRODUCT = { product_id: 5, coin: 'SOL', lock_days: 30, apr: '0.05', extra_apr: '0.01' };
/**
 * A negative number puts the end of the term in the past, so -1 is a stake that was over a day
 * ago.
 */
const stakeEndingIn = (days: number) =>
  readStake({
    ...{ txid: String(days), product_id: 5, coin: 'SOL', amount: '1', days: 30 },
    maturity: new Date(Date.now() + days * DAY).toISOString(),
  } as WireActiveStake);

// The columns are the test's name, the staked amount, the days until each stake ends, the quota
// left for the product, the text to find and the text that must be absent.
test.each([
  ['a term that is over is told under the rate', '2', [-1, -2], '1', 'Term over', 'On its way'],
  ['a stake that still earns has the rate alone', '2', [-1, 3], '1', '+1% bonus', 'Term over'],
  ['coins are told to be on their way out', '2', [], '1', 'On its way', 'Term over'],
  ['rewards are told of when nothing is staked any more', '0', [], '1', '0.25 SOL of rewards to claim', 'Term over'],
  ['nobody can stake any more', '0', [], '0.000', 'Sold out', 'On its way'],
  ['there is room for somebody else', '0', [], '1', '0.25 SOL of rewards to claim', 'Sold out'],
])('%s', async (_, amount, days, left, shown, hidden) => {
  // The user's own quota is 0 in each case, so the last one proves that it alone doesn't make a
  // product sold out. The value '0.000' checks that the quota is compared as a number, not as the
  // text '0'.
  const quota = { product_id: 5, product_quota_available: left, user_quota_available: '0' };
  jest.spyOn(StakingApi, 'getUserQuota').mockReturnValue(of([quota]));
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of(days.map(stakeEndingIn)));
  jest.spyOn(StakingApi, 'getUserUnclaimedProfit').mockReturnValue(of({ amount: '0.25' }));
  const row = { product_id: 5, coin: 'SOL', amount, profit_24h: '0', profit: '0.25' };
  const products = { data: groupProducts([PRODUCT], { rows: [row] }), isReloading: false, reload: () => {} };
  openPage(() => <StakingSection products={products} />, {}, { accountInfo: { userId: 'ann' } });
  // Waits for the mocked answers to arrive; the checks after it can then read the screen directly.
  expect(await screen.findByText(shown)).toBeTruthy();
  expect(screen.getByText('5%')).toBeTruthy();
  expect(screen.queryByText(hidden)).toBeNull();
  // The note must also reach screen readers, whose label is built apart from the visible texts.
  expect(screen.getByTestId(stakingIds.product(5)).props.accessibilityLabel).toContain(shown);
});
