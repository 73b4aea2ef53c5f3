/*
 * Fills in many grid forms from seeded noise and checks that the sandbox exchange accepts whatever
 * the phone's own checks let through. A seed gives a form, the services' answers turn it into
 * parameters, and the processor makes a request of these or refuses. Requests go both to the
 * remote check and to the real creation. Refusals are collected with their seeds and compared with
 * an empty list at the end, so one run shows all of them.
 */
import { firstValueFrom, lastValueFrom } from 'rxjs';
import {
  GridClassicProcessor,
  type GridForm,
  gridUserParams,
  rangeFigures,
} from '@/lib/bot-trading/grid/GridClassicProcessor';
import {
  checkCreateOrderByRemote,
  checkMinInvest,
  queryFeeRate,
  queryTradeLimit,
  tradeLimitSpan,
} from '@/lib/bot-trading/grid/serviceQueries';
import { $st, GRID_FORM, outcome } from '@/lib/bot-trading/testing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { noise } from '../sandbox/trading/noise';
import { useSandbox } from './sandboxApp';

/** Number of forms that each test fills in. */
const FORMS = 60;
/**
 * A seed picks its pair by the remainder, so eight seeds in a row cover all pairs. The base and
 * quote of each pair must also be in COINS, or the account would hold none of them.
 */
const PAIRS = ['BTC/USDT', 'ETH/USDT', 'SOL/USD', 'XRP/USDT', 'DOGE/USDT', 'SHIB/USDT', 'ETH/BTC', 'DOGE/BTC'];
/**
 * Large enough that a refusal is about the grid itself and not about a lack of money.
 */
const PLENTY = '1000000000000000';
const COINS = ['USDT', 'USD', 'BTC', 'ETH', 'SOL', 'XRP', 'DOGE', 'SHIB'];

const market = ExchangeID.VURUDUZ2;
const api = createTradeAPI({ market, cloudKeyId: 'key' });
let sandbox: Sandbox;

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, Object.fromEntries(COINS.map((coin) => [coin, PLENTY])));
  await firstValueFrom(acquireKeyResolver().tradingTokenManager.updateToken());
  SymbolDataProvider.spot.start();
});
afterAll(() => {
  SymbolDataProvider.stop();
  return sandbox.close();
});

/** A grid as somebody might type it: wide or narrow, around the price or beside it, with few prices or very many. */
async function someForm(seed: number): Promise<GridForm> {
  // Each index stands for one property of the form. The same seed gives the same noise, so a
  // refused form can be built again from its seed, as far as the price is the same.
  const random = (index: number) => noise(seed, index);
  const pair = PAIRS[seed % PAIRS.length] as string;
  const symbol = await firstValueFrom(SymbolDataProvider.spot.find(pair));
  const ticker = symbol && (await firstValueFrom(api.queryTickerByRest(symbol.base, symbol.quote)));
  if (!ticker) throw new Error(`${pair} isn't traded here`);
  const price = new SafeDecimal(ticker.latest);
  const middle = 0.8 + 0.4 * random(1);
  // Squaring favours narrow grids: noise of 0.5 gives a width of 0.201 rather than 0.401. The top
  // is then the middle times 1.201, and the bottom the middle divided by it.
  const width = 0.001 + 0.8 * random(2) ** 2;
  const priceText = (share: number) => price.mul(share).toFixed(symbol.precision);
  // The count grows by powers, so that small grids are as common as large ones: noise of 0.5 gives
  // 2 * 500 ** 0.5, cut to 44, and noise near 1 comes close to the limit of 1000.
  return {
    ...GRID_FORM,
    symbol,
    top: priceText(middle * (1 + width)),
    bottom: priceText(middle / (1 + width)),
    count: String(Math.floor(2 * 500 ** random(3))),
    gridType: random(4) < 0.5 ? 'arithmetic' : 'geometric',
    earnCoin: random(5) < 0.8 ? symbol.quote : symbol.base,
    currentPrice: price.toString(),
    triggerPrice: random(6) < 0.2 ? priceText(0.9 + 0.2 * random(7)) : '',
    useAllCoins: random(8) < 0.2,
    baseAvailable: PLENTY,
    quoteAvailable: PLENTY,
    maxGrids: 1000,
  };
}

/** Parameters of a form after the services' answers, with the least investment or up to six times as much. */
async function fillIn(form: GridForm, factor: number) {
  const { symbol, useAllCoins } = form;
  const fee = await lastValueFrom(queryFeeRate(symbol.base, symbol.quote, api));
  const span = tradeLimitSpan(form);
  const answers = {
    fee: { fee, error: '' },
    minInvest: await firstValueFrom(checkMinInvest({ ...form, fee }, market, api)),
    limit: useAllCoins && span ? await firstValueFrom(queryTradeLimit(span, symbol, api)) : undefined,
  };
  const figures = rangeFigures(form, fee, symbol.precision);
  // A first pass only finds the least investment, which depends on the form and the answers. The
  // second pass below uses it to write the amount.
  const { minInvest, earnPrecision } = gridUserParams(form, answers, figures);
  // Rounds up, because rounding down could fall below the least: 10.001 becomes 10.01 with two
  // decimals. Without a least investment, the factor is applied to 1.
  const text = SafeDecimal.mul(minInvest || 1, factor).toFixed(earnPrecision, SafeDecimal.ROUND_UP);
  return gridUserParams({ ...form, amount: { ...form.amount, text } }, answers, figures);
}

it.each([0, 1, 2, 3, 4])(
  'the exchange takes every grid that the phone lets through, with the least investment too (%i)',
  async (part) => {
    const refusals: unknown[] = [];
    let passed = 0;
    // The parts don't overlap: part 2 takes the seeds from 120 to 179.
    for (let seed = part * FORMS; seed < (part + 1) * FORMS; seed += 1) {
      const form = await someForm(seed);
      // Odd seeds invest exactly the least, the edge where phone and exchange are likeliest to
      // disagree. Even ones invest more.
      const params = await fillIn(form, seed % 2 ? 1 : 1 + 5 * noise(seed, 9));
      const bot = outcome(() => GridClassicProcessor.getCreateOrderRequest(params, $st));
      // A string is the phone's own refusal. Such a form never reaches the exchange and doesn't
      // count as passed.
      if (typeof bot === 'string') continue;
      passed += 1;
      const check = await firstValueFrom(checkCreateOrderByRemote(bot, form.symbol, market, api, params.fee));
      if (!check.result) refusals.push({ seed, check, bot });
      const creation = api.createOrderObservable({ bot });
      await firstValueFrom(creation).catch((failure) => refusals.push({ seed, failure, bot }));
    }
    expect(refusals).toEqual([]);
    // Without this, a phone that refused nearly everything would pass the test. More than 30 of
    // the 60 forms have to get through.
    expect(passed).toBeGreaterThan(FORMS / 2);
  },
);
