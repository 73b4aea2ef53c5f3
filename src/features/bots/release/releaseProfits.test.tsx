/*
 * Checks the release of profit from the request to what the user is told, with a fake exchange and
 * fake time. The release helper gives each bot its place in the list as order id, and the fake
 * calls use that id to find the answer and the record for it. The tests then look at three traces:
 * the amounts passed to navigate, the texts on the screen and the calls of onUnfinished. The last
 * test leaves transfers aside and checks the figures that profitFigures offers beforehand.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { WireBotTransfer, WireTransferAnswer, WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { botIds } from '../testIds';
import { profitFigures } from './profitFigures';
import { profitTransfer, releaseProfits } from './releaseProfits';

/**
 * Jest lifts the mock below above the imports, and lets its factory use an outside variable only
 * if the name begins with "mock".
 */
const mockNavigate = jest.fn();
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  // The wrapper reads mockNavigate when it is called, not when the factory runs. At that time the
  // constant may not be set yet.
  navigate: (...of: unknown[]) => mockNavigate(...of),
}));

/**
 * A timeout leaves open whether the money has moved, so the release has to count it as unknown,
 * unlike the refusal below, after which the user may try again.
 */
const LOST = throwError(() => ErrorGenerate.generateError(TIME_OUT, 'timeout'));
const REFUSED = throwError(() => ErrorGenerate.generateError(-30003, 'closed'));
const taken = (transfer_id: string) => of({ transfer_id });

/** Takes 2 out of each bot. `answer` is the exchange's answer for a bot, `status` how its transfer then stands. */
async function release(
  ...bots: {
    coin: string;
    named?: string;
    answer: Observable<WireTransferAnswer>;
    status?: string;
    /** Fields that the transfer's record lacks. */
    lacks?: Partial<Record<'amount' | 'coin', undefined>>;
    bot?: BotOrder;
  }[]
) {
  openPage(() => null);
  // The id is the bot's index as text, so Number(id) finds the answer that belongs to it.
  const transferProfit = jest.fn((_type: string, id: string, _transfer: WireBotTransfer) => bots[Number(id)]?.answer);
  const queryTransferRecord = (_type: string, id: string) => {
    // The fields in lacks are spread last and set amount or coin to undefined. Destructuring
    // defaults apply to undefined, so releasedAmounts then falls back on the transfer itself.
    const { coin = '', status = 'success', lacks } = bots[Number(id)] ?? {};
    const record = { type: 'profit', direction: 'out', amount: '2', coin, create_time: 1, transfer_id: id, status };
    return of([{ ...record, ...lacks } as WireTransferRecord]);
  };
  const api = { transferProfit, queryTransferRecord } as unknown as TradeAPI;
  const onUnfinished = jest.fn();
  const transfers = bots.map(({ coin, named }, id) =>
    profitTransfer({ orderId: String(id), orderType: 'grid_v4' }, '2', coin, named),
  );
  // Joins the key and its values, so that a test can read both: "batch_release_success_toast 3 3"
  // is 3 successes out of 3.
  const $st = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ');
  // The release isn't awaited: with a pending or silent bot it ends only after the clock is moved
  // on, which the tests do once this helper has returned.
  await act(
    async () =>
      void releaseProfits(
        transfers,
        { api, sheet: appSheet(), $st },
        { bots: bots.flatMap(({ bot }) => bot ?? []), onUnfinished },
      ),
  );
  return { transferProfit, onUnfinished };
}

const celebrated = () => mockNavigate.mock.calls.map(([, { profitAndQuotes }]) => profitAndQuotes);
const wait = (ms: number) => act(async () => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  jest.useFakeTimers();
  installTestDependency();
  mockNavigate.mockClear();
});
afterEach(settle);

test('what comes out of several bots is added up by coin', async () => {
  // The two USDT transfers of 2 make 4. USDT stands before BTC because it came first.
  await release(
    { coin: 'USDT', answer: taken('0') },
    { coin: 'BTC', answer: taken('1') },
    { coin: 'USDT', answer: taken('2') },
  );
  expect(celebrated()).toEqual([
    [
      ['4', 'USDT'],
      ['2', 'BTC'],
    ],
  ]);
  expect(screen.getByText('batch_release_success_toast 3 3', hidden)).toBeTruthy();
});

test('what a record leaves out is what was sent, in the coin that the user was told', async () => {
  const lacks = { amount: undefined, coin: undefined };
  // The first bot's request says USDT, but the user was told BTC, and that name wins. The second
  // has no name of its own and keeps the coin of its request.
  await release({ coin: 'USDT', named: 'BTC', answer: taken('0'), lacks }, { coin: 'USDT', answer: taken('1'), lacks });
  expect(celebrated()).toEqual([
    [
      ['2', 'BTC'],
      ['2', 'USDT'],
    ],
  ]);
});

test('what a copy gives out is celebrated without the part that goes to somebody else', async () => {
  // The id has to be "0", which the helper gives to the first transfer. Otherwise the copy isn't
  // found and the whole 2 would count: with it, 2 − 2 × 0.1 = 1.8.
  const copy = TradeUtils.convertToExchangeOrder({
    ...changedBot(SERVER_BOTS.gridV4, { share_ratio: '0.1' }),
    qv_order_id: '0',
  }) as BotOrder;
  await release({ coin: 'USDT', answer: taken('0'), bot: copy });
  expect(celebrated()).toEqual([[['1.8', 'USDT']]]);
});

test("nothing is celebrated or sent again when no bot gave out anything, and what isn't known is said", async () => {
  const { transferProfit, onUnfinished } = await release(
    { coin: 'USDT', answer: REFUSED },
    { coin: 'USDT', answer: LOST },
  );
  expect(celebrated()).toEqual([]);
  // The query turns the line break between the count and the remark into a space before it
  // compares, so the pattern has a space there.
  expect(screen.getByText(/^batch_release_success_toast 0 2 \w+/, hidden)).toBeTruthy();
  expect(screen.getByText('bot_transfer_unknown', hidden)).toBeTruthy();
  // One call covers the whole release. The refusal alone would also cause it, as it is made
  // whenever no amount has arrived.
  expect(onUnfinished).toHaveBeenCalledTimes(1);
  await wait(60_000);
  // These are the first requests, one for each bot. A minute later there is still no third.
  expect(transferProfit).toHaveBeenCalledTimes(2);
});

test('bots that never answer hold nobody up', async () => {
  await release({ coin: 'USDT', answer: taken('0') }, { coin: 'USDT', answer: taken('1'), status: 'pending' });
  // The button to stop waiting comes after 8 seconds, not a millisecond earlier. Pressing it
  // settles the release with what has arrived: one bot of two.
  await wait(7999);
  expect(screen.queryByTestId(botIds.stopWaiting)).toBeNull();
  await wait(1);
  fireEvent.press(screen.getByTestId(botIds.stopWaiting));
  await wait(0);
  expect(celebrated()).toEqual([[['2', 'USDT']]]);
  expect(screen.getByText('batch_release_success_toast 1 2\ntransfer_still_pending', hidden)).toBeTruthy();

  await release({ coin: 'USDT', answer: NEVER }, { coin: 'USDT', answer: NEVER });
  // Two bots get 10 seconds each, so the wait ends by itself at 20,000 ms.
  await wait(19_999);
  expect(screen.getByTestId(botIds.moving, hidden)).toBeTruthy();
  await wait(1);
  expect(screen.queryByTestId(botIds.moving, hidden)).toBeNull();
});

test('a bot offers what it has earned and not given out, as far as the exchange can give it now', () => {
  const bot = TradeUtils.convertToExchangeOrder(
    changedBot(SERVER_BOTS.gridV4, { grid_profit: '12.5', profit_withdrawn: '4', profit_reinvest: '1' }),
  ) as BotOrder;
  // Without an offer, 12.5 earned less 4 withdrawn leaves 8.5. Of those 4, the reinvested 1
  // doesn't count as drawn, which gives 3.
  const plain = profitFigures([bot]);
  expect([plain.extractable, plain.drawn, plain.coin].map(String)).toEqual(['8.5', '3', 'USDT']);
  const offer = { orderId: bot.id, orderType: bot.orderType, maxAmount: '2.123456789', withdrawCurrency: 'BTC' };
  const capped = profitFigures([bot], [{ ...offer, base: 'BTC', quote: 'USDT', symbol: 'BTC/USDT' }]);
  // The offer replaces the 8.5 and is cut to 8 places. Rounding to the nearest would give
  // 2.12345679, more than the exchange has offered.
  expect([capped.extractable, capped.coin].map(String)).toEqual(['2.12345678', 'BTC']);
  // The records of early grids count the profit that was taken out, too. Their fees come off here.
  const early = changedBot(SERVER_BOTS.gridV3, { grid_profit: '12.5', profit_withdrawn: '4' });
  expect(String(profitFigures([TradeUtils.convertToExchangeOrder(early) as BotOrder]).extractable)).toBe('8.35');
});
