/*
 * Follows dual investments from the offered terms to the payout, with a reset sandbox for each
 * test. A product is fetched, given its current terms by fresh(), and its outcomes are worked out
 * before the order is sent; the tests then set the price, pass the expiry and compare what arrives
 * with what was told. Where money changes hands, the sum of all accounts has to stay the same.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { measureServerTime, now } from '@/lib/common/serverTime';
import { createOrderV2 } from '@/lib/earn/createDualOrder';
import { fixPriceApi } from '@/lib/earn/dualAutoCalls';
import { DCMV2 } from '@/lib/earn/dualCalls';
import {
  calculateDCFMReturn,
  calculateTrialReturn,
  type DualProduct,
  dualOrderConvertInfo,
  investCoin,
  periodRate,
  withPrice,
} from '@/lib/earn/dualFigures';
import {
  DCMActivityName,
  DUAL_REFUSALS,
  DualCoinType,
  DualInvestmentStatus,
  DualInvestTag,
  DualOrderFilterType,
  type WireDualOrder,
} from '@/lib/earn/wireDual';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const BALANCES = { BTC: '2', USDT: '5000' };
const tag = DualInvestTag.dualCoin;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());
// Only resets the exchange; each test sets up its own user, as the one for the trial fund needs a
// user without coins.
beforeEach(() => command(sandbox, 'reset'));

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const wait = async (advanceMs: number) => {
  await command(sandbox, 'clock', { advanceMs });
  // The app's now() rests on the measured server time, so it has to be measured again after each
  // jump, or later queries and waits would start from the old time.
  await answer(measureServerTime());
};
const setPrice = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });

async function balances() {
  const { trade, dual, total } = await answer(AssetAPILib.fetchFullBalance());
  // Gives a lookup by coin, with '0' for a coin that the group doesn't list, so that sums work
  // without a check for undefined.
  const of = (group: typeof trade) => (coin: string) => group.currencies[coin]?.total ?? '0';
  return { free: of(trade), invested: of(dual), total: new SafeDecimal(total.total_in_usd) };
}

async function productsOf(dual_type: DualCoinType): Promise<DualProduct[]> {
  const query = { base: 'BTC', quote: 'USDT', currency: 'USDT', dual_type };
  return answer(DCMV2.queryProductsV2({ ...query, start_time: now(), timespan: -1 }));
}

/** The product with its current terms. */
async function fresh(product: DualProduct): Promise<DualProduct> {
  const [price] = await answer(DCMV2.queryProductPrice({ base: product.base, product_ids: product.product_id }));
  // A product that is no longer offered brings no price, and an order on its old terms would
  // mislead the test.
  if (!price) throw new Error('There is no such product');
  return withPrice(product, price);
}

const openOrders = async () =>
  (await answer(DCMV2.queryInvestRecordsV2({ filter: DualOrderFilterType.OPEN, limit: 20, end_time: now() }))).records;

// The fourth value is a number of steps of 10 from the strike, so -1 settles 10 below it. The
// first row shows the edge: a price exactly at the strike counts as above.
it.each([
  ['a coin, at the strike', DualCoinType.base, '0.3333', 0, true],
  ['a coin, below the strike', DualCoinType.base, '0.3333', -1, false],
  ['dollars, above the strike', DualCoinType.currency, '777.7', 1, true],
  ['dollars, below the strike', DualCoinType.currency, '777.7', -1, false],
])('investing %s brings one of the two outcomes that were told before', async (_, side, investment, off, isAbove) => {
  await useSandbox(sandbox, BALANCES);
  await setPrice('90000');
  const [before, had] = [await totals(), await balances()];
  const [first] = await productsOf(side);
  const product = await fresh(first as DualProduct);
  // Worked out before the order exists, from the same terms that are sent with it, so the later
  // comparison is with a promise and not with a result.
  const told = calculateDCFMReturn(investment, product);

  await answer(createOrderV2({ product, investment, invest_tag: tag }));
  const coin = investCoin(product);
  const running = await balances();
  expect(running.invested(coin)).toBe(investment);
  expect(running.free(coin)).toBe(String(new SafeDecimal(had.free(coin)).sub(investment)));
  // The invested coins move to another group but still count as the user's, so the total value
  // stays within a cent.
  expect(running.total.sub(had.total).abs().toNumber()).toBeLessThan(0.01);

  await wait(5000);
  expect(await openOrders()).toMatchObject([{ investment_state: DualInvestmentStatus.FILLED }]);
  // An order that is filled but not settled has no outcome yet.
  expect(dualOrderConvertInfo((await openOrders())[0] as WireDualOrder)).toBeUndefined();
  // The price is moved only after the order was filled and before it expires, so that it decides
  // the settlement and not the terms.
  await setPrice(String(Number(product.strike) + off * 10));
  // One second past the expiry, counted from the app's time as it is now.
  await wait(product.expire_time - now() + 1000);
  const [order] = (await openOrders()) as [WireDualOrder];
  const [brought, unit] = isAbove
    ? [told.biggerReturn, told.biggerReturnUnit]
    : [told.lowerReturn, told.lowerReturnUnit];
  // convert is true just when the payout is in the other coin than the one invested, and so
  // depends on the side as well as on the price.
  expect(dualOrderConvertInfo(order)).toMatchObject({ coin: unit, count: brought, convert: unit !== coin });

  const waiting = await balances();
  expect(await answer(DCMV2.collectProfit(order))).toBe(true);
  // A second collection is answered with false, and the balance below shows that the amount was
  // added just once.
  expect(await answer(DCMV2.collectProfit(order))).toBe(false);
  const collected = await balances();
  expect(collected.free(unit)).toBe(String(new SafeDecimal(waiting.free(unit)).add(brought)));
  expect(await openOrders()).toEqual([]);
  expect((await answer(DCMV2.queryInvestRecordsV2History({ limit: 20, page_token: '' }))).records).toHaveLength(1);
  expect(await totals()).toBe(before);
});

it('terms move with the price, and old ones are refused', async () => {
  await useSandbox(sandbox, BALANCES);
  await setPrice('90000');
  // The terms are fetched at 90000 and kept while the price moves, which makes them the old ones
  // below.
  const product = await fresh((await productsOf(DualCoinType.base))[1] as DualProduct);
  await setPrice('90600');
  const invest = (terms: DualProduct) => answer(createOrderV2({ product: terms, investment: '1', invest_tag: tag }));
  await expect(invest(product)).rejects.toMatchObject({ code: DUAL_REFUSALS.termsMoved });
  expect(await openOrders()).toEqual([]);
  // The same product is accepted as soon as its terms are fetched again, so it was the terms that
  // were refused and not the product.
  await invest(await fresh(product));
  expect(await openOrders()).toHaveLength(1);
});

it('what still opens can be called off and comes back whole', async () => {
  const { email } = await useSandbox(sandbox, BALANCES);
  // Set before the order, so that it is still filling after the minute below and can be called
  // off.
  await command(sandbox, 'dual', { account: email, opening: 'slow' });
  const product = await fresh((await productsOf(DualCoinType.currency))[2] as DualProduct);
  const order = await answer(createOrderV2({ product, investment: '100', invest_tag: tag }));
  await wait(60_000);
  expect(await answer(DCMV2.queryInvestInfo(order))).toMatchObject({ investment_state: 'PARTIAL_FILLED' });
  expect(await answer(DCMV2.revocationInvest(order))).toBe(true);
  // Compares with the deposit as text, so not even a fraction of a dollar may be missing, though
  // part of the order was already filled.
  expect((await balances()).free('USDT')).toBe(BALANCES.USDT);
  expect(await openOrders()).toEqual([]);
});

it('the trial fund pays once, and only what it earns is the user’s', async () => {
  // The user has no coins, so the investment can't come from the user's own balance.
  await useSandbox(sandbox);
  const before = await totals();
  const activity = await answer(DCMV2.queryActivity(DCMActivityName.user_adv));
  const product = (await productsOf(DualCoinType.currency)).find((each) => periodRate(each).lte('0.0015'));
  const trial = { invest_tag: tag, investment: activity.invest_amount, activity_id: activity.activity_id };
  const terms = await fresh(product as DualProduct);
  const told = calculateTrialReturn(activity.invest_amount, terms);
  const investTrial = () => answer(createOrderV2({ ...trial, product: terms }));
  // Calling off the first order frees the trial fund, which the next line uses again. While that
  // second order stands, a third is refused.
  expect(await answer(DCMV2.revocationInvest(await investTrial()))).toBe(true);
  const order = await investTrial();
  await expect(investTrial()).rejects.toBeDefined();
  // Below the strike an investment in dollars settles in Bitcoin, so the lower of the two returns
  // is the one to expect.
  await setPrice(String(Number(terms.strike) - 100));
  await wait(terms.expire_time - now() + DAY);
  const settled = await answer(DCMV2.queryInvestInfo(order));
  expect(dualOrderConvertInfo(settled)).toMatchObject({ coin: 'BTC', count: told.lowerReturn });
  await answer(DCMV2.endActivity(activity.activity_id, activity.activity_type, order.client_dual_id));
  // calculateTrialReturn counts only the earnings, and the Bitcoin balance started at nothing, so
  // the two must match exactly.
  expect((await balances()).free('BTC')).toBe(told.lowerReturn);
  expect(await totals()).toBe(before);
});

it('both services offer the same products to people who want to take a profit', async () => {
  await useSandbox(sandbox, BALANCES);
  const groups = await answer(DCMV2.queryTakeProfitProducts());
  const newer = await answer(DCMV2.queryTakeProfitProductsV2());
  // Keeps the groups and the order within them, so the comparison also notices a product that
  // moved. A group without a list counts as empty.
  const idsOf = (all: typeof groups) =>
    all.map(({ smart_list = [] }) => smart_list.map(({ product_id }) => product_id));
  expect([idsOf(newer.groups), newer.show_return]).toEqual([idsOf(groups), true]);
  const query = { base: 'BTC', quote: 'USDT', currency: 'USDT', dual_type: DualCoinType.base };
  const [product] = await answer(fixPriceApi.queryProductsV2({ ...query, start_time: now(), timespan: -1 }));
  // The offered ratio is for the whole period and has five decimal places, so the computed rate is
  // rounded the same way before the texts are compared.
  expect(product?.profitRatio).toBe(product && periodRate(product).toDP(5).toString());
});
