import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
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
  startCopy: async (_wish: unknown, pay: () => Promise<unknown>) => {
    await pay();
    await mockCreate();
  },
}));

const bot = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  order_status: 'open',
  investment_token: 'USDT',
  invest_min: '50',
} as unknown as WireCopyBot;

function Page() {
  const confirm = useConfirmCopy(bot, { amount: '100', facts: [], note: '' });
  return (
    <Text testID="ask" onPress={() => void confirm()}>
      Copy
    </Text>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(settle);

test.each([
  ['started', async () => {}, { result: 'success' }],
  ['refused', () => Promise.reject(ErrorGenerate.generateError(619, 'full')), { result: 'failed', failed_reason: 619 }],
])('a copy that was %s is reported as such, after what was agreed to', async (_how, create, result) => {
  mockCreate.mockImplementation(create);
  jest.spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder').mockReturnValue(of(bot));
  jest.spyOn(copyTradeReads, 'queryBotStatisticOverview').mockReturnValue(of({ rota: '0.1' }));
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
