/*
 * Runs the whole dialogue for stopping a grid bot, from gridOrderCancel to the request, with a
 * fake trade API and a fixed price. Each test opens a page, lets stop() start the dialogue with a
 * chosen market state and debt, then presses buttons by test id. What counts is the text of the
 * two choices and the options that reach the cancel mock.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import type { SymbolState } from '@/lib/trade/api/marketCalls';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openPage, openStack } from '@/ui/testing';
import { botIds } from '../testIds';
import type { Debt } from './coinsAfterDebt';
import { gridOrderCancel } from './gridOrderCancel';

// The fixed price of 60,000 makes the amounts in the texts below predictable.
jest.mock('@/lib/quotation/tickerHooks', () => ({ useTicker: () => ({ latest: 60_000 }) }));

/**
 * Shared by all tests, so its calls are cleared before each one; otherwise the counts would add
 * up.
 */
const cancel = jest.fn((_bot: BotOrder, _options: object) => of('1'));

/** Presses Stop on a grid that holds 0.008 BTC and 521.1 USDT. */
async function stop(
  state: Observable<SymbolState>,
  data: object = {},
  debt?: Observable<Debt>,
  open = () => openPage(() => null),
): Promise<void> {
  open();
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.gridV4, data)) as BotOrder;
  const queryZorvikFeeRate = () => of({ makerFeeRate: 0.001, takerFeeRate: 0.002 });
  const api = {
    querySymbolStatus: () => state,
    cancelOrderObservable: cancel,
    queryZorvikFeeRate,
  } as unknown as TradeAPI;
  // Earning USDT means that the converting choice sells the BTC.
  const coins = { baseAmount: 0.008, quoteAmount: 521.1, earnCoin: 'USDT' };
  await act(async () => gridOrderCancel(bot, coins, { api, sheet: appSheet(), $st: (key) => key }, { debt }));
  settle();
  // Waits until the last choice has been read from storage.
  await act(async () => {});
}

const market = (status: SymbolStatus) => of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status });
const press = (testID: string) => {
  fireEvent.press(screen.getByTestId(testID, hidden));
  settle();
};
/**
 * Only the options of each request, since the bot itself isn't compared.
 */
const sent = () => cancel.mock.calls.map(([, options]) => options);

beforeEach(() => {
  jest.useFakeTimers();
  cancel.mockClear();
});
afterEach(settle);

test('says what comes back either way, after the fee of a sale, and keeps the coins unless told otherwise', async () => {
  await stop(market(SymbolStatus.normal));
  // 0.008 BTC at 60,000 is 480 USDT; less the fee of 0.001 that is 479.52, and with 521.1 it makes
  // 1,000.62.
  expect(screen.getByTestId(botIds.coins(true))).toHaveTextContent(/1,000.62 USDT/);
  expect(screen.getByTestId(botIds.coins(false))).toHaveTextContent(/0.008 BTC \+ 521.10 USDT/);
  press(overlayIds.action(1));
  // Nothing was picked, so this is the suggested choice: with nothing stored, the coins are kept.
  expect(sent()).toEqual([{ convert_into_earn_coin: false }]);
});

test('promises nothing of what was borrowed, and no figure while that is unknown', async () => {
  // The debt of 500 comes off the USDT first: 521.1 becomes 21.1, and 479.52 + 21.1 makes 500.62.
  await stop(market(SymbolStatus.normal), {}, of({ coin: 'USDT', amount: '500' }));
  expect(screen.getByTestId(botIds.coins(true))).toHaveTextContent(/500.62 USDT/);
  expect(screen.getByTestId(botIds.coins(false))).toHaveTextContent(/0.008 BTC \+ 21.10 USDT/);
  press(overlayIds.action(1));
  // A failed debt request turns into 'unknown', so neither choice may contain a digit.
  await stop(
    market(SymbolStatus.normal),
    {},
    throwError(() => new Error('no answer')),
  );
  expect(screen.getByTestId(botIds.coins(true))).not.toHaveTextContent(/\d/);
  expect(screen.getByTestId(botIds.coins(false))).not.toHaveTextContent(/\d/);
  press(overlayIds.action(1));
  // One request from each of the two dialogues: an unknown debt doesn't block stopping.
  expect(sent()).toHaveLength(2);
});

test("doesn't wait for a market that can't tell its state", async () => {
  // The state of the market never arrives, yet the dialogue has to open.
  await stop(NEVER);
  settle();
  await act(async () => {});
  press(overlayIds.action(1));
  expect(sent()).toHaveLength(1);
});

test('asks nothing over the page that a message has opened meanwhile', async () => {
  const state = new Subject<SymbolState>();
  await stop(state, {}, undefined, () => openStack({ Security: () => null }));
  // The user leaves first and the market answers afterwards; the order of these two steps is what
  // the test is about.
  await act(async () => navigate('Security'));
  await act(async () => void market(SymbolStatus.normal).subscribe(state));
  settle();
  expect(screen.queryByTestId(botIds.coins(true), hidden)).toBeNull();
});

test('asks again before it sells under maintenance', async () => {
  await stop(market(SymbolStatus.MaintainedWithoutForbidden));
  press(botIds.coins(true));
  press(overlayIds.action(1));
  // The first yes only opens a second question; the request goes out with the next one.
  expect(sent()).toEqual([]);
  press(overlayIds.action(1));
  expect(sent()).toEqual([{ convert_into_earn_coin: true }]);
});

test('only wants a yes for a bot that has bought nothing yet', async () => {
  // A waiting bot is handled before its market is asked, so NEVER can't hold this up.
  await stop(NEVER, { condition: '50000', condition_direction: '-1', trigger_time: null });
  expect(screen.queryByTestId(botIds.coins(true), hidden)).toBeNull();
  press(overlayIds.action(1));
  expect(sent()).toEqual([{ convert_into_earn_coin: false }]);
});
