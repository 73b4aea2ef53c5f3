/*
 * Opens the whole product page with mocked staking calls and follows how its readings affect one
 * another. The tests cover a reward list that recovers while other readings still fail, a press on
 * redeem while the stakes are being read again, and lists that go on loading until a tall window
 * is full. Each test sets up its answers before it opens the page, because the page starts reading
 * as soon as it is mounted.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { NEVER, of, throwError } from 'rxjs';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { type HistoryQuery, StakingApi } from '@/lib/earn/stakingCalls';
import { StakingOpType, type WireStakingOperation, type WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden, isShown } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { stakingIds } from '../testIds';
import StakingDetailPage from './StakingDetailPage';

const offline = () => throwError(() => new Error('offline'));
/**
 * By default this is the first page of one, so a list that gets it has no older records to ask
 * for.
 */
const pageOf = <T,>(...rows: T[]) => of({ rows, pagination: { cur_page: 1, page_size: 10, total_pages: 1 } });
// No word is agreed for the status of a reward.
const reward: WireStakingOperation = {
  ...{ id: '1', txid: '1', product_id: 1, coin: 'ETH', amount: '0.5', status: 'issued', timestamp: 1 },
  op_type: StakingOpType.ISSUE_PROFIT,
};

test('what was paid is told as soon as it can be read, whatever else can’t', async () => {
  jest.spyOn(StakingApi, 'getProductDetail').mockReturnValue(of({ max_amount: '1' } as WireStakingProductDetail));
  // These readings fail for the whole test. Only the product's details and the history of stakes
  // answer, so the rewards have to appear without the rest.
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
  // The buttons are told apart by their place on the page: the second one is pressed. The history
  // gets its good answer before that, so that the repeated reading succeeds.
  const [, retry] = await screen.findAllByTestId(listIds.retry);
  history.mockReturnValue(pageOf(reward));
  if (retry) fireEvent.press(retry);
  const row = await screen.findByTestId(stakingIds.operation(StakingOpType.ISSUE_PROFIT));
  // The plus sign comes from the table of signs for operations, where issued profit has '+'.
  expect(within(row).getByText('+0.5 ETH')).toBeTruthy();
});

test('right after a stake nobody hears that there is nothing to take out', async () => {
  jest.spyOn(StakingApi, 'getProductDetail').mockReturnValue(of({ max_amount: '1' } as WireStakingProductDetail));
  jest.spyOn(StakingApi, 'getStakingBalanceV2').mockReturnValue(of({ rows: [], profit: '0', profit_24h: '0' }));
  // The first answer is an empty list, so the page starts out knowing of no stakes.
  const active = jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([]));
  openPage(
    StakingDetailPage,
    { productData: { productId: 1, coin: 'ETH', period: 0 } },
    { accountInfo: { userId: 'ann' } },
  );
  const redeem = await screen.findByTestId(stakingIds.redeem);
  // From here on a new reading of the stakes never ends. That holds the page in the moment after a
  // change, when the old empty list is out of date and the new one isn't there yet.
  active.mockReturnValue(NEVER);
  act(() => stakingChanged.next());
  fireEvent.press(redeem);
  expect(await screen.findByTestId(overlayIds.sheet, hidden)).toBeTruthy();
  // The sheet has opened by now, so a toast saying that there is nothing to redeem would already
  // show.
  expect(isShown(overlayIds.toast)).toBe(false);
});

test('a tall window loads older records until it is full, in each of the two lists', async () => {
  jest.spyOn(StakingApi, 'getActiveStaking').mockReturnValue(of([]));
  // Answers with the page that was asked for, out of three. The page number serves as the row's
  // id, so that rows of different pages have different keys.
  const page = (op_type: StakingOpType) => (query: HistoryQuery) =>
    of({
      rows: [{ ...reward, op_type, id: `${query.page_no}`, status: 'success' }],
      pagination: { cur_page: query.page_no, page_size: 10, total_pages: 3 },
    });
  const rewards = jest.spyOn(StakingApi, 'getUserStakingProfitHistory');
  // Spying again on a method that is already mocked returns the same mock with its earlier calls.
  // They are cleared because this test counts calls exactly.
  rewards.mockClear().mockImplementation(page(StakingOpType.ISSUE_PROFIT));
  const operations = jest.spyOn(StakingApi, 'getUserStakingHistory');
  operations.mockClear().mockImplementation(page(StakingOpType.STAKE));
  openPage(
    StakingDetailPage,
    { productData: { productId: 1, coin: 'ETH', period: 0 } },
    { accountInfo: { userId: 'ann' } },
  );
  const [list] = screen.UNSAFE_getAllByType(ScrollView);
  act(() => {
    // No real layout happens in a test, so the sizes are reported by hand: 500 of content in a
    // window 900 high leaves 400 empty. They are reported only once, so the list has to ask for
    // pages 2 and 3 without another event.
    list?.props.onLayout({ nativeEvent: { layout: { height: 900 } } });
    list?.props.onContentSizeChange(400, 500);
  });
  await waitFor(() => expect(rewards).toHaveBeenCalledTimes(3));
  // The list in the tab that isn't open has read its first page and no more, although the window
  // has room.
  expect(operations).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('Stakes'));
  // Changing the tab is enough to make the second list fill up, from one call to three, with the
  // sizes reported earlier.
  await waitFor(() => expect(operations).toHaveBeenCalledTimes(3));
});
