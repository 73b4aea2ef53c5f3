import { act, screen } from '@testing-library/react-native';
import { NEVER, of, throwError } from 'rxjs';
import { useStakedCoins } from '@/core/staking/useStakedCoins';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireStakingProduct } from '@/lib/earn/wireStaking';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';

const ETH: WireStakingProduct = { product_id: 1, coin: 'ETH', lock_days: 0, apr: '0.03' };
const staked = { coin: 'ETH', amount: '2', profit_24h: '0.1', profit: '0.5' };

function Page() {
  const coin = useStakedCoins()('ETH');
  return <Text testID="staked">{typeof coin === 'object' ? coin.amount : coin}</Text>;
}

beforeEach(() => jest.useFakeTimers());

test('rewards that can’t be read don’t hide what is staked, and count as soon as they can', async () => {
  jest.spyOn(StakingApi, 'getGlobalProductList').mockReturnValue(NEVER);
  jest.spyOn(StakingApi, 'getProductList').mockReturnValue(of([ETH, { ...ETH, product_id: 2 }]));
  const rows = [1, 2].map((product_id) => ({ ...staked, product_id }));
  jest.spyOn(StakingApi, 'getStakingBalanceV2').mockReturnValue(of({ rows, profit_24h: '0', profit: '0' }));
  let isOnline = false;
  jest
    .spyOn(StakingApi, 'getUserUnclaimedProfit')
    .mockImplementation((_, id) =>
      id === 1 || isOnline ? of({ amount: '0.25' }) : throwError(() => new Error('offline')),
    );
  openPage(Page, {}, { accountInfo: { userId: 'ann' } });
  expect(await screen.findByText('4.25')).toBeTruthy();
  isOnline = true;
  act(() => jest.advanceTimersByTime(20_000));
  expect(screen.getByText('4.5')).toBeTruthy();
});
