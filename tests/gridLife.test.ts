/*
 * Follows grid bots after their start: advice for a grid that the price has left, infinity grids,
 * and profit taken out. The tests share one sandbox, whose price and clock they move by command,
 * because a bot's reaction shows only after time has passed there. Forms come from seeded noise
 * and pass through the same parameter functions as on the phone. The result is then sent to the
 * exchange and, for a running bot, read back. Each test holds the price it needs first, as the one
 * before may have left another.
 */
import { firstValueFrom, lastValueFrom, type Observable } from 'rxjs';
import { convertToGridProRequestParams } from '@/lib/bot-trading/grid/createRequest';
import { adviceForm, adviceOf } from '@/lib/bot-trading/grid/GridAPProcessor';
import { type GridForm, gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { GridInfinityProcessor, infinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { checkBalanceEnough, queryLeastInvest } from '@/lib/bot-trading/grid/infinityQueries';
import { checkMinInvest, queryFeeRate } from '@/lib/bot-trading/grid/serviceQueries';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { transferAndFollow } from '@/lib/trade/followTransfer';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { noise } from '../sandbox/trading/noise';
import { useSandbox } from './sandboxApp';

const PLENTY = '100000000';
const type = ExchangeOrderType.gridV4;
const market = ExchangeID.VURUDUZ2;
const api = createTradeAPI({ market, cloudKeyId: 'key' });
const services = { market, tradeAPI: api };
let sandbox: Sandbox;
let symbol: SymbolRecord;

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
/**
 * Moves the sandbox's clock on by five seconds, so the exchange can act on what was just asked
 * without the test really waiting.
 */
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: PLENTY, BTC: '1000' });
  await answer(acquireKeyResolver().tradingTokenManager.updateToken());
  SymbolDataProvider.spot.start();
  const found = await answer(SymbolDataProvider.spot.find('BTC/USDT'));
  if (!found) throw new Error("BTC/USDT isn't traded here");
  // The symbol is looked up once here, after the provider has started. The forms of all tests use
  // it.
  symbol = found;
});
afterAll(() => {
  SymbolDataProvider.stop();
  return sandbox.close();
});

/** Parameters of a grid's form after the services' answers. */
async function paramsOf(form: GridForm) {
  const fee = await lastValueFrom(queryFeeRate('BTC', 'USDT', api));
  const minInvest = await answer(checkMinInvest({ ...form, fee }, market, api));
  return gridUserParams(form, { fee: { fee, error: '' }, minInvest }, rangeFigures(form, fee, symbol.precision));
}

/** Starts a grid that has little more than it needs. */
async function startGrid(random: (index: number) => number): Promise<string> {
  // The range runs from 55000 to between 61000 and 81000, so the starting price of 60000 lies
  // inside it.
  const form: GridForm = {
    ...GRID_FORM,
    symbol,
    top: String(61_000 + Math.floor(20_000 * random(2))),
    bottom: '55000',
    count: String(Math.floor(5 + 60 * random(3))),
    gridType: random(4) < 0.5 ? 'arithmetic' : 'geometric',
    currentPrice: '60000',
  };
  // The least investment is worked out from the form first. Up to a fifth is then added, rounded
  // up so that the amount can't fall below the least.
  const { minInvest } = await paramsOf(form);
  const text = SafeDecimal.mul(minInvest, 1 + 0.2 * random(1)).toFixed(2, SafeDecimal.ROUND_UP);
  const bot = convertToGridProRequestParams({ ...form, invest: text });
  return (await answer(api.createOrderObservable({ bot }))).orderId;
}

const read = async (orderId: string) => {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
  if (!gridOrder) throw new Error('The bot is gone');
  return gridOrder;
};

it('the exchange takes every advice for a grid that the price has left, for what it is said to cost', async () => {
  for (let seed = 0; seed < 15; seed += 1) {
    const random = (index: number) => noise(seed, index);
    // The round before has left the price below the range, and a new grid is made for 60000.
    await hold('60000');
    const orderId = await startGrid(random);
    await wait();
    // Lies between 30000 and 54000, thus under the grid's bottom of 55000 for any seed.
    const price = String(Math.floor(30_000 + 24_000 * random(5)));
    await hold(price);
    const order = await read(orderId);
    // Wishes for a bottom at 50 to 90 percent of the new price: at 42000 with a share of 0.7 that
    // is 29400.
    const wish = { bottom: String(Math.floor(Number(price) * (0.5 + 0.4 * random(6)))), currentPrice: price };
    // No base coin is available, so whatever the advice adds has to be paid in the quote coin.
    const proposed = await paramsOf({ ...GRID_FORM, symbol, ...wish, baseAvailable: '0', quoteAvailable: PLENTY });
    // Goes through the parameters twice. The wish alone gives a proposal, which is joined with the
    // running order into a new form, and only the parameters of that form yield the advice.
    const advised = await paramsOf(adviceForm(proposed, order));
    const { params, addQuoteAmount } = adviceOf(advised, order);
    // The advice may go lower than the wish, but a higher bottom would not cover the range that
    // was asked for.
    expect(Number(params.bottom)).toBeLessThanOrEqual(Number(wish.bottom));

    const { top, bottom, count: row } = params;
    // Sends exactly the cost that the advice names, so the exchange would refuse here if that were
    // too little. The count is called row in this request.
    const change = { top, bottom, row, quote_invest: addQuoteAmount, type: 'adjust_params' };
    await answer(api.gridV4AdjustParams({ orderId, orderType: type, params: change }));
    await wait();
    // Reads the bot again after the clock has moved: it must still run, and with the new bottom
    // and count.
    const { innerStatus, originOrderData } = await read(orderId);
    expect({ innerStatus, originOrderData }).toMatchObject({
      innerStatus: 'running',
      originOrderData: { qv_order_data: { bottom, row: Number(row) } },
    });
  }
});

it('the exchange takes every infinity grid that the phone lets through, and tells what is wrong with the others', async () => {
  await hold('60000');
  const fee = { fee: await lastValueFrom(queryFeeRate('BTC', 'USDT', api)), error: '' };
  const codes: unknown[] = [];
  for (let seed = 0; seed < 100; seed += 1) {
    const random = (index: number) => noise(seed, index);
    // The lowest price ranges up to 70000 while the market is at 60000, so some grids start above
    // the price on purpose.
    const grid = { symbol, low: String(Math.floor(70_000 * random(1))), rate: (0.12 * random(2)).toFixed(4) };
    // Rates above 0.1 skip the query and have no least investment; the amount is then based on
    // 100.
    const least = Number(grid.rate) > 0.1 ? '' : await answer(queryLeastInvest(grid, services));
    const text = SafeDecimal.mul(least || 100, 1 + random(3)).toFixed(2);
    const form = {
      ...grid,
      currentPrice: '60000',
      investCoinType: 'both',
      amount: { ...GRID_FORM.amount, text },
    } as const;
    const params = infinityUserParams({ ...form, baseAvailable: '0.01', quoteAvailable: '50000' }, fee, least);
    // Grids that the phone itself refuses are left out, and only the others are put to the
    // exchange.
    if (GridInfinityProcessor.checkLocalError(params, $st)) continue;
    const { code } = await answer(checkBalanceEnough(params, services));
    codes.push(code);
    // A grid has to start below the price: a low of 45000 succeeds, while 65000 must be told as
    // out of bounds and not as some other failure.
    expect(code).toBe(Number(grid.low) < 60_000 ? 'SUCCESS' : 'OUT_OF_BOUNDS');
  }
  // Makes sure that more than half of the 100 grids got past the phone, so the loop has really
  // checked something.
  expect(codes.length).toBeGreaterThan(50);
});

it('profit leaves a grid once, and too much of it never', async () => {
  await hold('60000');
  // Noise fixed at 0.5 gives a known grid: from 55000 to 71000 with a count of 35.
  const orderId = await startGrid(() => 0.5);
  await wait();
  // Swings twice inside the range, so the grid buys low and sells high and has some profit to take
  // out.
  for (const price of ['57000', '62000', '57000', '62000']) await hold(price);
  const bot = { orderType: type, orderId };
  const profit = (amount: string) => {
    // Isn't awaited here, because the transfer is followed to its end and the clock has to move
    // meanwhile. Promise.all runs both, and only the transfer's outcome is passed on.
    const outcome = firstValueFrom(
      transferAndFollow(api, bot, { type: 'profit', direction: 'out', amount, coin: 'USDT' }),
    );
    return Promise.all([outcome, wait()]).then(([end]) => end);
  };
  expect(await profit('1')).toMatchObject({ state: 'done', record: { amount: '1', status: 'success' } });
  expect(await profit('1000000')).toMatchObject({ state: 'refused' });
  // One record for two attempts: the transfer that was done is listed, and the refused one has
  // left no trace.
  expect(await answer(api.queryTransferRecord(type, orderId))).toHaveLength(1);
});
