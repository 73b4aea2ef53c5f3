import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { NEVER, of, throwError } from 'rxjs';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { StakingOpType, type WireStakingOperation, type WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden, isShown } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import StakingDetailPage from './StakingDetailPage';

const offline = () => throwError(() => new Error('offline'));
const pageOf = <T,>(...rows: T[]) => of({ rows, pagination: { cur_page: 1, page_size: 10, total_pages: 1 } });
// No word is agreed for the status of a reward.
const reward: WireStakingOperation = {
  ...{ id: '1', txid: '1', product_id: 1, coin: 'ETH', amount: '0.5', status: 'issued', timestamp: 1 },
  op_type: StakingOpType.ISSUE_PROFIT,
};

test('what was paid is told as soon as it can be read, whatever else can’t', async () => {
  jest.spyOn(StakingApi, 'getProductDetail').mockReturnValue(of({ max_amount: '1' } as WireStakingProductDetail));
  for (const call of [
    'getStakingBalanceV2',
    'getActiveStaking',
    'getUnderRedeem',
    'getUserUnclaimedProfit',
    'getUserStakingPredictedProfit',
  ] as const) {
    jest.spyOn(StakingApi, call).mockImplementation(offline);
  }
  jest.spyOn(StakingApi, 'getUserStakingHistory').mockReturnValue(pageOf());
  const history = jest.spyOn(StakingApi, 'getUserStakingProfitHistory').mockImplementation(offline);
  openPage(
    StakingDetailPage,
    { productData: { productId: 1, coin: 'ETH', period: 0 } },
    { accountInfo: { userId: 'ann' } },
  );
  const [, retry] = await screen.findAllByTestId(listIds.retry);
  history.mockReturnValue(pageOf(reward));
  if (retry) fireEvent.press(retry);
  const row = await screen.findByTestId(stakingIds.operation(StakingOpType.ISSUE_PROFIT));
  expect(within(row).getByText('+0.5 ETH')).toBeTruthy();
});

test('right after a stake nobody hears that there is nothing to take out', async () => {
  jest.spyOn(StakingApi, 'getProductDetail').mockReturnValue(of({ max_amount: '1' } as WireStakingProductDetail));
  jest.spyOn(StakingApi, 'getStakingBalanceV2').mockReturnValue(of({ rows: [], profit: '0', profit_24h: '0' }));
  const active = jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([]));
  openPage(
    StakingDetailPage,
    { productData: { productId: 1, coin: 'ETH', period: 0 } },
    { accountInfo: { userId: 'ann' } },
  );
  const redeem = await screen.findByTestId(stakingIds.redeem);
  active.mockReturnValue(NEVER);
  act(() => stakingChanged.next());
  fireEvent.press(redeem);
  expect(await screen.findByTestId(overlayIds.sheet, hidden)).toBeTruthy();
  expect(isShown(overlayIds.toast)).toBe(false);
});
