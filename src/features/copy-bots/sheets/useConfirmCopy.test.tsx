/*
 * Presses through the question before a copy and checks what follows: its texts, whether a copy
 * starts, and what is reported. The steps that send orders are mocked, while the hook's own
 * payment step runs for real, because the mocked start calls it as the real one does. Each test
 * opens a page with one button, lets the question appear, and then presses one of its actions.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { SwapDeal } from '@/core/swap/swapDeal';
import { ErrorGenerate } from '@/lib/common/failure';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { reportRecord } from '@/platform/reportRecord';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { useConfirmCopy } from './useConfirmCopy';

const mockCreate = jest.fn();
jest.mock('./startCopy', () => ({
  // It has to fail when nothing was paid. If it resolved, the hook would report a copy as created
  // and close the sheet, and `onChanged` would never be called.
  startCopy: async (_wish: unknown, pay: () => Promise<unknown>) => {
    if (!(await pay())) throw new Error('not paid');
    await mockCreate();
  },
}));
const mockChange = jest.fn();
jest.mock('./changeCoin', () => ({ changeCoin: () => mockChange() }));
jest.mock('@/features/trading', () => ({ useMarketChecks: () => async () => true }));

const bot = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  order_status: 'open',
  investment_token: 'USDT',
  precision: 2,
  invest_min: '50',
} as unknown as WireCopyBot;

const onChanged = jest.fn();

function Page({ deal }: { deal?: SwapDeal }) {
  const confirm = useConfirmCopy(bot, { amount: '100', facts: [], note: '', deal }, onChanged);
  return (
    <Text testID="ask" onPress={() => void confirm()}>
      Copy
    </Text>
  );
}

beforeEach(() => {
  jest.useFakeTimers();
  // The bot is told as open, or the payment step would stop before any coin is changed.
  jest.spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder').mockReturnValue(of(bot));
  jest.spyOn(copyTradeReads, 'queryBotStatisticOverview').mockReturnValue(of({ rota: '0.1' }));
});
afterEach(settle);

test('an unknown share of the profit isn’t told as none', async () => {
  openPage(Page);
  fireEvent.press(screen.getByTestId('ask'));
  await act(async () => {});
  // The bot above has neither a share nor an owner's name, so both texts are the ones for unknown
  // values.
  expect(screen.getByText('-- of the profit', hidden)).toBeTruthy();
  expect(screen.getByText('Someone', hidden)).toBeTruthy();
  fireEvent.press(screen.getByTestId(overlayIds.action(0), hidden));
});

// The question named 100 USDT. With 99.9 the payment step gives nothing, no copy starts, and the
// sheet is told of the new coin; exactly 100 is enough, since only a lower sum is turned down.
test.each([
  ['starts no copy if it brings less than the question named', '99.9', 0],
  ['starts one if it brings that much', '100', 1],
])('a changed coin %s', async (_what, received, copies) => {
  mockCreate.mockReset();
  onChanged.mockReset();
  mockChange.mockResolvedValue({ state: 'done', given: 0.2, received });
  const symbol = { base: 'ETH', quote: 'USDT', precision: 2 };
  // Without an estimate the question isn't ready, so its action couldn't be relied on to send
  // anything.
  const estimate = { quantityDisplay: '101', paidPrice: '505' };
  const deal = { from: 'ETH', to: 'USDT', symbol, isBuy: false, amount: '0.2', spread: 0.001, estimate };
  openPage(() => <Page deal={deal as unknown as SwapDeal} />);
  fireEvent.press(screen.getByTestId('ask'));
  await act(async () => {});
  fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden));
  await act(async () => {});
  expect(mockCreate).toHaveBeenCalledTimes(copies);
  expect(onChanged.mock.calls).toEqual(copies ? [] : [['0.2 ETH', '99.9']]);
});

test.each([
  ['started', async () => {}, { result: 'success' }],
  ['refused', () => Promise.reject(ErrorGenerate.generateError(619, 'full')), { result: 'failed', failed_reason: 619 }],
])('a copy that was %s is reported as such, after what was agreed to', async (_how, create, result) => {
  mockCreate.mockImplementation(create);
  // Records of earlier tests would otherwise be found as well, and the map below keeps just the
  // last record of each name.
  reportRecord.clear();
  openPage(Page);
  fireEvent.press(screen.getByTestId('ask'));
  await act(async () => {});
  fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden));
  await act(async () => {});
  const events = new Map(reportRecord.list().map(({ values: [name, values] }) => [name, values]));
  const agreed = { order_id: '7', investment: '100', available_balance: -1 };
  expect(events.has('fw_invest_v2_normal')).toBe(true);
  expect(events.get('fw_invest_confirm')).toEqual(expect.objectContaining(agreed));
  expect(events.get('copybot_create_result')).toEqual(expect.objectContaining({ order_id: '7', ...result }));
});
