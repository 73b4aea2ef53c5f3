/*
 * Runs arbitrage bots on a sandbox exchange whose clock and prices the tests control, and checks
 * the steps, limits, interruptions and fees that result. Each test starts a bot with a request
 * from `fsa` or `cmFsa`, then moves prices with `hold` and time with `wait`, and reads the bot
 * again or follows it through the socket. A price beyond the bot's limit is the means to stop it
 * halfway. `withArbitrage` must be called for the file, because its hooks create the user and
 * compare the coin totals after each test.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { liveBots } from '@/lib/trade/api/liveOrders';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { WireBotState } from '@/lib/trade/wireRecords';
import { answer, api, balanceOf, COINS, cmFsa, fsa, hold, running, start, wait, withArbitrage } from './arbitrageApp';

withArbitrage();

/** Follows the steps that the exchange tells of: reading the bot each second can miss one, beside a busy processor. */
async function followSteps() {
  const socket = new AccountWebSocket();
  const told: string[] = [];
  let latest: string | undefined;
  const following = socket.getBotOrderObservable().subscribe(({ qv_order_data: data }) => {
    const step = (data as WireBotState | undefined)?.status;
    // The same step can be reported many times; comparing with `latest` keeps one entry for each
    // move. A message without a status changes nothing.
    if (step && step !== latest) told.push(step);
    latest = step ?? latest;
  });
  // `answer` subscribes at once, so the opening can't be missed although `open` is called
  // afterwards.
  const opened = answer(socket.getOpenObservable());
  socket.open(ExchangeID.VURUDUZ2);
  await opened;
  return {
    /** New steps of the bot, up to the given one. */
    async until(last: string): Promise<string[]> {
      // Each round moves the exchange on by 1 s, then leaves 20 ms of real time for the socket's
      // messages to arrive.
      while (told.at(-1) !== last) {
        await wait(1000);
        await new Promise((resolve) => setTimeout(resolve, 20));
      }
      // Empties the list but leaves `latest`. After a first `running`, further reports of
      // `running` add nothing, so the next `until('running')` ends when the bot has been through
      // another step and come back.
      return told.splice(0);
    },
    end() {
      following.unsubscribe();
      socket.close();
    },
  };
}

it.each([
  ['fsa', fsa(), { add: ['adjust_assets', 'adjust_position'], reduce: ['adjust_position', 'adjust_assets'] }],
  ['cm_fsa', cmFsa(), { add: ['add_position'], reduce: ['reduce_position'] }],
] as const)('%s goes through its steps, one after the other', async (type, request, { add, reduce }) => {
  const coin = COINS[type];
  const steps = await followSteps();
  const bot = await start(request);
  expect(await steps.until('running')).toEqual(['lock_currency', 'open_position', 'running']);
  await bot.transfer({ type: 'investment', direction: 'in', amount: '1000', coin });
  expect(await steps.until('running')).toEqual([...add, 'running']);
  // The fsa bot pays out in the coin it holds: 0.01 BTC is worth 600 USDT at 60000. The other type
  // takes the amount in its own coin.
  const out = type === 'fsa' ? { amount: '0.01', coin: 'BTC' } : { amount: '1000', coin };
  await bot.transfer({ type: 'investment', direction: 'out', ...out });
  expect(await steps.until('running')).toEqual([...reduce, 'running']);
  await answer(api.cancelStrategyOrder(bot.id, type));
  expect(await steps.until('canceled')).toEqual(['close_position', 'unlock_currency', 'retrieve_data', 'canceled']);
  steps.end();
});

it('the list of running bots follows each step', async () => {
  const socket = new AccountWebSocket();
  socket.open(ExchangeID.VURUDUZ2);
  const seen: unknown[] = [];
  // An update can come without data or with an empty list; the default and the check on `order`
  // cover both.
  const following = liveBots(socket, api).subscribe(({ data: [order] = [] }) => {
    if (order && order.innerStatus !== seen.at(-1)) seen.push(order.innerStatus);
  });
  const until = async (step: string) => {
    while (seen.at(-1) !== step) {
      await wait(1000);
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  };
  const bot = await start(fsa());
  await until('running');
  await answer(api.cancelStrategyOrder(bot.id, 'fsa'));
  await until('retrieve_data');
  expect(seen.slice(-6)).toEqual([
    'lock_currency',
    'open_position',
    'running',
    'close_position',
    'unlock_currency',
    'retrieve_data',
  ]);
  following.unsubscribe();
  socket.close();
  // Gives the cancelled bot another 10 s on the exchange's clock before the totals are compared.
  await wait();
});

const limit = (bot: { id: string; type: ArbitrageOrderType }, triggerPrices: string, priceType = 'price_diff_limit') =>
  answer(
    api.changeOrderTriggerPrices({ orderId: bot.id, orderType: bot.type, priceType, direction: '1', triggerPrices }),
  );

it('waits while the gap is beyond its limit, and goes on when either of them changes', async () => {
  // The contract is bought for 0.1% less than the coin costs.
  await hold('BTC.SWAP/USDT', '59952');
  const bot = await start(fsa({ price_diff_limit: '0.0002' }));
  // The contract is cheaper than the coin, so the gap is negative and under the limit of 0.0002.
  // Even an hour doesn't open the bot; lowering the limit to -0.01 does.
  await wait(3_600_000);
  expect(await bot.step()).toBe('open_position');
  expect(await bot.bot()).toMatchObject({ openingPosition: true, openInvestment: 0, priceDiffLimit: 0.0002 });
  await limit(bot, '-0.01');
  await wait();
  expect(await bot.step()).toBe('running');

  await hold('BTC.SWAP/USDT', '60300');
  await answer(api.cancelStrategyOrder(bot.id, 'fsa'));
  await wait();
  expect(await bot.step()).toBe('close_position');
  // 0.4%, with the sign that the service takes.
  await limit(bot, '-0.004');
  // While the bot closes, the new limit goes to the closing side with its sign turned, and the
  // opening limit keeps its -0.01. At 60300 the gap is 0.5%, still above 0.4%, so the bot waits;
  // at 60030 it is 0.05% and the bot can close.
  expect(await bot.bot()).toMatchObject({ priceDiffLimit: -0.01, closePriceDiffLimit: 0.004 });
  await wait();
  expect(await bot.step()).toBe('close_position');
  await hold('BTC.SWAP/USDT', '60030');
  await wait();
  expect(await bot.step()).toBe('canceled');
});

it.each([
  ['fsa', fsa({ price_diff_limit: '-0.0005' }), { amount: '0.05', coin: 'BTC' }],
  ['cm_fsa', cmFsa({ open_price_diff_limit: '-0.0005' }), { amount: '3000', coin: 'USDC' }],
] as const)('%s runs on when a change is interrupted, with what was done until then', async (type, request, out) => {
  const coin = COINS[type];
  const contract = type === 'fsa' ? 'BTC.SWAP/USDT' : 'BTC.CMSWAP/USD';
  const bot = await running(request);
  const interrupt = async () => {
    await answer(api.interruptFsaAdjustPosition(type, bot.id));
    await wait(3000);
    expect(await bot.step()).toBe('running');
  };
  // Free balance and investment together must stay at the 20000 the user began with, since a
  // transfer just moves money between them.
  const sum = async () => new SafeDecimal(await balanceOf(coin)).add((await bot.bot()).investment).toNumber();

  await bot.transfer({ type: 'investment', direction: 'in', amount: '2000', coin });
  await wait(3000);
  // About 1.7% under the coin's price, far below the limit of -0.05%, so the increase stalls
  // partway.
  await hold(contract, '59000');
  await wait();
  await interrupt();
  const { investment } = await bot.bot();
  // 6000 plus the full 2000 would be 8000. A figure between 6400 and 7600 shows that part of the
  // change was done and kept.
  expect(investment).toBeGreaterThan(6400);
  expect(investment).toBeLessThan(7600);
  expect(await sum()).toBeCloseTo(20_000, 7);

  await bot.transfer({ type: 'investment', direction: 'out', ...out });
  await wait(2000);
  // Reducing needs a small gap, so this time the contract is made dearer than the coin, by about
  // 3.3%.
  await hold(contract, '62000');
  await wait();
  await interrupt();
  const rest = (await bot.bot()).investment;
  // Between 500 and 2500 of the requested 3000 have gone out.
  expect(rest).toBeLessThan(investment - 500);
  expect(rest).toBeGreaterThan(investment - 2500);
  expect(await sum()).toBeCloseTo(20_000, 7);
  await expect(interrupt()).rejects.toMatchObject({ serverMessage: 'There is nothing to interrupt' });
});

it('an interrupted opening closes the bot and gives the money back', async () => {
  // The contract is 0.05% above the coin and the limit asks for 1%, so nothing is bought and the
  // full 20000 comes back without fees.
  const bot = await start(fsa({ price_diff_limit: '0.01' }));
  await wait();
  await answer(api.interruptFsaAdjustPosition('fsa', bot.id));
  await wait();
  expect([await bot.step(), await balanceOf('USDT')]).toEqual(['canceled', '20000']);
});

it('an opening that is interrupted halfway has cost fees both ways, and tells of each', async () => {
  const bot = await start(fsa());
  // Long enough to buy a part, too short to finish the opening.
  await wait(3000);
  // The price gap is beyond the bot's limit now: it waits with what it has bought.
  await hold('BTC.SWAP/USDT', '59000');
  await wait();
  expect(await bot.step()).toBe('open_position');
  await answer(api.interruptFsaAdjustPosition('fsa', bot.id));
  await wait();
  const { items } = await answer(api.fetchOrderIncomes(bot.id, 'fsa'));
  const fees = items.filter(({ income_type }) => income_type.endsWith('_fee'));
  expect(fees.map(({ income_type }) => income_type).sort()).toEqual(['add_position_fee', 'reduce_position_fee']);
  const { spotFee, swapFee } = await bot.bot();
  const told = fees.reduce((sum, { amount }) => sum.sub(amount), new SafeDecimal(0));
  // The fees listed one by one must add up to the totals that the bot itself reports.
  expect(told.toNumber()).toBeCloseTo(spotFee + swapFee, 7);
});
