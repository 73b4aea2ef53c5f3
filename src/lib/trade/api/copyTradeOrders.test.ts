/*
 * Runs `openCopy` against a fake server to check which prepared orders go out as a copy and which
 * are refused. The server answers first with a prepared order, then with the id of a new one;
 * `sentFor` drives both steps and returns the body of the second request. Tests compare that body
 * with the prepared order, or expect a failure with `OTHER_ORDER` when the order contradicts what
 * the bot's record or the user's wish shows.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import type { WireCopyBot } from '../wireCopyTrade';
import type { CopyWish } from './copyTerms';
import { copyTradeOrders, OTHER_ORDER } from './copyTradeOrders';
import { installTrader } from './testing';

const api = copyTradeOrders({ market: 'zorvik.v2', cloudKeyId: 'key-7' });

/**
 * Figures are compared by value, so '66000' agrees with '66000.00' in the order. A `loss_stop` of
 * '0' means no stop, which is why the order's `loss_stop_type` may differ from 'price' while its
 * `profit_stop_type` may not.
 */
const GRID = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  params: { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13, profit_stop: '70000', loss_stop: '0' },
} as WireCopyBot;
const BUYS = {
  qv_order_id: '8',
  qv_order_type: 'enhanced_aip',
  price_limit: true,
  params: { base: 'BTC', quote: 'USDT', interval: 86_400, enable_staking: false },
} as WireCopyBot;

/** Fields with which a grid is created. */
const GRID_ORDER = {
  base: 'BTC',
  quote: 'USDT',
  type: 'grid_v4',
  top: '66000.00',
  bottom: '54000',
  row: 13,
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  base_total_investment: '0',
  quote_total_investment: '100',
  loss_stop: '',
  loss_stop_type: 'profit_amount',
  profit_stop: 70_000,
  profit_stop_type: 'price',
  condition: '',
  leverage: '1',
  extra_margin: '',
  note: 'From the copy service',
};
const COIN = { base: 'BTC', interval: '86400', per_volume: '100' };
/**
 * The money of a recurring buy stands in the coin's `per_volume`. Both sums are held against the
 * amount of 100: 0 and 100 pass, 101 would not.
 */
const BUYS_ORDER = { type: 'enhanced_aip', quote_total_investment: '0', enable_staking: false, trigger_time: 0 };

/** Starts a copy for which the service prepares this order, and answers what the app sends then. */
async function sentFor(bot: WireCopyBot, payload: object, wish: Partial<CopyWish> = {}) {
  const prepared = { method: 'post', path: 'https://elsewhere/orders', payload };
  // Index 0 is the request for the prepared order; a later one gets the new id.
  const server = new TestServer((_request, index) => ({
    body: { code: 0, data: index ? { qv_order_id: '9' } : prepared },
  }));
  // A refused order rejects here, so the expectations below are skipped and the caller receives
  // the failure.
  await firstValueFrom(api.openCopy({ bot, amount: '100', ...wish }));
  expect(server.urlOf()).toContain(`/TRADE_HOST/orders/${bot.qv_order_type}/?`);
  return JSON.parse(server.requests[1]?.data);
}

beforeEach(() => installTrader());

/**
 * These replace whatever exchange and key the prepared order names.
 */
const OWN = { exchange: 'zorvik.v2', key_id: 'key-7' };

it('a copy goes out as it was prepared, with the key of the user', async () => {
  const origin = { copy_type: 'copy_trade', copy_from: '7' };
  const foreign = { exchange: 'other', key_id: 'x' };
  expect(await sentFor(GRID, { ...GRID_ORDER, ...foreign }, { row: 13 })).toEqual({ ...GRID_ORDER, ...origin, ...OWN });
  const qv_order_data = { ...BUYS_ORDER, portfolio: [COIN] };
  const order = { qv_order_type: 'enhanced_aip', qv_order_data, copy_type: 'copy_trade', copy_from: '8', added: 1 };
  expect(await sentFor(BUYS, order)).toEqual({ ...order, ...OWN });
});

it('a copy starts at once, and buys up to the price that the user has set', async () => {
  const trigger = { condition: '50000', condition_direction: '-1' };
  const grid = await sentFor(GRID, { ...GRID_ORDER, ...trigger, qv_order_data: trigger });
  expect(grid).toMatchObject({ condition: '', qv_order_data: { condition: '' } });
  // `condition_direction` is set to undefined on both levels, and JSON drops such fields.
  // `toMatchObject` would not notice a leftover, so the text is searched.
  expect(JSON.stringify(grid)).not.toContain('condition_direction');
  const coin = { ...COIN, price_limit: '40000' };
  const order = { qv_order_data: { ...BUYS_ORDER, trigger_time: 1_800_000_000_000, portfolio: [coin] } };
  const buysWith = async (bot: WireCopyBot, priceLimit?: string) =>
    (await sentFor(bot, order, { priceLimit })).qv_order_data;
  expect(await buysWith(BUYS, '70000')).toEqual({ ...BUYS_ORDER, portfolio: [{ ...COIN, price_limit: 70_000 }] });
  // Without a limit from the user, the 40000 in the prepared order is dropped, not kept. Only a
  // bot without `price_limit` leaves the coins as they were prepared, as the next line shows.
  expect(await buysWith(BUYS)).toEqual({ ...BUYS_ORDER, portfolio: [COIN] });
  expect(await buysWith({ ...BUYS, price_limit: false })).toEqual({ ...BUYS_ORDER, portfolio: [coin] });
});

/** A setting that is undefined is missing in the order. */
const buys = (coin: object, settings = {}) => ({ ...BUYS_ORDER, ...settings, portfolio: [{ ...COIN, ...coin }] });

it.each<[string, WireCopyBot, object]>([
  ['names no coin to pay with', GRID, { ...GRID_ORDER, quote: undefined }],
  ['needs a little less money', GRID, { ...GRID_ORDER, quote_total_investment: '99.99' }],
  ['has its settings one level deeper', GRID, { qv_order_data: GRID_ORDER }],
  ['has an empty field for staking', GRID, { ...GRID_ORDER, enable_staking: '' }],
  ['names neither sum nor staking', BUYS, buys({ per_volume: undefined }, { enable_staking: undefined })],
])('a copy starts though its order %s', async (_what, bot, payload) => {
  // The JSON round trip removes undefined fields, as sending does; otherwise they would be
  // expected in the body.
  expect(await sentFor(bot, payload, { row: 13 })).toEqual(
    expect.objectContaining(JSON.parse(JSON.stringify(payload))),
  );
});

it.each([
  [GRID, GRID_ORDER],
  [BUYS, buys({})],
])('a copy starts though only its order names the coin that it buys', async (bot, payload) => {
  // With `params` undefined, the quote comes from `investment_token` and the base from the order:
  // for a grid from its top level, for a recurring buy from its coin.
  new TestServer(() => ({ body: { code: 0, data: { payload } } }));
  const told = await firstValueFrom(api.readTerms({ ...bot, params: undefined, investment_token: 'USDT' }));
  expect(told?.params).toMatchObject({ base: 'BTC', quote: 'USDT' });
  if (told) expect(await sentFor(told, payload)).toMatchObject(JSON.parse(JSON.stringify(payload)));
});

// Two coins of 100 each pass the check of `per_volume` one by one but would spend 200, so more
// than one coin is refused. A sum that can't be read counts as too much.
it.each<[string, WireCopyBot, object]>([
  ['another type', GRID, { ...GRID_ORDER, type: 'grid' }],
  ['another type', BUYS, buys({}, { qv_order_type: 'grid_v4' })],
  ['another coin', GRID, { ...GRID_ORDER, quote: 'BTC' }],
  ['another coin', BUYS, buys({ base: 'DOGE' })],
  ['more money', GRID, { ...GRID_ORDER, quote_total_investment: '100.01' }],
  ['more money', BUYS, buys({ per_volume: '101' })],
  ['a sum that can’t be read', GRID, { ...GRID_ORDER, quote_total_investment: '9_000' }],
  ['a second sum', BUYS, { ...BUYS_ORDER, portfolio: [COIN, COIN] }],
  ['coins of the user, too', GRID, { ...GRID_ORDER, base_total_investment: '0.1' }],
  ['borrowed money', GRID, { ...GRID_ORDER, leverage: 2 }],
  ['a margin', GRID, { ...GRID_ORDER, extra_margin: '50' }],
  ['another range', GRID, { ...GRID_ORDER, bottom: '50000' }],
  ['another number of grids', GRID, { ...GRID_ORDER, row: 12 }],
  ['another stop', GRID, { ...GRID_ORDER, loss_stop: '50000' }],
  ['another kind of stop', GRID, { ...GRID_ORDER, profit_stop_type: 'profit_ratio' }],
  ['another interval', BUYS, buys({ interval: 600 })],
  ['staking', BUYS, buys({}, { enable_staking: true })],
])('nothing is sent for an order with %s, on either level', async (_what, bot, payload) => {
  const right = bot === GRID ? GRID_ORDER : buys({});
  // A correct level must not hide a wrong one: values from both levels are collected, and each has
  // to agree.
  for (const order of [payload, { ...payload, qv_order_data: right }, { ...right, qv_order_data: payload }]) {
    await expect(sentFor(bot, order, { row: 13 })).rejects.toMatchObject({ code: OTHER_ORDER });
  }
});

// These orders are tried on one level only. A correct second level would supply the setting, and
// the order would then agree.
it.each<[string, WireCopyBot, object]>([
  ['the stop', GRID, { ...GRID_ORDER, profit_stop: undefined }],
  ['the interval', BUYS, buys({ interval: undefined })],
])('nothing is sent for an order without %s that was shown', async (_what, bot, payload) => {
  await expect(sentFor(bot, payload)).rejects.toMatchObject({ code: OTHER_ORDER });
});
