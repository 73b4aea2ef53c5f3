/*
 * Checks the text of the rate on the card for a bonus without an end, one that ends in a day and
 * one that ended a millisecond ago.
 */
import { screen } from '@testing-library/react-native';
import { DAY } from '@/lib/common/durations';
import type { StakingProductItem } from '@/lib/earn/stakingFigures';
import { openPage } from '@/ui/testing';
import { StakingAssetCard } from './AssetCard';

const ITEM: StakingProductItem = {
  ...{ productId: 5, coin: 'SOL', period: 30, apr: '0.05', extra: '0.01' },
  ...{ amount: '1', profit24h: '0', profit: '0' },
};

// The last pattern is closed by $, so bonus text left after "5% a year" would fail it. The rates
// come from ITEM: 0.05 reads as 5% and 0.01 as +1%.
test.each([
  ['without an end', undefined, /^5% a year \+1% bonus$/],
  ['until its end', Date.now() + DAY, /\+1% bonus until/],
  ['no longer', Date.now() - 1, /^5% a year$/],
])('a bonus stands beside the rate %s', (_, extraEndTime, text) => {
  const item = { ...ITEM, extraEndTime };
  openPage(() => <StakingAssetCard item={item} isSoldOut={false} onRedeem={jest.fn()} onStake={jest.fn()} />);
  expect(screen.getByText(text)).toBeTruthy();
});
