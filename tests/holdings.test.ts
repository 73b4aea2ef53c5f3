/*
 * Fills one account with bots of every type, open orders and a dual investment, then checks that
 * the different balance answers agree with each other. The setup runs once, and the tests only
 * read, so they do not depend on their order. Each compares sums of the parts with a total that
 * the exchange gives, in dollars or in BTC.
 */
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { allStrategyBalances } from '@/core/balances/strategyBalances';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { readFullBalance } from '@/lib/balances/balanceRecords';
import { readCoinHoldings } from '@/lib/balances/coinHoldings';
import { readHoldings } from '@/lib/balances/holdings';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { createOrderV2 } from '@/lib/earn/createDualOrder';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { withPrice } from '@/lib/earn/dualFigures';
import { DualCoinType, DualInvestTag } from '@/lib/earn/wireDual';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { botKinds } from '../sandbox/trading/bots/kinds';
import { type SandboxUser, useSandbox } from './sandboxApp';

/**
 * Taken from the sandbox's own list, so a type that is added there is covered here without a
 * change.
 */
const TYPES = botKinds.flatMap(({ types }) => types);

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  user = await useSandbox(sandbox, { USD: '1000', BTC: '0.3' });
  const account = user.email;
  // Prices that stand still are the same in two answers.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  // One running bot for each type, so that none is left to chance. The ten that follow have no
  // fixed type and make the list longer.
  for (const type of TYPES) {
    await command(sandbox, 'bots', { account, type, running: 1, days: 1, symbols: ['BTC/USDT'] });
  }
  await command(sandbox, 'bots', { account, running: 10, days: 1, symbols: ['BTC/USDT'] });
  await command(sandbox, 'orders', { account, open: 2, days: 1, symbols: ['BTC/USDT'] });
  await invest('0.1');
});
afterAll(() => sandbox.close());

/**
 * Adds as decimals and converts only the result, so rounding errors of floating point do not pile
 * up.
 */
const sum = (values: readonly (string | undefined)[]) => SafeDecimal.sum(values).toNumber();

/** Invests in a dual product that may change the coin into dollars. */
async function invest(investment: string): Promise<void> {
  const pair = { base: 'BTC', quote: 'USDT', currency: 'USDT', dual_type: DualCoinType.base } as const;
  const [product] = await firstValueFrom(DCMV2.queryProductsV2({ ...pair, start_time: now(), timespan: -1 }));
  // Stops the setup with a clear message, instead of letting a test fail later on a missing
  // holding.
  if (!product) throw new Error('There is no product');
  const [price] = await firstValueFrom(DCMV2.queryProductPrice({ base: 'BTC', product_ids: product.product_id }));
  if (!price) throw new Error('The product has no price');
  // The product and its price come from two calls and are joined here, as the order needs both.
  const order = { product: withPrice(product, price), investment, invest_tag: DualInvestTag.dualCoin };
  await firstValueFrom(createOrderV2(order));
}

it('tells where everything is: all places make the total, and bots of every type are there', async () => {
  const { total, places } = readHoldings(await firstValueFrom(AssetAPILib.getBalancesFull()));
  expect(sum(places.map(({ usd }) => usd))).toBeCloseTo(Number(total), 4);
  for (const { hasMore, usd, holdings } of places) {
    // A place with more than it lists would add up to less than its total, so only complete lists
    // are compared.
    if (!hasMore) expect(sum(holdings.map((each) => each.usd))).toBeCloseTo(Number(usd), 4);
  }
  // The 0.1 BTC that `invest` put in during the setup.
  expect(places.find(({ type }) => type === 'shark_fin')).toMatchObject({ holdings: [{ coin: 'BTC', amount: '0.1' }] });
  const bots = places.find(({ type }) => type === 'trading_bot');
  expect(bots?.hasMore).toBe(true);
  const first = await firstValueFrom(AssetAPILib.getBalancesFullDetail('trading_bot'));
  const second = await firstValueFrom(AssetAPILib.getBalancesFullDetail('trading_bot', first.nextPageToken));
  // The set drops repeated ids. If the two pages overlapped, its size would fall short of the
  // count, and if bots were left over, the second page would carry a token.
  const ids = new Set([...first.items, ...second.items].map(({ id }) => id));
  expect([ids.size, second.nextPageToken]).toEqual([bots?.count, undefined]);
});

it('tells what each account has of each coin: all of it makes the total, with what bots owe', async () => {
  const answer = await firstValueFrom(AssetAPILib.getBalancesCoins());
  const { total, botAccount, traderAccount } = readCoinHoldings(answer);
  const accounts = [...botAccount, ...traderAccount];
  expect(sum(accounts.map(({ usd }) => usd))).toBeCloseTo(Number(total), 4);
  // Coarser than the check of the total: two digits allow a difference below 0.005 dollars, four
  // digits one below 0.00005.
  for (const { coins, usd } of accounts) expect(sum(coins.map((coin) => coin.usd))).toBeCloseTo(Number(usd), 2);
  // Makes sure that something is owed at all. Without a debt, the sums above would say nothing
  // about how debts are counted.
  expect(answer.bot_account.detail[0]?.list.some(({ debts }) => Number(debts) < 0)).toBe(true);
});

it('tells what each bot has of a coin, which is all that the balance calls in use', async () => {
  const strategies = await lastValueFrom(allStrategyBalances());
  const { exchangeBalances, assetExcludeBot } = readFullBalance(await firstValueFrom(AssetAPILib.fetchFullBalance()));
  const inBots = strategies.balances.flatMap(({ balances }) => balances.filter(({ coin }) => coin === 'BTC'));
  const held = assetExcludeBot.find(({ currency }) => currency === 'BTC')?.frozen;
  const inUse = exchangeBalances.find(({ currency }) => currency === 'BTC')?.frozen;
  // What is free inside a bot is still in use for the account, so both parts count, along with
  // what is frozen outside the bots. For example, 0.05 free, 0.02 frozen and 0.03 held elsewhere
  // make 0.1 BTC in use.
  expect(sum([...inBots.flatMap(({ free, frozen }) => [String(free), String(frozen)]), held])).toBeCloseTo(
    Number(inUse),
    8,
  );
});
