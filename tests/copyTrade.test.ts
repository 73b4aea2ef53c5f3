/*
 * Checks what happens between a user agreeing to copy a bot and the copy's end: the copy service
 * prepares an order, the API compares it with what was agreed to, and only then does a copy start.
 * One sandbox serves all the tests, with two open bots and two with private settings, while a user
 * with 5000 USDT and 1 BTC is set up before each test. Tests bend the prepared order or the
 * network with commands first, then open or close a copy, move the clock and read balances. Since
 * the bots are shared, counts of copies are compared with an earlier reading.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { coinsAfterShare } from '@/features/bots';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { servicePath } from '@/lib/common/wireHosts';
import { NOT_PREPARED, OTHER_ORDER } from '@/lib/trade/api/copyTradeOrders';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { reached, type SandboxUser, useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'k1' });
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  // The price of 60000 lies within the range from 54000 to 66000 and between both stops, so a copy
  // keeps running until a test moves the price.
  const params = { top: '66000', bottom: '54000', row: 13, profit_stop: '70000', loss_stop: '52000' };
  const recurring = { type: 'enhanced_aip', symbol: 'BTC/USDT', days: 0, ratio: '0' };
  const hidden = { name: 'Hidden', days: 0, isHidden: true };
  // The four bots are one open and one private bot of each type, the two properties by which
  // shown() finds them. In the last one symbol comes after the spreads, so the private recurring
  // buy is for Ether and not Bitcoin.
  const bots = [{ days: 0, params }, recurring, { ...hidden, params }, { ...recurring, ...hidden, symbol: 'ETH/USDT' }];
  await command(sandbox, 'copyBots', { bots });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USDT: '5000', BTC: '1' });
});
afterAll(() => sandbox.close());

async function shown(type: string, isHidden = false) {
  const { items } = await answer(api.queryOrderFeedDiscoverList());
  // Takes the first match, so a bot that a test adds with the same type and the same privacy can
  // be found in place of the first ones.
  const bot = items.find((each) => each.qv_order_type === type && each.parameter_hidden === isHidden);
  if (!bot) throw new Error(`There is no ${type}`);
  return bot;
}
/**
 * Asks the service anew at each call, so that a reading before and one after show whether a copy
 * was counted.
 */
const copies = async () =>
  (await answer(api.queryOrderFeedListTradingBotOrder(await shown('grid_v4'), true))).invest_num;
const ownCopy = async (id: string) => {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(id, 'grid_v4'));
  // Besides catching a copy that is gone, the check narrows the type, so that callers can read
  // fields that only a grid has.
  if (gridOrder?.orderType !== 'grid_v4') throw new Error('There is no such copy');
  return gridOrder;
};
/**
 * Gives the amount as text, which is why tests compare with '5000' or '1'; undefined means that
 * the balance has no entry for the coin.
 */
const free = async (coin: string) => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies[coin]?.free;

/** Changes to the settings of a prepared recurring buy. */
const recurring = (coin: object, enable_staking = false) => ({
  qv_order_data: { enable_staking, portfolio: [{ base: 'BTC', interval: 86_400, per_volume: '100', ...coin }] },
});

// Each row bends the prepared order in its own way. In the rows for recurring buys the helper
// fills in the rest: recurring({}, true) keeps its interval of 86,400 and sets staking, while {
// interval: 600 } replaces the interval and leaves staking off.
it.each([
  ['another sum', 'grid_v4', { quote_total_investment: '4000' }],
  ['another pair', 'grid_v4', { base: 'DOGE' }],
  ['other prices', 'grid_v4', { top: '90000' }],
  ['another stop-loss', 'grid_v4', { loss_stop: '30000' }],
  ['no take-profit', 'grid_v4', { profit_stop: '' }],
  ['a stop-loss that counts something else', 'grid_v4', { loss_stop_type: 'profit_amount' }],
  ['coins of the user, too', 'grid_v4', { base_total_investment: '1' }],
  ['staking', 'enhanced_aip', recurring({}, true)],
  ['a shorter time between the buys', 'enhanced_aip', recurring({ interval: 600 })],
  ['another type', 'enhanced_aip', { qv_order_type: 'grid_v4' }],
])('nothing is sent when the copy service asks for %s than was agreed to', async (_what, type, changes) => {
  const bot = await shown(type);
  const before = await copies();
  // Has to come before openCopy, because it changes what the service will prepare for this
  // account.
  await command(sandbox, 'preparedOrders', { account: user.email, changes });
  await expect(answer(api.openCopy({ bot, amount: '100' }))).rejects.toMatchObject({ code: OTHER_ORDER });
  // Looks at both sides: no further copy is counted, and the whole deposit is still free, so
  // nothing was held for an order either.
  expect([await copies(), await free('USDT')]).toEqual([before, '5000']);
});

it('a copy is closed through the copy service, and stays when that is out of reach', async () => {
  const bot = await shown('grid_v4');
  const { orderId } = await answer(api.openCopy({ bot, amount: '2000' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  const running = () => ownCopy(orderId);
  const copy = await running();
  const path = `${servicePath('kolTApi')}/copy_trade/order_action`;
  // Set only after the copy was opened, as opening posts to the same path and would use up the
  // single fault. With times at 1, the second attempt to close gets through.
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'lose', times: 1 });
  await expect(answer(api.cancelOrderObservable(copy))).rejects.toMatchObject({ code: NOT_PREPARED });
  // The failed attempt must not end the copy by some other way, so it is read again and not taken
  // from the earlier answer.
  expect((await running()).isRunning).toBe(true);
  expect(await answer(api.cancelOrderObservable(copy, { convert_into_earn_coin: true }))).toBe(orderId);
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  // The user began with 1 BTC and has exactly that again, so the coins that the copy traded were
  // not left over as Bitcoin.
  expect([(await running()).isRunning, await free('BTC')]).toEqual([false, '1']);
});

it('a copy that was prepared for one user is never sent for the next', async () => {
  const bot = await shown('grid_v4');
  const before = await copies();
  const path = `${servicePath('kolTApi')}/copy_trade/order_action`;
  // The delay keeps the opening under way long enough for the user to change in the middle of it.
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'delay', ms: 300, times: 1 });
  // Not awaited yet, so the failure is turned into a value here; otherwise it could count as an
  // unhandled rejection while the next lines wait.
  const opening = answer(api.openCopy({ bot, amount: '2000' })).catch((failure) => failure);
  // Changing the user before the request has arrived would not test the case of an order that is
  // already being prepared.
  await reached(sandbox, path);
  await useSandbox(sandbox, { USDT: '5000' });
  expect(await opening).toMatchObject({ code: -402 });
  // The balance is now that of the second user, whose 5000 must be untouched by the first user's
  // 2000.
  expect([await copies(), await free('USDT')]).toEqual([before, '5000']);
});

it.each<[string, string, object]>([
  ['a grid ends', 'grid_v4', { profit_stop: '70000', loss_stop: '52000' }],
  ['a recurring buy buys, and that it stakes', 'enhanced_aip', { interval: 86_400, enable_staking: true }],
])('when %s is told before it is copied, though its maker keeps the settings private', async (_what, type, terms) => {
  const bot = await shown(type, true);
  // Without having been told the terms, the user can't have agreed to them, so even the unchanged
  // order is refused.
  await expect(answer(api.openCopy({ bot, amount: '100' }))).rejects.toMatchObject({ code: OTHER_ORDER });
  const told = await answer(api.readTerms(bot));
  // toEqual accepts no further settings with a value, so for the grid only the two stops are told,
  // and its range and number of rows stay private.
  expect(told?.params).toEqual({ base: expect.any(String), quote: 'USDT', ...terms });
  if (!told) return;
  expect(await answer(api.openCopy({ bot: told, amount: '1000' }))).toMatchObject({ orderType: type });
  // One object bends both types: the grid loses its stop-loss of 52000, and the recurring buy goes
  // from 86,400 to 600 while its staking stays as told. Either way the order differs from terms
  // that were accepted just before.
  const changes = { ...recurring({ base: 'ETH', interval: 600 }, true), loss_stop: '' };
  await command(sandbox, 'preparedOrders', { account: user.email, changes });
  await expect(answer(api.openCopy({ bot: told, amount: '100' }))).rejects.toMatchObject({ code: OTHER_ORDER });
});

it('nobody copies a recurring buy that doesn’t say when it buys', async () => {
  // The helper spreads these values after its defaults, so undefined overwrites the 86,400. The
  // coin is the one that the private bot buys, which leaves the interval as the thing that is
  // lacking.
  const changes = recurring({ base: 'ETH', interval: undefined });
  await command(sandbox, 'preparedOrders', { account: user.email, changes });
  expect(await answer(api.readTerms(await shown('enhanced_aip', true)))).toBeUndefined();
});

it('a copy starts once, and with the user’s own key', async () => {
  const bot = await shown('grid_v4');
  await command(sandbox, 'preparedOrders', {
    account: user.email,
    changes: { key_id: 'x' },
  });
  // Only describes the opening; the order goes out when answer() subscribes.
  const opening = api.openCopy({ bot, amount: '2000', row: 13 });
  const { orderId } = await answer(opening);
  // A second subscription hears of the same copy.
  expect(await answer(opening)).toMatchObject({ orderId });
  // 5000 less one amount of 2000 leaves 3000; a second copy from the second subscription would
  // have left 1000.
  expect([await free('BTC'), await free('USDT')]).toEqual(['1', '3000']);
});

it('the highest price of a recurring buy doesn’t keep its copies from buying', async () => {
  // With Bitcoin far above 1, a copy that took over this limit would never buy.
  await command(sandbox, 'preparedOrders', { account: user.email, changes: recurring({ price_limit: '1' }) });
  await answer(api.openCopy({ bot: await shown('enhanced_aip'), amount: '100' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  // 5000 less the 100 leaves 4900, and the bound allows up to 1 USDT of it to remain unspent.
  expect(Number(await free('USDT'))).toBeLessThan(4901);
});

it('a copy of a grid for falling prices is one, and so isn’t stopped at once', async () => {
  // The stop-loss lies above the range, as it must for falling prices. Copied as an ordinary grid,
  // it would already be reached at 60000, which is below 70000.
  const params = { top: '66000', bottom: '54000', row: 13, trend: 'short', loss_stop: '70000' };
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ name: 'Short', days: 0, params }] });
  const bot = await answer(api.queryOrderFeedListTradingBotOrder({ qv_order_id: ids[0], qv_order_type: 'grid_v4' }));
  await command(sandbox, 'preparedOrders', { account: user.email, changes: { condition: '50000' } });
  const { orderId } = await answer(api.openCopy({ bot, amount: '2000' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  // It doesn't wait for the price that the service has added, either.
  expect(await ownCopy(orderId)).toMatchObject({ innerStatus: 'running', exchangeGridV4Order: { trend: 'short' } });
  // This bot is an open grid too, just what shown('grid_v4') looks for, so it is ended before
  // other tests ask for one.
  await command(sandbox, 'endBot', { bot: ids[0] });
  await command(sandbox, 'clock', { advanceMs: 10_000 });
});

it('a copy stops where its original does', async () => {
  const { orderId } = await answer(api.openCopy({ bot: await shown('grid_v4'), amount: '2000' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  // Just below the stop-loss of 52000, and set only once the copy has had time to start.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '51900' });
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  expect(await ownCopy(orderId)).toMatchObject({ isRunning: false, msg: 'loss_stop' });
});

it('whoever keeps the coins of a copied recurring buy gets what its sheet promises', async () => {
  // The copy buys at 50000 and is closed at 90000, so there is a profit of which a share can be
  // taken.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '50000' });
  const wish = { type: 'enhanced_aip', symbol: 'BTC/USDT', days: 0, name: 'Shared', ratio: '0.1' };
  await command(sandbox, 'copyBots', { bots: [wish] });
  const { orderId } = await answer(api.openCopy({ bot: await shown('enhanced_aip'), amount: '1000' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '90000' });
  const { gridOrder: copy } = await answer(api.getQueryGridBasicInfoObservable(orderId, 'enhanced_aip'));
  if (copy?.orderType !== 'enhanced_aip') throw new Error('There is no such copy');
  const { coins, currentQuoteAmount: quoteAmount } = copy.exchangeEnhancedAipOrder;
  // Worked out from the copy while it still runs and at the price at which it will be closed, as
  // the sheet has to tell it beforehand.
  const promised = coinsAfterShare(copy, { baseAmount: coins[0]?.currentBaseAmount ?? 0, quoteAmount }, 90_000);
  await answer(api.cancelOrderObservable(copy));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  // The 1 is the Bitcoin that the user had from the start.
  expect(Number(await free('BTC'))).toBeCloseTo(1 + Number(promised?.base), 6);
  // Makes sure that a share is really taken off; a promise of all the coins would otherwise pass
  // unnoticed.
  expect(Number(promised?.base)).toBeLessThan(0.98 * Number(coins[0]?.currentBaseAmount));
});

it('a day with many trades comes page by page', async () => {
  const params = { top: '72000', bottom: '62000', row: 80 };
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ days: 2, params }] });
  const name = { qv_order_id: ids[0], qv_order_type: 'grid_v4', tz_offset: 0 } as const;
  const days = await answer(api.queryGridDays('bot', name));
  // Copies the list before sorting, since sort changes its array, and takes the day with the
  // highest profit.
  const [busiest] = [...days.items].sort((one, other) => Number(other.profit) - Number(one.profit));
  const pairs: string[] = [];
  let count: number | undefined;
  let token: string | undefined;
  // The first page is asked for without a token, and each page brings the token of the next until
  // there is none.
  do {
    const page = await answer(api.queryGridDay('bot', name, Number(busiest?.timestamp), token));
    pairs.push(...page.items.map(({ id }) => id));
    count = page.items[0]?.day.count;
    token = page.nextPageToken;
  } while (token);
  expect(pairs.length).toBeGreaterThan(30);
  // The set drops repeated ids, so a trade that comes on two pages in place of another makes the
  // size fall short of the day's count.
  expect(new Set(pairs).size).toBe(count);
});
