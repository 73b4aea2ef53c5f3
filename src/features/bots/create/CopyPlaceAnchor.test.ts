/*
 * Checks the two dialogs of askToEnd, with and without a similar bot of the user's own. Navigation
 * and the alert are mocked, and a made-up kind is registered for grid_v4 so that its stop call can
 * be observed.
 */
import { navigate } from '@/core/navigation/navigate';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { registerBotKind } from '../kinds';
import { askToEnd } from './CopyPlaceAnchor';

jest.mock('@/core/navigation/navigate', () => ({ navigate: jest.fn() }));
jest.mock('@/ui/sheets/commonAlertShow', () => ({ commonAlertShow: jest.fn() }));

const stop = jest.fn();
/**
 * The one fact ends up as the line 'Pair: BTC/USDT', since askToEnd joins title and value with a
 * colon.
 */
const view = { stop, facts: () => [['Pair', 'BTC/USDT']] };
/**
 * Translates each key to itself, so the expected texts hold keys such as grid_trading_v3.
 */
const desk = { $st: (key: string) => key } as never;
const order = TradeUtils.convertToExchangeOrder(SERVER_BOTS.gridV4) as BotOrder<'grid_v4'>;

beforeAll(() => {
  const bots = { name: 'grid_trading_v3', detail: () => [], load: async () => ({ default: view }) };
  registerBotKind({ orders: { grid_v4: bots }, forms: {}, lines: {} } as never);
});
// Forgets recorded calls, so that mock.calls[0] is the alert of the running test.
beforeEach(() => jest.clearAllMocks());

it("stops the user's own bot in the way of its kind, once they agree", async () => {
  await askToEnd({ order, isSimilarOrder: true }, desk);
  const [question] = jest.mocked(commonAlertShow).mock.calls[0] ?? [];
  expect(question?.content).toContain('grid_trading_v3 BTC/USDT\nPair: BTC/USDT');
  expect(stop).not.toHaveBeenCalled();
  question?.confirmActon?.();
  expect(stop).toHaveBeenCalledWith(order, desk);
  expect(navigate).toHaveBeenCalledWith('main.TRADE');
});

it('only tells of the end when there is no such bot', async () => {
  // With isSimilarOrder left out, undefined takes the same branch as false.
  await askToEnd({ order }, desk);
  expect(jest.mocked(commonAlertShow).mock.calls[0]?.[0]).toMatchObject({ singleButton: true });
});
