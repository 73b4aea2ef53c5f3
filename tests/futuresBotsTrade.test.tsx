/*
 * Opens futures bots that hold several positions on one margin, and follows them until they end by
 * stops or by hand. The price helper moves the sandbox and also records the price for the app's
 * side. read() fetches a bot, lets the app count its profit from those recorded prices, and
 * compares it with the exchange's chart, so each look at a bot is a check as well. The sandbox's
 * totals, noted once the money is in, must be the same after a bot has paid out.
 */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, type Observable } from 'rxjs';
import { stopsAt } from '@/lib/futures/simple/simpleStops';
import {
  changePositionStops,
  stopRangesOf,
  useFuturesTradeForm,
  type WantedPosition,
} from '@/lib/futures/simple/smartTrade';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { transferAndFollow } from '@/lib/trade/followTransfer';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Sandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { contract, endFutures, enterTrader, startFutures } from './futuresApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
const { futures_smart_trade: orderType } = ExchangeOrderType;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const answer = <T,>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
/**
 * Latest price of each contract, from which read() builds its tickers. It outlives a test: the
 * last one sets no price and reads with those that are left.
 */
const prices: Record<string, number> = {};
async function price(coin: string, value: number) {
  prices[`${coin}.PERP`] = value;
  await command(sandbox, 'prices', { symbol: `${coin}/USDT`, price: String(value) });
  await command(sandbox, 'prices', { symbol: `${coin}.PERP/USDT`, price: String(value) });
}

/**
 * Reads the bot with the profit that the app counts. It must be that of the exchange, which knows what is in the bot's
 * account.
 */
async function read(orderId: string): Promise<OrderOf<'futures_smart_trade'>> {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, orderType));
  const tickers = Object.entries(prices).map(([base, latest]) => ({
    exchange: ExchangeID.VURUDUZ2,
    base,
    quote: 'USDT',
    latest,
  }));
  const order = TradeUtils.calcGridOrderProfit(
    gridOrder as OrderOf<'futures_smart_trade'>,
    undefined,
    undefined,
    tickers,
  );
  // The last point of the chart holds the exchange's own balance. Where read() is polled, a
  // difference here just leads to another try, until both sides have caught up with the same
  // price.
  const chart = (await answer(api.queryGridProBalanceSequence(orderType, orderId))).sequence.at(-1);
  expect(order.exchangeFSTOrder.totalProfit).toBeCloseTo(Number(chart?.balance) - Number(chart?.investment), 6);
  return order;
}

it('several positions share a margin, end one by one, and pay out what they have shown', async () => {
  await price('BTC', 60_000);
  await price('ETH', 3000);
  const { email } = await enterTrader(sandbox);
  await command(sandbox, 'deposits', { account: email, balances: { USDT: '1000' } });
  const before = await totals();
  const positions: WantedPosition[] = [
    { symbolInfo: contract('BTC.PERP/USDT'), leverage: 5, side: 'buy', tpslParams: stopsAt('0.5') },
    { symbolInfo: contract('ETH.PERP/USDT'), leverage: 3, side: 'sell' },
  ];
  const form = renderHook(() => useFuturesTradeForm({ keyId: 'key', quoteBalance: '1000', invest: '600', positions }));
  await waitFor(() => expect(form.result.current.isReady).toBeTruthy());
  const { orderId } = await answer(form.result.current.openOrder(api));
  form.unmount();
  const holdings = async () =>
    (await read(orderId)).exchangeFSTOrder.portfolio.map(({ qty_long, qty_short }) => [qty_long, qty_short]);
  // The 600 are split in halves: 300 at leverage 5 is 1500, or 0.025 BTC. The other 300 at
  // leverage 3 allow up to 900, of which 0.2991 ETH takes 897.3.
  await waitFor(async () =>
    expect(await holdings()).toEqual([
      ['0.025', '0'],
      ['0', '-0.2991'],
    ]),
  );

  const transfer = { type: 'margin', direction: 'in', amount: '200', coin: 'USDT' } as const;
  expect(await answer(transferAndFollow(api, { orderId, orderType }, transfer))).toMatchObject({ state: 'done' });

  // The first position wins half of its margin and ends; the other one goes on.
  await price('BTC', 66_100);
  // An ended position keeps its long quantity and shows the closing trade as a short one, so the
  // two add up to zero. 0.025 BTC times 6100 is 152.5, just over half of its margin of 300.
  await waitFor(async () =>
    expect(await holdings()).toEqual([
      ['0.025', '-0.025'],
      ['0', '-0.2991'],
    ]),
  );
  const order = await read(orderId);
  expect(order.isRunning).toBe(true);
  expect(order.exchangeFSTOrder.totalProfit).toBeGreaterThan(145);

  const ranges = stopRangesOf(order, 'ETH.PERP', 3000, '0.0006');
  // A loss stop of 0.1 % is rejected, and the position must stay as it was: the next call sets 20
  // % with the same ranges.
  await expect(answer(changePositionStops(order, 'ETH.PERP', stopsAt('', '-0.001'), ranges))).rejects.toMatchObject({
    code: '0025000035',
  });
  await answer(changePositionStops(order, 'ETH.PERP', stopsAt('', '-0.2'), ranges));
  // A short position loses when the price rises: 200 times 0.2991 is 59.82, which is 20 % of its
  // margin of 299.1. With the last position gone the whole bot stops, and msg names the reason of
  // that last end.
  await price('ETH', 3200);
  await waitFor(async () => expect((await read(orderId)).isRunning).toBe(false));
  const { msg, exchangeFSTOrder } = await read(orderId);
  expect(msg).toBe('loss_stop');
  expect(await totals()).toBe(before);
  // 152.5 less 59.82, and the fees of all four trades.
  expect(exchangeFSTOrder.totalProfit).toBeCloseTo(92.68 - 0.0006 * (1500 + 1652.5 + 897.3 + 957.12), 6);
});

it('three positions share all that there is to invest', async () => {
  for (const [coin, value] of [
    ['BTC', 60_000],
    ['ETH', 3000],
    ['SOL', 150],
  ] as const)
    await price(coin, value);
  const { email } = await enterTrader(sandbox);
  await command(sandbox, 'deposits', { account: email, balances: { USDT: '1000' } });
  const positions = ['BTC', 'ETH', 'SOL'].map((coin): WantedPosition => {
    return { symbolInfo: contract(`${coin}.PERP/USDT`), leverage: 3, side: 'buy' };
  });
  const form = renderHook(() => useFuturesTradeForm({ keyId: 'key', quoteBalance: '1000', invest: '1000', positions }));
  await waitFor(() => expect(form.result.current.isReady).toBeTruthy());
  const { orderId } = await answer(form.result.current.openOrder(api));
  form.unmount();
  await waitFor(async () => {
    const { portfolio } = (await read(orderId)).exchangeFSTOrder;
    const values = portfolio.map(({ amount_long }) => Math.abs(Number(amount_long)));
    // Each position gets a third of 1000 at leverage 3, so about 1000 in value. Testing the
    // smallest covers all three, and 980 leaves 2 % of room.
    expect(Math.min(...values)).toBeGreaterThan(980);
  });
});

it('is closed by hand, and can be made with a past', async () => {
  const { email } = await enterTrader(sandbox);
  const { running, closed } = await command(sandbox, 'bots', {
    account: email,
    type: orderType,
    running: 1,
    closed: 1,
  });
  // Noted after the sandbox has made both bots, so that only the cancelling is measured.
  const before = await totals();
  await answer(api.cancelStrategyOrder(running[0], orderType, {}));
  await waitFor(async () => expect((await read(running[0])).isRunning).toBe(false));
  // The bot that was made closed goes through read() too, so its chart must agree with the profit
  // that the app counts.
  expect((await read(closed[0])).msg).toBe('MANUAL');
  expect(await totals()).toBe(before);
});
