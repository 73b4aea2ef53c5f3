/*
 * Drives stopping, interrupting, closing, adding, reducing and fee withdrawal through the real
 * sheets and alerts, against a fake `api`. A test builds a bot from a server sample, starts an
 * action on an open page, presses the button that confirms, and then looks at which `api` calls
 * were made and with what. The fakes are shared by the whole file: their calls are cleared before
 * each test, but an implementation that a test installs stays. Tests that need a live record
 * replace `useBot` and send changes through `news`.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { BehaviorSubject, of, throwError } from 'rxjs';
import { useBot } from '@/core/orders/liveOrderHooks';
import type { Desk } from '@/features/bots';
import { botIds } from '@/features/bots/testIds';
import { ANY_GAP } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useSubject } from '@/lib/common/streamHooks';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { CoinTransferStatus } from '@/lib/trade/wireFunds';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { ArbitrageBot, UsdtArbitrage } from '../arbitrageBot';
import { interruptArbitrage, stopArbitrage } from './endWork';
import { openCloseSheet } from './FSACloseSheet';
import { openProfitSheet } from './FSAProfitWithdrawSheet';
import { openReduceSheet } from './FSAReducePositionSheet';
import { moveArbitrage } from './moveArbitrage';

// The page isn't in front, so the sheets follow no prices.
jest.mock('@/core/PageFocusManager', () => ({ usePageFocused: () => false }));
// The price is fixed, so the amount of fees that can be spared changes only with the bot's record.
jest.mock('../margin/useMarkPrice', () => ({ useMarkPrice: () => '60100' }));
// Returns no `data`, so the sheets work with the bot they were opened with. It is a `jest.fn` so
// that single tests can put a live record behind it.
jest.mock('@/core/orders/liveOrderHooks', () => ({
  ...jest.requireActual('@/core/orders/liveOrderHooks'),
  useBot: jest.fn(() => ({})),
}));

/**
 * Coins are listed here only when something is wrong with them, so two empty lists let everything
 * move.
 */
const ALL_OPEN = { spotCoins: [], futureCoins: [] };
/**
 * The prefix `query` has a meaning here: `sent` leaves out calls that begin with it, so a fake
 * that only reads must carry it. `transferProfit` and `queryTransferRecord` share the id '7',
 * which makes a transfer count as done when it is looked up.
 */
const api = {
  queryCoinTransferInfo: jest.fn((): unknown => of(ALL_OPEN)),
  changeOrderTriggerPrices: jest.fn((_change: object): unknown => of([])),
  cancelOrderObservable: jest.fn((_bot: object, _wish: object) => of('1')),
  interruptFsaAdjustPosition: jest.fn((_type: string, _id: string) => of('1')),
  transferProfit: jest.fn((_type: string, _id: string, _transfer: object) => of({ transfer_id: '7' })),
  queryTransferRecord: jest.fn(() => of([{ transfer_id: '7', status: 'success' }])),
};
/**
 * `$st` gives back the key, so texts made through the desk are compared as keys. Texts that a
 * sheet translates by itself appear in English.
 */
const desk = () => ({ api, sheet: appSheet(), $st: (key: string) => key }) as unknown as Desk;
/**
 * `data` uses the field names of the server and is laid over the sample before the conversion, so
 * the tests also pass through the real conversion.
 */
const botOf = (type: 'fsa' | 'cm_fsa', data: object) =>
  TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS[type], data)) as ArbitrageBot;
const running = { status: 'running' };

/** Runs something on an open page, and confirms the question that follows. */
async function confirmed(run: () => void): Promise<void> {
  // The button exists only once the coin check has answered and the question is up, so the press
  // has to come after `settle`. The same button id serves the alert and the close sheet.
  await act(async () => run());
  settle();
  await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  settle();
}
/**
 * Names come in the order in which `api` lists them, not in the order of the calls, and a name
 * appears once however often it was called.
 */
const sent = () =>
  Object.entries(api)
    .filter(([name, call]) => !name.startsWith('query') && call.mock.calls.length > 0)
    .map(([name]) => name);

beforeEach(() => {
  jest.useFakeTimers();
  // Forgets the calls but keeps implementations, including one that a test has set with
  // `mockImplementation`.
  jest.clearAllMocks();
  openPage(() => null);
});
afterEach(settle);

describe('a bot at work on its position', () => {
  // USDT-margined bots share one status for both changes and tell them apart by a flag.
  // Coin-margined bots have a status for each.
  const adding = { status: 'adjust_position', adding_position: true };
  const reducing = { status: 'adjust_position', reducing_position: true };
  const empty = { spot_position: '0', swap_position: '0', spot_fee: '0', swap_fee: '0' };

  // The first three rows end in the alert of `interruptArbitrage`. The last three count as
  // opening, so the close sheet comes up instead and its button is the one that gets pressed.
  test.each([
    ['fsa', adding, ['interruptFsaAdjustPosition']],
    ['fsa', reducing, ['interruptFsaAdjustPosition']],
    ['cm_fsa', { status: 'add_position' }, ['interruptFsaAdjustPosition']],
    // A bot that still opens its position is stopped, at a limit that lets it sell at once what it has bought.
    ['fsa', { status: 'open_position', opening_position: true }, ['changeOrderTriggerPrices', 'cancelOrderObservable']],
    ['cm_fsa', { status: 'open_position' }, ['changeOrderTriggerPrices', 'cancelOrderObservable']],
    ['fsa', { status: 'lock_currency', ...empty }, ['changeOrderTriggerPrices', 'cancelOrderObservable']],
  ] as const)('%s %j is interrupted with %j', async (type, data, calls) => {
    await confirmed(() => interruptArbitrage(botOf(type, data), desk()));
    expect(sent()).toEqual(calls);
  });

  test.each([
    ['gives back everything', '0', /^The bot has bought nothing yet/],
    ['sells what it has bought', '0.01', /^The bot has already put [\d.]+% of your investment/],
  ])('that is stopped while it opens %s', async (_, amount, text) => {
    // The amount is laid over `empty`, so the two cases differ only in what has been bought:
    // nothing, or 0.01 on both sides.
    const opening = { ...empty, status: 'open_position', opening_position: true };
    const bot = botOf('fsa', { ...opening, spot_position: amount, swap_position: amount });
    await act(async () => stopArbitrage(bot, desk()));
    settle();
    expect(screen.getByText(text, hidden)).toBeTruthy();
    await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(0), hidden)));
  });

  // The bot is adding here, yet the limit is the one for closing, because `stopArbitrage` goes to
  // the close sheet whatever change is under way.
  test('is closed whole when it is stopped, at the limit for closing', async () => {
    await confirmed(() => stopArbitrage(botOf('fsa', adding), desk()));
    expect(sent()).toEqual(['changeOrderTriggerPrices', 'cancelOrderObservable']);
    const limit = { priceType: 'close_price_diff_limit' };
    expect(api.changeOrderTriggerPrices).toHaveBeenCalledWith(expect.objectContaining(limit));
  });

  test('asks whether its owner wants to keep the coins when it is stopped', async () => {
    // `auto_settlement: false` marks a bot that earns coins. The choice between keeping and
    // converting is then offered, and keeping is sent as `convert_into_earn_coin: false`.
    const bot = botOf('cm_fsa', { status: 'reduce_position', auto_settlement: false });
    await act(async () => stopArbitrage(bot, desk()));
    settle();
    await act(async () => fireEvent.press(screen.getByTestId(botIds.coins(false), hidden)));
    await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
    expect(api.cancelOrderObservable).toHaveBeenCalledWith(bot, { convert_into_earn_coin: false });
  });
});

// Covers both lists: first a futures coin whose transfers are disabled, then a spot pair. Each
// `mockReturnValueOnce` serves one check, and the single assertion at the end holds for the stop
// and for the move.
test('nothing is sent while the coins of a bot can not move', async () => {
  const futureCoins = [{ coin: 'USDT', futureUsdtStatus: CoinTransferStatus.disabled }];
  api.queryCoinTransferInfo.mockReturnValueOnce(of({ spotCoins: [], futureCoins }));
  await act(async () => stopArbitrage(botOf('fsa', running), desk()));
  api.queryCoinTransferInfo.mockReturnValueOnce(of({ spotCoins: [{ base: 'BTC', quote: 'USDT' }], futureCoins: [] }));
  await act(async () => moveArbitrage(botOf('fsa', running), { direction: 'in', amount: '5', coin: 'USDT' }, desk()));
  expect(sent()).toEqual([]);
});

describe('money of a running bot', () => {
  const move = (bot: ArbitrageBot, wish: Parameters<typeof moveArbitrage>[1]) =>
    act(async () => moveArbitrage(bot, wish, desk()));
  const limits = () => api.changeOrderTriggerPrices.mock.calls.map(([change]) => change);

  // Limits are typed in percent and sent as fractions, with the sign turned for closing: 0.2
  // becomes 0.002 when money goes in and -0.002 when it comes out. `ANY_GAP` is sent as -1 when
  // money goes in.
  test.each([
    [{ direction: 'in', amount: '500', coin: 'USDT', limit: '0.2' }, 'open_price_diff_limit', '0.002'],
    [{ direction: 'in', amount: '500', coin: 'USDT', limit: ANY_GAP }, 'open_price_diff_limit', '-1'],
    [{ direction: 'out', amount: '0.15', coin: 'BTC', limit: '0.2' }, 'close_price_diff_limit', '-0.002'],
  ] as const)('%j moves after its gap is set', async (wish, priceType, triggerPrices) => {
    await move(botOf('fsa', running), wish);
    expect(limits()).toEqual([expect.objectContaining({ priceType, triggerPrices })]);
    const { direction, amount, coin } = wish;
    // The limit must not be part of the transfer, since it has already gone out in a call of its
    // own.
    expect(api.transferProfit.mock.calls[0]?.[2]).toEqual({ type: 'investment', direction, amount, coin });
  });

  test('stays when its gap is wrong or could not be set', async () => {
    const wish = { direction: 'out', amount: '0.15', coin: 'BTC' } as const;
    // An empty text is not the same as no limit: only `undefined` skips the check, so '' is
    // refused like '-' and '101'.
    for (const limit of ['', '-', '101']) await move(botOf('fsa', running), { ...wish, limit });
    expect(limits()).toEqual([]);
    // Now the limit is valid but the server refuses it. The stream ends in the error branch, so
    // the transfer is never sent.
    api.changeOrderTriggerPrices.mockReturnValueOnce(throwError(() => ({ code: -1, message: 'no' })));
    await move(botOf('fsa', running), { ...wish, limit: '0' });
    expect(sent()).toEqual(['changeOrderTriggerPrices']);
  });

  test('is paid in the coin that was picked', async () => {
    // Without a `limit` in the wish the bot keeps its own, which is why no limit is sent before
    // the transfer.
    await move(botOf('cm_fsa', running), { direction: 'in', amount: '200', coin: 'USDC' });
    expect(sent()).toEqual(['transferProfit']);
    expect(api.transferProfit.mock.calls[0]?.[2]).toMatchObject({ coin: 'USDC' });
  });

  // The transfer is already reported as a success here, but that is no proof that the bot has
  // sold, so the message may only say that the reduction has begun.
  test('is not said to be back while the bot may still wait to sell', async () => {
    await move(botOf('cm_fsa', running), { direction: 'out', amount: '200', coin: 'USDC' });
    act(() => jest.advanceTimersByTime(1100));
    expect(screen.getByTestId(overlayIds.toast, hidden)).toHaveTextContent('fsa_reducing_begun');
  });
});

test('a running bot gets its closing limit before it is closed, and is not closed without it', async () => {
  const bot = botOf('fsa', { ...running, close_price_diff_limit: '-0.001' });
  // Only the first attempt fails. The sheet stays open after it, so the second press meets the
  // default answer and goes through. The limit that is sent, -0.001, is the one from the bot's
  // record.
  api.changeOrderTriggerPrices.mockReturnValueOnce(throwError(() => ({ code: -1, message: 'no' })));
  await confirmed(() => openCloseSheet(bot, desk()));
  expect(api.cancelOrderObservable).not.toHaveBeenCalled();
  await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(api.changeOrderTriggerPrices).toHaveBeenLastCalledWith(expect.objectContaining({ triggerPrices: '-0.001' }));
  expect(api.cancelOrderObservable).toHaveBeenCalledTimes(1);
});

// Opposite rule to that for a running bot: here a limit that could not be set must not hold up the
// stop, whether the server said no or the request timed out.
test.each([
  ['is refused', { code: -1, message: 'no' }],
  ['has no answer', { code: 'ECONNABORTED', message: 'late' }],
])('a bot that opens is stopped also where its limit %s', async (_, failure) => {
  api.changeOrderTriggerPrices.mockReturnValueOnce(throwError(() => failure));
  await confirmed(() => openCloseSheet(botOf('fsa', { status: 'initialize' }), desk()));
  expect(api.cancelOrderObservable).toHaveBeenCalledTimes(1);
});

test('the owner of a bot that earns coins can keep them when it is closed', async () => {
  const bot = botOf('cm_fsa', { ...running, auto_settlement: false });
  await act(async () => openCloseSheet(bot, desk()));
  settle();
  await act(async () => fireEvent.press(screen.getByTestId(botIds.coins(false), hidden)));
  await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(api.cancelOrderObservable).toHaveBeenCalledWith(bot, { convert_into_earn_coin: false });
});

test('a coin-margined bot takes out what the field shows: whole contracts', async () => {
  // 0.02 coins at 50000 are 1000 dollars, well above both amounts tried. So 290 fails only because
  // it isn't a whole number of contracts, while 300 is.
  const bot = botOf('cm_fsa', { ...running, swap_position: '-0.02', swap_open_price: '50000' });
  await act(async () => openReduceSheet(bot, desk()));
  settle();
  const field = () => screen.getByTestId(botIds.amount, hidden);
  const confirm = async () => {
    await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
    settle();
  };
  fireEvent.changeText(field(), '290');
  await confirm();
  expect(sent()).toEqual([]);
  fireEvent.changeText(field(), '300');
  await confirm();
  expect(api.transferProfit.mock.calls[0]?.[2]).toMatchObject({ amount: '300' });
});

/** Changes of the bot that the exchange sends while its sheet is open. */
const news = new BehaviorSubject<object>({});
/**
 * Takes the place of `useBot`, so that each `news.next` renders the open sheet again with the new
 * record.
 */
const useNews = () => useSubject(news);

test('funding fees can be taken out as soon as the bot has the margin to spare', async () => {
  // The two bots differ only in their margin. With 200 nothing can be spared and the field stays
  // empty; with 300 it fills itself with 9, without the sheet being opened again.
  const withMargin = (swap_init_margin: string) => botOf('fsa', { ...running, leverage: '3', swap_init_margin });
  jest.mocked(useBot).mockImplementation(useNews as typeof useBot);
  await act(async () => openProfitSheet(withMargin('200') as UsdtArbitrage, desk()));
  settle();
  const field = () => screen.getByTestId(botIds.amount, hidden);
  expect(field()).toHaveDisplayValue('');
  act(() => news.next({ data: { gridOrder: withMargin('300') } }));
  expect(field()).toHaveDisplayValue('9');
  await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(api.transferProfit.mock.calls[0]?.[2]).toMatchObject({ direction: 'out', amount: '9' });
});

test('who stops a bot that has bought nothing is told when it buys meanwhile', async () => {
  // Only the spot side changes. Coins without any contracts are already enough for the sheet to
  // say that money has been put in.
  const opening = (amount: string) =>
    botOf('fsa', { status: 'open_position', spot_position: amount, swap_position: '0', spot_fee: '0', swap_fee: '0' });
  jest.mocked(useBot).mockImplementation(useNews as typeof useBot);
  // A `BehaviorSubject` keeps its last value, so the record from an earlier test would otherwise
  // be taken for this bot's.
  news.next({});
  await act(async () => stopArbitrage(opening('0'), desk()));
  settle();
  expect(screen.getByText(/You get your whole investment back/, hidden)).toBeTruthy();
  act(() => news.next({ data: { gridOrder: opening('0.01') } }));
  expect(screen.queryByText(/You get your whole investment back/, hidden)).toBeNull();
  expect(screen.getByText(/^The bot has already put/, hidden)).toBeTruthy();
});
