/*
 * Runs arbitrage bots against a simulated exchange and checks that the money adds up. A test
 * usually starts a bot with 6000, moves time and prices, transfers money, and then compares the
 * bot's own figures with the account balance and the income records. The balances are counted from
 * 20000 of a dollar coin, so what is free plus what is invested has to come back to that sum.
 * Orders and transfers take effect as the exchange's clock moves on, which is why a wait stands
 * between many an action and the reading after it.
 */
import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import {
  answer,
  api,
  balanceOf,
  COINS,
  cmFsa,
  fsa,
  hold,
  running,
  start,
  tellExchange,
  wait,
  withArbitrage,
} from './arbitrageApp';

// The sums below rest on a fresh account with 20000 of each dollar coin, for example 14000 left
// after a bot of 6000. A balance carried over from another test would break them.
withArbitrage();

it.each([
  ['fsa', fsa()],
  ['cm_fsa', cmFsa()],
] as const)(
  'a bot of the type %s gives back to the last digit what the app says, whatever it went through',
  async (type, request) => {
    const coin = COINS[type];
    const bot = await running(request);
    await wait(16 * HOUR);
    // Funding falls due once in 8 hours, so 16 hours bring two payments.
    expect((await bot.bot()).fundingFeeTimes).toBe(2);

    // The price rises by a tenth, for the coin and for the contracts.
    for (const [symbol, price] of [
      ['BTC/USDT', '66000'],
      ['BTC.SWAP/USDT', '66030'],
      ['BTC.CMSWAP/USD', '66030'],
    ] as const) {
      // The prices are set one after another, since the coin, the dollar-margined contract and the
      // coin-margined one are separate symbols. The contracts stay 30 above the coin.
      await hold(symbol, price);
    }
    await bot.transfer({ type: 'investment', direction: 'in', amount: '1500', coin });
    await wait();
    expect(await bot.bot()).toMatchObject({ investment: 7500 });
    // The two types are asked in different units: fsa in coins to sell, cm_fsa in dollars. At
    // 66000 the 0.02 BTC are worth 1320, and 7500 less 1320 is still 6180, so the check for less
    // than 6000 also needs money beyond the coins' own value to leave the bot.
    const out = type === 'fsa' ? { amount: '0.02', coin: 'BTC' } : { amount: '2000', coin };
    await bot.transfer({ type: 'investment', direction: 'out', ...out });
    await wait(8 * HOUR);

    // The profit of a running bot depends on prices, so the two that were set above are handed in:
    // the coin's first, then the contract's.
    const { investment, totalProfit } = await bot.bot(66_000, 66_030);
    expect(investment).toBeLessThan(6000);
    // The profit holds fees and the price gap, but not the rise of the price.
    expect(Math.abs(totalProfit)).toBeLessThan(40);
    const free = new SafeDecimal(await balanceOf(coin));
    // The investment is net of what was paid out, so a payout moves money from one term to the
    // other and the sum stays at 20000. Seven digits leave room for floating point noise but not
    // for a lost fee.
    expect(free.add(investment).toNumber()).toBeCloseTo(20_000, 7);

    await bot.close();
    // A closed bot holds nothing that a price could change. With prices of 0, a profit that was
    // still valued by them would come out plainly wrong.
    const closed = await bot.bot(0, 0);
    // Rounding to the exchange's lot size can leave a crumb of the coin. It must be worth less
    // than a tenth of a dollar, and it is counted into the result below so that the comparison
    // holds to the seventh digit.
    const coins = new SafeDecimal(await balanceOf('BTC')).mul(66_000);
    expect(coins.lt(0.1)).toBe(true);
    const got = new SafeDecimal(await balanceOf(coin)).add(coins).sub(20_000);
    expect(closed.totalProfit).toBeCloseTo(got.toNumber(), 7);
  },
);

/**
 * Reduces the first page of income records to type, amount and coin. The newest record comes
 * first, so at(0) is the last thing that happened to the bot.
 */
const types = async (bot: { id: string; type: ArbitrageOrderType }) => {
  const { items } = await answer(api.fetchOrderIncomes(bot.id, bot.type));
  return items.map(({ income_type, amount, coin }) => [income_type, Number(amount), coin]);
};

it('margin goes in and out, funding fees go out, and never more than the contracts can spare', async () => {
  const bot = await running(fsa());
  // The contracts' margin is rounded to whole dollars, as the lot size keeps it from being a round
  // sum.
  const margin = async () => {
    const { investment, swapInitMargin } = await bot.bot();
    return [investment, Math.round(swapInitMargin)];
  };
  expect(await margin()).toEqual([6000, 1998]);
  await bot.transfer({ type: 'margin', direction: 'in', amount: '500' });
  expect(await margin()).toEqual([6500, 2498]);
  const tooMuch = { status: 'error', error: 'too_much_amount' };
  // The bot has 500 of extra margin, and 550 is refused where 480 passes. The refusal comes back
  // as a value and not as a thrown error, and it must leave the margin as it was: 2498 less 480
  // gives the 2018 below.
  expect(await bot.transfer({ type: 'margin', direction: 'out', amount: '550' })).toEqual(tooMuch);
  await bot.transfer({ type: 'margin', direction: 'out', amount: '480' });
  expect(await margin()).toEqual([6020, 2018]);

  await wait(72 * HOUR);
  const { totalFundingFee } = await bot.bot();
  expect(totalFundingFee).toBeGreaterThan(1);
  // One dollar more than the fees received is over the limit, even though the bot holds far more
  // money than that.
  expect(await bot.transfer({ type: 'profit', direction: 'out', amount: String(totalFundingFee + 1) })).toEqual(
    tooMuch,
  );
  await bot.transfer({ type: 'profit', direction: 'out', amount: '1' });
  // Taking profit out is recorded in profitWithdrawn alone. The fees earned so far and the profit
  // don't shrink by it.
  expect(await bot.bot()).toMatchObject({ profitWithdrawn: 1, totalFundingFee, gridProfit: totalFundingFee });
  // The whole path in one sum: 20000 - 6000 - 500 + 480 + 1 = 13981. The refused transfers have
  // left no trace in it.
  expect(await balanceOf('USDT')).toBe('13981');
  expect((await types(bot)).at(0)).toEqual(['transfer_out_profit', -1, 'USDT']);
});

// Both withdrawals take out most of the 6000, so that a yearly return computed on the remaining
// investment alone would jump to more than five times its value.
it.each([
  ['fsa', fsa(), { amount: '0.06', coin: 'BTC' }],
  ['cm_fsa', cmFsa(), { amount: '5400', coin: COINS.cm_fsa }],
] as const)('%s earns no more a year because money was taken out of it', async (_, request, out) => {
  const bot = await running(request);
  await wait(72 * HOUR);
  const before = await bot.bot();
  await bot.transfer({ type: 'investment', direction: 'out', ...out });
  await wait();
  const after = await bot.bot();
  expect(after.investment).toBeLessThan(before.investment / 5);
  for (const period of ['1day', '7days', '30days'] as const) {
    const name = `annualizedReturn_${period}` as const;
    // The ratio is compared instead of the difference, because the returns of the two types and of
    // the three periods differ in size. It may be off by 0.000005 at most.
    expect(after[name] / before[name]).toBeCloseTo(1, 5);
  }
  // The profit changes only by the fees of the sale.
  expect(Math.abs(after.totalProfitPercent - before.totalProfitPercent)).toBeLessThan(0.3);
});

it('coins that it earns are taken out, or sold by itself when its position changes', async () => {
  const bot = await running(cmFsa());
  // With the automatic sale off, the fees pile up in the coin and can be withdrawn as such. It has
  // to be switched off before the first funding.
  await answer(api.patchFSAAutoSettle(false, bot.id));
  await wait(48 * HOUR);
  const { totalFundingFee } = await bot.bot();
  // toFixed without an argument writes all digits and no exponent, which a small amount of BTC
  // could otherwise get as a string.
  const amount = new SafeDecimal(totalFundingFee).toFixed();
  await bot.transfer({ type: 'profit', direction: 'out', amount, coin: 'BTC' });
  expect(await bot.bot()).toMatchObject({ realizedFundingFee: amount, profitWithdrawn: totalFundingFee });
  expect(await balanceOf('BTC')).toBe(amount);

  await answer(api.patchFSAAutoSettle(true, bot.id));
  await wait(48 * HOUR);
  // The deposit is what triggers the sale: it changes the position, and the fees of the last 48
  // hours are settled along with it.
  await bot.transfer({ type: 'investment', direction: 'in', amount: '100', coin: 'USDC' });
  await wait();
  const { items } = await answer(api.fetchOrderIncomes(bot.id, bot.type));
  const settled = items.filter(({ income_type }) => income_type.includes('realized'));
  // One sale leaves two records: the dollars that came in and the coins that went out. The
  // expected order is the one in which the list returns them.
  expect(settled.map(({ income_type, coin }) => [income_type, coin])).toEqual([
    ['add_position_realized_funding_fee_value', 'USDC'],
    ['add_position_realized_funding_fee', 'BTC'],
  ]);
  // The shared id is what links the two records. A set of size 1 would also come from two missing
  // ids, so the next line asks for a real one.
  expect(new Set(settled.map(({ external_id }) => external_id)).size).toBe(1);
  expect(settled[0]?.external_id).toBeTruthy();
});

it('a coin-margined bot takes any of the dollars, and pays out in any', async () => {
  const bot = await running(cmFsa());
  await bot.transfer({ type: 'investment', direction: 'in', amount: '200', coin: 'USDT' });
  await wait();
  // The 200 are counted as dollars whichever coin they come in: 20000 - 200 = 19800 USDT are left,
  // and the investment grows from 6000 to 6200.
  expect([await balanceOf('USDT'), (await bot.bot()).investment]).toEqual(['19800', 6200]);
  await bot.transfer({ type: 'investment', direction: 'out', amount: '1000', coin: 'BUSD' });
  await wait();
  const { investment } = await bot.bot();
  // What arrives in BUSD is what the investment loses, so the sum stays at 20000 + 6200. The USDC
  // that started the bot aren't touched by either transfer.
  expect(Number(await balanceOf('BUSD')) + investment).toBeCloseTo(26_200, 7);
  expect(await balanceOf('USDC')).toBe('14000');
});

it('lowers its leverage before a rising price eats its margin, and is closed when the price leaps', async () => {
  const bot = await running(fsa());
  const before = (await bot.bot()) as { autoClosePrice: number; spotPosition: number; swapInitMargin: number };
  await hold('BTC/USDT', '68000');
  await hold('BTC.SWAP/USDT', '68030');
  // This is read before the clock moves, while the task is still under way. After the wait below
  // it would be over.
  expect(await bot.order()).toMatchObject({ exchangeFSAOrder: { currentTask: 'reduce_leverage' } });
  await wait(20_000);
  const after = (await bot.bot()) as typeof before;
  // The new price is already beyond the price at which the bot would have been closed, so without
  // the reduction it could not live on. Selling some coins and moving the money into the margin
  // pushes that price above 75000.
  expect(before.autoClosePrice).toBeLessThan(68_030);
  expect(after.autoClosePrice).toBeGreaterThan(75_000);
  expect(after.spotPosition).toBeLessThan(before.spotPosition);
  expect(after.swapInitMargin).toBeGreaterThan(before.swapInitMargin);

  // The leap goes far past the new closing price in one step, which leaves no time for another
  // reduction.
  await hold('BTC/USDT', '120000');
  await hold('BTC.SWAP/USDT', '120060');
  await wait();
  expect(await bot.order()).toMatchObject({ innerStatus: 'canceled', msg: 'force_liquidation' });
  // The bot's coins have gained what its contracts have lost.
  expect(Number(await balanceOf('USDT'))).toBeGreaterThan(19_900);
});

it('tells its income page by page, and what all bots together have earned', async () => {
  const bot = await running(fsa());
  await running(cmFsa());
  // Eight days with a funding every 8 hours give 24 fees. Together with the bot's other records
  // that is more than one page of 20.
  await wait(8 * 24 * HOUR);
  const first = await answer(api.fetchOrderIncomes(bot.id, 'fsa'));
  const second = await answer(api.fetchOrderIncomes(bot.id, 'fsa', first.nextPageToken));
  // The last page is known by its missing token, not by its length.
  expect([first.items.length, second.items.length, second.nextPageToken]).toEqual([20, 6, undefined]);
  const all = [...first.items, ...second.items];
  // The records run from new to old across the border of the pages too. Sorting works on a second
  // mapped array, so the list itself stays as it was received.
  expect(all.map(({ timestamp }) => timestamp)).toEqual(all.map(({ timestamp }) => timestamp).sort((a, b) => b - a));
  const fundings = all.filter(({ income_type }) => income_type === 'funding_fee');
  const earned = (list: { amount: string }[]) => SafeDecimal.sum(list.map(({ amount }) => amount));
  // The amounts are added as decimals, so the total can be compared exactly and not just closely.
  expect(earned(fundings).toNumber()).toBe((await bot.bot()).totalFundingFee);

  // The day's profit is made of the three newest fees, as a day has three fundings. The cm_fsa bot
  // is running as well but must not show up in the fsa wallet.
  expect(await answer(api.queryArbitrageWallet('fsa'))).toEqual({
    invest_list: [{ swap_base: 'BTC.SWAP', investment: '6000' }],
    day_profit_list: [{ coin: 'USDT', amounts: earned(fundings.slice(0, 3)).toString() }],
  });
  // The line has a point for each of the 30 days asked for, though the bot has lived for 8. The
  // empty days add nothing, so the sum is still that of all fees.
  const line = await answer(api.queryArbitrageProfitLine('fsa', 30));
  expect([line.length, earned(line).toString()]).toEqual([30, earned(fundings).toString()]);
  // A longer period is cut to 90 points.
  expect(await answer(api.queryArbitrageProfitLine('cm_fsa', 180))).toHaveLength(90);
  expect(await answer(api.queryArbitrageInvestment())).toMatchObject([
    { swap_base: 'BTC.SWAP', investment: '6000.00000000' },
  ]);
});

it('joins the risk plan, and invests in a small coin no more than its quota', async () => {
  expect(await answer(api.joinFSARiskPlan())).toMatchObject({ is_joined: true, accumulative_investment: '0' });
  expect(await answer(api.queryRemainInvestQuota('SOL', 'USDT'))).toEqual({ remain: '50000' });
  await running(fsa({ spotBase: 'SOL', swapBase: 'SOL.SWAP' }));
  // A running bot uses up the quota by its investment: 50000 - 6000 = 44000.
  expect(await answer(api.queryRemainInvestQuota('SOL', 'USDT'))).toEqual({ remain: '44000' });
});

it('refuses what is over the quota, and tells which coins can not move', async () => {
  const small = { spotBase: 'SOL', swapBase: 'SOL.SWAP' };
  // One dollar over the quota is enough for a refusal, and the error carries the limit so that a
  // form can show it.
  await expect(start(fsa({ ...small, investment: '50001' }))).rejects.toMatchObject({
    code: -60_003,
    data: { reason: 'single_coin_investment_alt_coin', max_investment: '50000' },
  });
  expect((await answer(api.queryCoinTransferInfo())).spotCoins).toEqual([]);
  // One name is a pair and the other a coin. The pair turns up among the spot coins, and the coin
  // among those of the contracts.
  await tellExchange('stopped-coins', { names: ['BTC/USDT', 'USDT'] });
  const { spotCoins, futureCoins } = await answer(api.queryCoinTransferInfo());
  expect(spotCoins).toMatchObject([{ base: 'BTC', quote: 'USDT' }]);
  expect(futureCoins.find(({ coin }) => coin === 'USDT')).toMatchObject({ futureUsdtStatus: 'disabled' });
});

it('a coin-margined bot works with each of its coins and dollars, and can end with the coin', async () => {
  for (const base of ['BTC', 'ETH', 'BNB']) {
    for (const quote of ['USDT', 'USDC', 'BUSD']) {
      // Three of these nine bots are paid in BUSD, 1000 each, which leaves 17000. The bot after
      // the loop takes 3000 more, hence the 14000 at the end.
      await running(cmFsa({ base, quote, swap_base: `${base}.CMSWAP`, investment: '1000' }));
    }
  }
  const bot = await running(cmFsa({ base: 'BNB', quote: 'BUSD', swap_base: 'BNB.CMSWAP', investment: '3000' }));
  const { spotPosition } = await bot.bot();
  // Without this the fees earned in BNB could be sold for BUSD, and the two balances below would
  // no longer separate coins from dollars.
  await answer(api.patchFSAAutoSettle(false, bot.id));
  await answer(api.cancelStrategyOrder(bot.id, 'cm_fsa', { convert_into_earn_coin: false }));
  await wait();
  expect(await bot.step()).toBe('canceled');
  expect(Number(await balanceOf('BNB'))).toBeCloseTo(spotPosition, 1);
  expect(Number(await balanceOf('BUSD'))).toBeCloseTo(14_000, 0);
});

it.each([
  ['fsa', fsa(), 'BTC.SWAP/USDT'],
  ['cm_fsa', cmFsa(), 'BTC.CMSWAP/USD'],
] as const)('%s is paid by the rate, and pays when it is below 0', async (type, request, symbol) => {
  const bot = await running(request);
  // The position is read before the first funding. It is negative for a short, which is why its
  // sign is turned below.
  const { swapPosition, investment } = await bot.bot();
  const fundings = async () => {
    const { items } = await answer(api.fetchOrderIncomes(bot.id, type));
    return items.filter(({ income_type }) => income_type === 'funding_fee').map(({ amount }) => Number(amount));
  };
  for (const rate of ['0.001', '-0.002']) {
    await tellExchange('funding', { symbol, rate });
    await wait(8 * HOUR);
  }
  // Funding fees are paid on the value of the contracts: in dollars, or in the coins that they are worth.
  const value = type === 'fsa' ? -swapPosition * 60_030 : investment / 60_030;
  // The newest fee comes first, so the names are in reverse. A missing record becomes 0 and fails
  // the comparison.
  const [second = 0, first = 0] = await fundings();
  expect([first, second]).toEqual([expect.closeTo(value * 0.001, 7), expect.closeTo(value * -0.002, 7)]);
  // Both rates act on the same value: 0.001 - 0.002 = -0.001, so the bot has paid more than it
  // received.
  expect((await bot.bot()).totalFundingFee).toBeCloseTo(value * -0.001, 7);
  await bot.close();
  const lost = new SafeDecimal(await balanceOf(COINS[type])).add(new SafeDecimal(await balanceOf('BTC')).mul(60_000));
  expect((await bot.bot(0, 0)).totalProfit).toBeCloseTo(lost.sub(20_000).toNumber(), 7);
});
