/*
 * Opens the page of a bot, and the action bar of its card, with a kind of bot registered for these
 * tests alone, and checks who is offered actions, when a bot is read again and what a link without
 * a usable bot shows. The registration, the bot and the two mock actions are made once at load and
 * shared by the tests. Before each test the timers become fake and the bot's pair gets a price.
 * Tests that replace `useBot` restore it as their last step.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/core/navigation/navigate';
import { navigationIds } from '@/core/navigation/testIds';
import * as liveOrders from '@/core/orders/liveOrderHooks';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import type { BotView } from '../BotKind';
import { OrderCardActionBar } from '../card/OrderCardActionBar';
import { registerBotKind } from '../kinds';
import { botIds } from '../testIds';
import BotDetailPage from './BotDetailPage';

const { gridV3 } = ExchangeOrderType;
const stop = jest.fn();
const move = jest.fn();
const view: BotView<typeof gridV3> = {
  usePicture: () => ({ slogan: '', results: [], facts: [] }),
  CardBody: () => null,
  // The tests wait for this text, since it appears only when the bot is known and its view has
  // loaded.
  Detail: ({ bot }) => <Text>{`inside ${bot.id}`}</Text>,
  workOf: () => undefined,
  stop,
  more: (bot) => [{ type: 'move', name: 'bot_stop', icon: 'stop', run: () => move(bot) }],
};
// The view comes from an async `load`, so a page first shows its loading state and the tests have
// to wait with `findBy` queries.
registerBotKind({
  orders: { [gridV3]: { name: 'grid_trading_v3', load: async () => ({ default: view }) } },
  forms: {},
  lines: {},
});

const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.gridV3, { status: 'running' })) as BotOrder<typeof gridV3>;
const named = { orderId: bot.id, orderType: bot.orderType };

beforeEach(() => {
  jest.useFakeTimers();
  const { exchange: e = 'zorvik.v2', base: b, quote: q } = bot;
  getGlobalQuotationSocketMgr()
    .getTickerWebSocket()
    .handleTickerData([{ e, b, q, p: '60000' }]);
});
afterEach(settle);

test.each([
  ['its owner', {}, 1],
  ['somebody who only follows it', { fromCopyTrade: true }, 0],
])('the page of a bot offers %s what can be done with it', async (_who, params, offers) => {
  openPage(BotDetailPage, { ...named, orderInfo: bot, ...params });
  expect(await screen.findByText(`inside ${bot.id}`)).toBeTruthy();
  expect(screen.queryAllByTestId(botIds.pageMore)).toHaveLength(offers);
});

test("a link to somebody else's bot that is opened over the page of one's own makes nobody its owner", async () => {
  const userId = String(bot.userId);
  // The bot's own id comes back with the signed-in user's id, and another id with `undefined`. The
  // page compares ids as strings, so the second bot counts as somebody else's.
  jest.spyOn(liveOrders, 'useBot').mockImplementation(({ orderId: id }) => {
    const gridOrder = { ...bot, id, userId: id === bot.id ? userId : undefined };
    return { isReloading: false, reload: () => {}, data: { gridOrder } } as never;
  });
  // No `orderInfo` is handed over here, because with it the page would not compare the user ids.
  openPage(BotDetailPage, named, { accountInfo: { userId } });
  expect(await screen.findByText(`inside ${bot.id}`)).toBeTruthy();
  expect(screen.queryAllByTestId(botIds.pageMore)).toHaveLength(1);
  // Only the parameters change and the route stays open, so this covers the `key` that makes the
  // page start anew for another bot.
  act(() => navigationRef.navigate('main', { ...named, orderId: 'theirs' }));
  expect(await screen.findByText('inside theirs')).toBeTruthy();
  expect(screen.queryAllByTestId(botIds.pageMore)).toHaveLength(0);
  jest.restoreAllMocks();
});

test.each([
  ["somebody else's running bot", { userId: undefined }, 3],
  ['one that has ended', { userId: undefined, isRunning: false }, 0],
  ["the user's own, of which the exchange tells", {}, 0],
])('a link to %s reads it again by the clock, or not', async (_whose, changes, reads) => {
  const reload = jest.fn();
  const data = { gridOrder: { ...bot, ...changes } };
  jest.spyOn(liveOrders, 'useBot').mockReturnValue({ isReloading: false, reload, data } as never);
  openPage(BotDetailPage, named, { accountInfo: { userId: String(bot.userId) } });
  // The page reads every 10,000 ms and first after one full period, so 30,000 ms give reads at 10,
  // 20 and 30 seconds, which makes 3.
  await act(async () => jest.advanceTimersByTime(30_000));
  expect(reload).toHaveBeenCalledTimes(reads);
  jest.restoreAllMocks();
});

test('links name a bot in the words of the service, and a type that is not built yet says so', async () => {
  openPage(BotDetailPage, { qv_order_id: bot.id, qv_order_type: gridV3, orderInfo: bot });
  expect(await screen.findByText(`inside ${bot.id}`)).toBeTruthy();
  screen.unmount();
  // This type passes `isBotType` but has no registered kind, while the type below already fails
  // `isBotType`.
  openPage(BotDetailPage, { ...named, orderType: 'smart_copy' });
  expect(screen.getByTestId(navigationIds.comingSoon)).toBeTruthy();
  screen.unmount();
  openPage(BotDetailPage, { ...named, orderType: 'no_such_bot' });
  expect(screen.getByText(/This bot doesn't exist/)).toBeTruthy();
});

test('the actions of a card get the bot with its profit', async () => {
  openPage(() => <OrderCardActionBar bot={bot} />);
  fireEvent.press(await screen.findByTestId(botIds.stop));
  fireEvent.press(screen.getByTestId(botIds.more));
  settle();
  fireEvent.press(screen.getByTestId(botIds.operation('move'), hidden));
  // `stop` gets the bot straight from the view and `move` through `run`, so the first argument of
  // both is compared. A missing profit fails too, since `Number.isFinite(undefined)` is false.
  const given = [stop, move].map((action) => action.mock.calls[0]?.[0].exchangeGridV3Order.totalProfit);
  expect(given.every(Number.isFinite)).toBe(true);
});
