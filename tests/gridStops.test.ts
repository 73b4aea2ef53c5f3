/*
 * Drives grid bots on a sandbox exchange to a stop price, and compares the percentage that the app
 * announced for that stop with what the ended bot really made. One sandbox, user, symbol and fee
 * rate are set up once and shared by the tests. Each case sets the price, starts a bot, computes
 * the announced result, walks the price to the stop and reads the bot again. Price and clock
 * belong to the whole sandbox, so these steps have to be awaited one after another.
 */
import { firstValueFrom, lastValueFrom, type Observable } from 'rxjs';
import { outcomeOf } from '@/features/grid/detail/params/outcomeOf';
import { type GridForm, gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { infinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { queryFeeRate } from '@/lib/bot-trading/grid/serviceQueries';
import { newGridAt, newInfinityGridAt, type StopOutcome } from '@/lib/bot-trading/grid/stopOutcome';
import { GRID_FORM } from '@/lib/bot-trading/testing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { bearer, call, command } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const BOTS = '/strategy/v1.8/orders';
/**
 * Price at which a bot begins. The form takes it as its current price and `resultOf` values the
 * investment at it, so the market has to be moved here before a bot is started.
 */
const START = 60_000;
const { gridV4, gridShort, ig } = ExchangeOrderType;
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let user: SandboxUser;
let symbol: SymbolRecord;
let fee: string;

const answer = <T>(question: Observable<T>): Promise<T> => firstValueFrom(question);

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  user = await useSandbox(sandbox, { USDT: '1000000', BTC: '10' });
  await answer(acquireKeyResolver().tradingTokenManager.updateToken());
  SymbolDataProvider.spot.start();
  symbol = (await answer(SymbolDataProvider.spot.find('BTC/USDT'))) as SymbolRecord;
  // Waits until the stream completes and keeps its final value, where `answer` would settle for
  // the first one.
  fee = await lastValueFrom(queryFeeRate('BTC', 'USDT', api));
});
afterAll(() => {
  SymbolDataProvider.stop();
  return sandbox.close();
});

/**
 * The price is set before the clock advances, so the two seconds pass at the new price.
 */
const go = async (price: number) => {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: price.toFixed(2) });
  await command(sandbox, 'clock', { advanceMs: 2000 });
};

/**
 * Hands back a reader instead of a record. It keeps the id and the headers, and each call fetches
 * the bot as it is at that moment.
 */
async function start(type: string, request: object) {
  const headers = bearer(user.accessToken);
  const pair = { base: 'BTC', quote: 'USDT' };
  const { data } = await call(sandbox, `${BOTS}/${type}/`, { headers, body: { ...pair, ...request } });
  await command(sandbox, 'clock', { advanceMs: 5000 });
  return async () => {
    const { data: record } = await call(sandbox, `${BOTS}/${type}/${data.qv_order_id}/`, { method: 'GET', headers });
    return record;
  };
}

const RANGE = { top: '70000', bottom: '50000', row: 21, grid_type: 'geometric' } as const;
/**
 * `change` is spread last, so a case can replace any default, such as the 2000 USDT amount.
 */
const form = (change: Partial<GridForm> = {}): GridForm => ({
  ...GRID_FORM,
  ...RANGE,
  count: String(RANGE.row),
  gridType: RANGE.grid_type,
  symbol,
  currentPrice: String(START),
  amount: { moved: 'text', text: '2000', slider: 0 },
  baseAvailable: '10',
  quoteAvailable: '1000000',
  ...change,
});
const paramsOf = (grid: GridForm) => {
  const limit = { amount: { min: 0.000_01, max: null }, cost: { min: 5, max: null } };
  return gridUserParams(grid, { fee: { fee, error: '' }, minInvest: '50', limit }, rangeFigures(grid, fee, 2));
};

/**
 * An amount of 0.002 BTC costs 100 USDT even at the range's bottom of 50000, well above the
 * minimum cost of 5 in `paramsOf`.
 */
const orders = { moved: 'text', text: '0.002', slider: 0 } as const;
const inBase = { earnCoin: 'BTC', earnCoinDisplay: 'BTC', trend: 'short', botType: gridShort } as const;

/**
 * Kinds of grids. `told`: the result that the form announces for a stop. `read`: reads the bot that the form starts.
 */
const KINDS = {
  'a grid': async (stop: number, name: string) => ({
    told: newGridAt(stop, paramsOf(form())),
    read: await start(gridV4, { ...RANGE, quote_total_investment: '2000', [name]: String(stop) }),
  }),
  'a grid paid with both coins': async (stop: number, name: string) => {
    const params = paramsOf(form({ useAllCoins: true, amount: orders }));
    // The coins that the form works out are sent as the bot's investment, so the announcement and
    // the bot start from the same amounts.
    const { needBase, needQuote } = params.required ?? {};
    const coins = { base_total_investment: needBase, quote_total_investment: needQuote, per_volume: '0.002' };
    return {
      told: newGridAt(stop, params),
      read: await start(gridV4, { ...RANGE, ...coins, [name]: String(stop) }),
    };
  },
  'a reverse grid': async (stop: number, name: string) => ({
    told: newGridAt(stop, paramsOf(form({ ...inBase, amount: { ...orders, text: '0.05' } }))),
    read: await start(gridShort, { ...RANGE, base_total_investment: '0.05', [name]: String(stop) }),
  }),
  'an infinity grid': async (stop: number, name: string) => {
    const grid = { symbol, low: '50000', rate: '0.01', investCoinType: 'quote', currentPrice: String(START) } as const;
    const amount = { ...orders, text: '2000' };
    return {
      told: newInfinityGridAt(stop, infinityUserParams({ ...grid, amount }, { fee, error: '' }, '50')),
      read: await start(ig, { bottom: '50000', rate: '0.01', invest: '2000', [name]: String(stop) }),
    };
  },
};

/** Profit or loss of a bot that has ended in one coin, in percent. */
function resultOf(isShort: boolean, stop: number, end: Record<string, string>): number {
  // Values both coins in the one in which the bot ends. A reverse grid counts in BTC: 600 USDT at
  // 60000 and 0.04 BTC are 0.05 BTC. The others count in USDT: 0.02 BTC at 60000 and 800 USDT are
  // 2000 USDT.
  const worth = (base: string | undefined, quote: string | undefined, price: number) =>
    isShort ? new SafeDecimal(quote).div(price).add(base) : SafeDecimal.mul(base, price).add(quote);
  // The start is valued at the starting price and the end at the stop. 2000 USDT that became 1900
  // give -100 * 100 / 2000 = -5 percent.
  const invested = worth(end.init_base_amount, end.init_quote_amount, START);
  return worth(end.base_amount, end.quote_amount, stop).sub(invested).mul(100).div(invested).toNumber();
}

/**
 * A missing outcome becomes NaN, which is less than nothing, so the comparisons below fail instead
 * of passing by accident.
 */
const percentOf = (outcome: StopOutcome | undefined): number => outcome?.percent.toNumber() ?? Number.NaN;

test.each(Object.keys(KINDS) as (keyof typeof KINDS)[])('%s ends at its stops as its owner was told', async (kind) => {
  const isShort = kind === 'a reverse grid';
  // Two stops lie inside the range of 50000 to 70000 and two beyond it, on both sides of the
  // starting price.
  for (const stop of [47_000, 55_500, 66_600, 74_000]) {
    await go(START);
    // `>` binds tighter than `===`. For 47000 an ordinary grid compares false with false and gets
    // a loss stop, while a reverse grid compares false with true and gets a profit stop, as it
    // gains when the price falls.
    const { told, read } = await KINDS[kind](stop, stop > START === isShort ? 'loss_stop' : 'profit_stop');
    // Its owner looks at the stop again after a while, in which it has earned a little.
    for (const price of [62_500, 58_300, 61_000]) await go(price);
    const bot = convertToExchangeOrder(await read()) as Parameters<typeof outcomeOf>[0];
    const retold = outcomeOf(bot, stop, { latest: 61_000, fee });
    // Thirty equal steps instead of one leap. Towards 47000 each is about 467 down, and the last
    // one lands exactly on the stop.
    for (let step = 1; step <= 30; step += 1) await go(61_000 + ((stop - 61_000) * step) / 30);
    await command(sandbox, 'clock', { advanceMs: 5000 });
    const { status, qv_order_data } = await read();
    const result = resultOf(isShort, stop, qv_order_data);
    expect(status).toBe('canceled');
    // The money comes back in the coin in which the result was told.
    expect(Number(isShort ? qv_order_data.quote_amount : qv_order_data.base_amount)).toBeLessThan(isShort ? 5 : 0.0001);
    // The later announcement starts from the bot's own record, so it has to be closer than the
    // first, which was made from the form alone and knows nothing of the trades since.
    expect(Math.abs(percentOf(retold) - result)).toBeLessThan(0.15);
    expect(Math.abs(percentOf(told) - result)).toBeLessThan(0.5);
  }
});

test('a copy whose profit was taken out ends at its stops with the result that its owner was told', async () => {
  for (const stop of [52_000, 72_000]) {
    await go(START);
    const { ids } = await command(sandbox, 'copyBots', { bots: [{ days: 0, ratio: '0.2', params: RANGE }] });
    const copied = { copy_type: 'copy_trade', copy_from: ids[0] };
    const name = stop > START ? 'profit_stop' : 'loss_stop';
    const read = await start(gridV4, { ...RANGE, ...copied, quote_total_investment: '2000', [name]: String(stop) });
    // Eight swings between two prices inside the range let the copy earn before 100 USDT of profit
    // are taken out.
    for (let swing = 0; swing < 8; swing += 1) for (const price of [68_500, 54_500]) await go(price);
    await go(61_000);
    // Reads anew at each call: for the id, after the transfer, and after the end.
    const copy = async () => convertToExchangeOrder(await read()) as OrderOf<'gridV4'>;
    const { id } = await copy();
    await answer(api.transferProfit(gridV4, id, { type: 'profit', direction: 'out', amount: '100', coin: 'USDT' }));
    await command(sandbox, 'clock', { advanceMs: 10_000 });
    // Has to be computed after the transfer, so that the announcement reckons with the money that
    // has already left the bot.
    const told = outcomeOf(await copy(), stop, { latest: 61_000, fee });
    for (let step = 1; step <= 30; step += 1) await go(61_000 + ((stop - 61_000) * step) / 30);
    await command(sandbox, 'clock', { advanceMs: 5000 });
    const ended = await copy();
    expect([ended.isRunning, ended.exchangeGridV4Order.profitWithdrawn]).toEqual([false, 100]);
    // The NaN default makes a missing percentage fail the comparison below.
    const { totalProfitPercent = Number.NaN } = profitOf(atPrices(ended, new Map()));
    expect(Math.abs(percentOf(told) - totalProfitPercent)).toBeLessThan(0.15);
  }
});
