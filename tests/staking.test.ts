/*
 * Follows stakes through their whole life in the sandbox: staking, daily profit, claiming,
 * renewal, early redemption and refusal. Each test starts with 5 ETH and 40 SOL, and time moves
 * only in whole days through passDay or passDays. The small helpers turn the staking calls into
 * promises, and the results are compared with the app's own estimates and with the free balance.
 * Comparing the sandbox's totals before and after shows that no coins appear or vanish.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { randomUuid } from '@/lib/common/crypto';
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { type ActiveStakeRecord, estimateProfit, groupProducts, isOver } from '@/lib/earn/stakingFigures';
import { STAKING_REFUSALS, StakingOpType, type WireStakingProduct } from '@/lib/earn/wireStaking';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { passDay, useSandbox } from './sandboxApp';

const { STAKE, RESTAKE, UNSTAKE, UNDER_REDEEM } = StakingOpType;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());
beforeEach(async () => {
  await command(sandbox, 'reset');
  await useSandbox(sandbox, { ETH: '5', SOL: '40' });
});

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
/** Lets days pass, with a request on each: a user who never comes by is signed out before a term is over. */
const passDays = async (days: number) => {
  for (let day = 0; day < days; day++) {
    await passDay(sandbox);
    await answer(StakingApi.getActiveStaking(1));
  }
};

/**
 * A product is picked by coin and term, where 0 days stands for no term. A missing one throws
 * here, so a test can't go on with the wrong product.
 */
async function productOf(coin: string, days: number): Promise<WireStakingProduct> {
  const product = (await answer(StakingApi.getProductList())).find(
    (each) => each.coin === coin && each.lock_days === days,
  );
  if (!product) throw new Error(`${coin} can't be staked for ${days} days`);
  return product;
}

/**
 * Without a given unique_id each call gets a fresh one and counts as a new stake. Passing the same
 * id twice sends the same stake again.
 */
const stake = ({ coin, product_id }: WireStakingProduct, amount: string, repeat = false, unique_id = randomUuid()) =>
  answer(StakingApi.doStake({ coin, product_id, amount, repeat, unique_id }));

const redeem = ({ coin, productId, accountId, amount, txid }: ActiveStakeRecord) =>
  answer(
    StakingApi.doRedeem({
      ...{ coin, amount, product_id: productId, account_id: accountId },
      unstake_id: txid,
      unique_id: randomUuid(),
    }),
  );

async function free(coin: string): Promise<SafeDecimal> {
  const { trade } = await answer(AssetAPILib.fetchFullBalance());
  return new SafeDecimal(trade.currencies[coin]?.free);
}

const typesOf = async ({ product_id }: WireStakingProduct) => {
  const { rows } = await answer(StakingApi.getUserStakingHistory({ product_id, page_no: 1, page_size: 20 }));
  return rows.map(({ op_type }) => op_type);
};

test('a term brings what was estimated, also where its bonus ends on the way, and then waits without a fee', async () => {
  const before = await totals();
  const product = await productOf('ETH', 30);
  const estimate = estimateProfit('2', await answer(StakingApi.getProductDetail(product.product_id)));
  await stake(product, '2');
  // Three days more than the term of 30, so the stake is over but still there to be read.
  await passDays(33);
  const [left] = await answer(StakingApi.getActiveStaking(product.product_id));
  if (!left) throw new Error('The stake is gone');
  // The profit of each day is cut to the last decimal.
  expect(new SafeDecimal(estimate).sub(left.profit).toNumber()).toBeCloseTo(0, 6);
  expect([isOver(left, now()), await answer(StakingApi.getPenalty(left.txid))]).toEqual([true, '0']);

  const { coin, product_id } = product;
  const { amount = '' } = await answer(StakingApi.getUserUnclaimedProfit(coin, product_id));
  expect(amount).toBe(left.profit);
  // One day after the start limits the second sum to the first day's profit, while the first sum
  // has no limits.
  const firstDay = new SafeDecimal(left.startTime).add(DAY).toNumber();
  const all = await answer(StakingApi.getUserStakingProfitSum(coin, product_id));
  const first = await answer(StakingApi.getUserStakingProfitSum(coin, product_id, left.startTime, firstDay));
  expect([all.amount, first.amount]).toEqual([amount, '0.00023013']);
  const claim = { coin, product_id, amount, unique_id: randomUuid() };
  await answer(StakingApi.doClaim(claim));
  // The same claim with the same unique_id is sent twice on purpose. The balance below must grow
  // by the amount once.
  await answer(StakingApi.doClaim(claim));
  await redeem(left);
  // Redeemed coins are not free at once, so a day has to pass before the 5 ETH and the profit are
  // counted.
  await passDay(sandbox);
  expect(String(await free('ETH'))).toBe(new SafeDecimal(5).add(amount).toString());
  expect(await totals()).toBe(before);
});

test('one stake renews itself, the other is redeemed early for the fee that was told', async () => {
  const before = await totals();
  const product = await productOf('SOL', 30);
  const id = randomUuid();
  await stake(product, '10', true, id);
  // This repeats the stake above under the same id, so there are two stakes in the end, one of 10
  // and one of 4, and not three.
  await stake(product, '10', true, id);
  await stake(product, '4');
  await passDays(3);
  // The newest stake comes first: early is the one of 4, and renewed the one of 10.
  const [early, renewed] = await answer(StakingApi.getActiveStaking(product.product_id));
  if (!early || !renewed) throw new Error('There are no two stakes');
  const fee = await answer(StakingApi.getPenalty(early.txid));
  expect(Number(fee)).toBeGreaterThan(0);
  expect(await answer(StakingApi.getPenalty(renewed.txid))).not.toBe(fee);
  await redeem(early);
  expect(await typesOf(product)).toEqual([UNDER_REDEEM, STAKE, STAKE]);
  // 40 less 10 and 4 is 26. The 4 that are being redeemed are still missing here, and a day later
  // they arrive less the fee: 26 + 4 - fee.
  expect(String(await free('SOL'))).toBe('26');
  await passDay(sandbox);
  expect(String(await free('SOL'))).toBe(new SafeDecimal(30).sub(fee).toString());

  // With the 3 days and the one above, 32 days have gone by, so the term of 30 has ended once and
  // the next is running.
  await passDays(28);
  const stakes = await answer(StakingApi.getActiveStaking(product.product_id));
  expect(stakes).toHaveLength(1);
  expect(stakes[0]).toMatchObject({ amount: '10', repeat: true, isLeftOver: false });
  expect(isOver(stakes[0] as ActiveStakeRecord, now())).toBe(false);
  // The early redemption, listed as UNDER_REDEEM before, now stands as UNSTAKE, and the renewal
  // has added RESTAKE on top.
  expect(await typesOf(product)).toEqual([RESTAKE, UNSTAKE, STAKE, STAKE]);
  expect(await totals()).toBe(before);
});

test('what is staked belongs to the total, and products without a balance keep their coin', async () => {
  await command(sandbox, 'prices', { symbol: 'ETH/USDT', price: '3000' });
  await command(sandbox, 'prices', { symbol: 'SOL/USDT', price: '150' });
  const worth = async () => (await answer(AssetAPILib.fetchFullBalance())).total;
  const before = await worth();
  await stake(await productOf('ETH', 0), '5');
  const after = await worth();
  expect(after.total_in_usd).toBe(before.total_in_usd);
  // 5 ETH at 3000 are 15,000. The total stays as it was, because the coins only move from the
  // balance to the stake.
  expect(Number(after.finance_total_in_usd)).toBe(15_000);
  const quotas = await answer(StakingApi.getUserQuota());
  expect(quotas.map(({ user_quota_available }) => user_quota_available)).toEqual(['95', '100', '0', '2000', '2000']);
  const { profit_info } = await answer(StakingApi.getProductDetail(1));
  expect(await answer(StakingApi.getUserStakingNextProfitTime(1))).toBe(profit_info?.profit_effective_time);
  const groups = groupProducts(
    await answer(StakingApi.getProductList()),
    await answer(StakingApi.getStakingBalanceV2()),
  );
  // SOL has nothing staked, yet its group must still carry the coin's name and an amount of 0.
  expect(groups.map(({ type, amount }) => [type, amount])).toEqual([
    ['SOL', '0'],
    ['ETH', '5'],
  ]);
});

// The user has 5 ETH, so 6 is too much for the balance, while 1 ETH is covered and can only fail
// because of the product.
test.each([
  ['more than the balance', 'ETH', 0, '6', STAKING_REFUSALS.balance],
  ['a product that is sold out', 'ETH', 90, '1', -1],
])('refuses %s', async (_, coin, days, amount, code) => {
  await expect(stake(await productOf(coin, days), amount)).rejects.toMatchObject({ code });
});
