/*
 * Runs the whole simulated exchange through `trading` and moves its time by hand with `clock`.
 * Every test starts with a new exchange at the same moment; most then pin a price with `hold`,
 * place orders or create bots, let time pass with `clock.advance`, and compare balances and
 * records with sums worked out by hand. Prices handed to `matching` are whole ticks and amounts
 * are whole lots, so 60_000_00 on BTC/USDT is 60,000 dollars and 500_000 is half a bitcoin. What
 * `trading.price`, the ledger and the bots' requests use are amounts in coins.
 */
import { DAY, MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Clock } from '../clock';
import type { GridBot } from './bots/grid/GridBot';
import { gridKind } from './bots/grid/gridKind';
import type { CoinMove } from './coinWallet';
import type { Market } from './markets';
import { noise } from './noise';
import type { Order, OrderRequest } from './orders';
import { STREAMS, type Stream } from './quotationStreams';
import { tradesAfter } from './tape';
import { Trading } from './trading';
import { transactionFile } from './transactionFile';

let clock: Clock;
let trading: Trading;

// The time has to be fixed first: `Trading` lists its markets from `clock.now()` while it is being
// built.
beforeEach(() => {
  // A fixed time gives the same prices at every run.
  jest.useFakeTimers({ now: Date.UTC(2026, 4, 12, 15, 42) });
  clock = new Clock();
  trading = new Trading(clock);
  // Enough for the largest orders below, which tie up 8,850,000 USDT and spend up to 9,000,000.
  trading.ledger.handOut('ann', 'USDT', new SafeDecimal(10_000_000));
  trading.ledger.handOut('ann', 'BTC', new SafeDecimal(10));
});
afterEach(() => jest.useRealTimers());

/**
 * The cast only quiets the compiler: a misspelt symbol gives undefined here and fails later, where
 * the market is used.
 */
const marketOf = (symbol: string) => trading.market(symbol) as Market;
/**
 * The account is the user's own id, so these orders are paid from the spot account and not from
 * that of a bot.
 */
const place = (request: Omit<OrderRequest, 'account' | 'userId'>, user = 'ann') =>
  trading.matching.place({ account: user, userId: user, ...request });

/**
 * Creates a grid from 8% below to 8% above the present price, rounded to whole ticks: at 3000 it
 * reaches from 2760 to 3240. `body` is spread last, so a test can replace any of these values.
 */
function createGrid(market: Market, user: string, body: Record<string, unknown>): GridBot {
  const price = trading.matching.price(market);
  const around = (factor: number) => market.tick.mul(Math.round(price * factor)).toString();
  const pair = { base: market.base.code, quote: market.quote.code };
  const request = { ...pair, top: around(1.08), bottom: around(0.92), row: 25, ...body };
  const owner = { userId: user, keyId: 'key' };
  return trading.createBot(gridKind, owner, ExchangeOrderType.gridV4, request) as GridBot;
}

test('all pairs of a coin move together, held or walking', () => {
  const price = (symbol: string) => trading.price(marketOf(symbol)).toNumber();
  // Compares the direct price of ETH in BTC with the one that results from going through USDT. 1
  // means that nothing can be gained by trading in a circle.
  const ratio = () => price('ETH/BTC') / (price('ETH/USDT') / price('BTC/USDT'));
  // The pair that is held is the one in USD, while the next line reads the one in USDT: the hold
  // has to reach the coin's other pairs.
  trading.matching.hold(marketOf('BTC/USD'), 90_000_00);
  expect(price('BTC/USDT')).toBe(90_000);
  expect(ratio()).toBeCloseTo(1, 3);

  // This pair counts in millionths, so 50_000 is 0.05. With bitcoin still held at 90,000, ETH must
  // cost 0.05 × 90,000 = 4500, and a day must not change that.
  trading.matching.hold(marketOf('ETH/BTC'), 50_000);
  clock.advance(DAY);
  expect([price('ETH/BTC'), price('ETH/USDT'), price('BTC/USDT')]).toEqual([0.05, 4500, 90_000]);

  // Only ETH/BTC is released, yet bitcoin has to move again too. Walking pairs may differ
  // slightly, hence the wider tolerance of 0.005.
  trading.matching.walkOn(marketOf('ETH/BTC'));
  clock.advance(20 * DAY);
  expect(price('BTC/USDT')).not.toBe(90_000);
  expect(price('BTC/USDT') / price('BTC/USD')).toBeCloseTo(1, 2);
  expect(ratio()).toBeCloseTo(1, 2);
});

test('a thousandth of a coin costs a thousandth, whichever of the two is moved', () => {
  const price = (symbol: string) => trading.price(marketOf(symbol)).toNumber();
  const ratio = (coin: string) => price(`M${coin}/USD`) / price(`${coin}/USD`);
  clock.advance(40 * DAY);
  expect([ratio('BTC') * 1000, ratio('ETH') * 1000]).toEqual([expect.closeTo(1, 2), expect.closeTo(1, 2)]);
  trading.matching.hold(marketOf('BTC/USDT'), 90_000_00);
  expect([price('MBTC/USDT'), price('MBTC/USD')]).toEqual([90, 90]);
  // Now the small unit is held, at 4 dollars, and the whole coin has to follow to 4000. Bitcoin
  // stays at 90,000 from the hold before, which makes ETH/BTC 4000 / 90,000, or 4 / 90.
  trading.matching.hold(marketOf('METH/USD'), 4_0000);
  expect([price('ETH/USDT'), price('METH/USDT')]).toEqual([4000, 4]);
  expect(price('ETH/BTC')).toBeCloseTo(4 / 90, 5);
});

test('people trade on every market, also while its price stands still', () => {
  // `tradesAfter` looks back 600 seconds at most. Even if the price never changed, a fifth of the
  // seconds would bring a trade, about 120, so the limit of 50 is what ends the search.
  const counts = trading.markets.map((market) => tradesAfter(market, [], 0, clock.now(), 50).length);
  expect(new Set(counts)).toEqual(new Set([50]));
});

test('trades come one by one, some of them late, and each of them once', () => {
  const stream = STREAMS['trades.history']?.(trading, [{ base: 'BTC', quote: 'USDT' }]) as Stream;
  // The first call brings the recent past in one batch; the later calls are expected to bring
  // single trades.
  const [[...first] = []] = stream();
  const start = clock.now();
  const told: { t: number }[] = [];
  for (let second = 0; second < 300; second++) {
    clock.advance(1000);
    for (const [trade, ...others] of stream()) {
      expect(others).toEqual([]);
      told.push(trade as { t: number });
    }
  }
  const times = told.map(({ t }) => t);
  const sorted = [...times].sort((one, other) => one - other);
  expect(first).toHaveLength(50);
  // Trades must not arrive in the order of their times, or the stream would no longer show that
  // some are late.
  expect(times).not.toEqual(sorted);
  // The last second is left out, as its trade may still be on its way. Those told already may
  // include it, so only the beginning of the sorted list is compared. With at most one made-up
  // trade a second, the limit of 1000 cuts nothing off.
  const all = tradesAfter(marketOf('BTC/USDT'), [], start, clock.now() - 1000, 1000).map(({ at }) => at);
  expect(sorted.slice(0, all.length)).toEqual(all);
});

test('a limit order waits, fills in parts when the price comes to it, and pays no more than its price', () => {
  const market = marketOf('BTC/USDT');
  trading.matching.hold(market, 60_000_00);
  const order = place({ market, side: 'buy', price: 59_000_00, amount: 150_000_000 });
  expect(order).toMatchObject({ status: 'open', filled: 0 });
  // 150 BTC at the limit of 59,000 make 8,850,000, which is set aside in full while the order
  // waits.
  expect(String(trading.balance('ann', 'USDT').frozen)).toBe('8850000');

  trading.matching.hold(market, 58_900_00);
  expect(order.status).toBe('open');
  expect(order.filled).toBeGreaterThan(0);
  clock.advance(MINUTE);
  expect(order.status).toBe('closed');
  // The market stands at 58,900, but an order that waited is filled at its own price. The cost
  // therefore equals what was frozen, and nothing is left over.
  expect(String(order.cost)).toBe('8850000');
  expect(String(trading.balance('ann', 'USDT').frozen)).toBe('0');
});

test('a market order takes what the book holds, the best price first, and no more', () => {
  const market = marketOf('JUP/USDT');
  // Read before the order is placed, because the order is measured against the book as it finds
  // it.
  const asks = trading.matching.levels(market, 'sell');
  const all = asks.reduce((sum, { amount }) => sum + amount, 0);
  const order = place({ market, side: 'buy', spending: new SafeDecimal(9_000_000) });
  const value = SafeDecimal.sum(asks.map(({ price, amount }) => market.tick.mul(price).mul(market.lot).mul(amount)));
  // The money exceeds what is on offer. The order takes all of it, and the rest is canceled
  // instead of waiting in the book.
  expect(order).toMatchObject({ status: 'canceled', filled: all });
  expect(String(order.cost)).toBe(String(value));
});

test('people trade with each other at the price of the one who waited', () => {
  const market = marketOf('BTC/USDT');
  trading.matching.hold(market, 60_000_00);
  trading.ledger.handOut('ben', 'BTC', new SafeDecimal(1));
  // The price is better than what the house offers.
  const waiting = place({ market, side: 'buy', price: 59_999_00, amount: 500_000 });
  const sold = place({ market, side: 'sell', amount: 500_000 }, 'ben');
  expect(waiting.status).toBe('closed');
  expect(String(sold.cost)).toBe('29999.5');
  // Half a bitcoin at 59,999 brings 29,999.5, less a fee of 0.1%, which is 29.9995.
  expect(String(trading.balance('ben', 'USDT').free)).toBe('29969.5005');
});

test('a grid bot buys its opening position, earns on each pair and gives everything back', () => {
  const market = marketOf('BTC/USDT');
  trading.matching.hold(market, 60_000_00);
  const before = trading.balance('ann', 'USDT').free;
  const bot = createGrid(market, 'ann', { quote_total_investment: '5000', top: '66000', bottom: '54000', row: 13 });
  expect(bot.record()).toMatchObject({ status: 'open', qv_order_data: { status: 'prepare' } });
  clock.advance(3000);
  expect(bot.record()).toMatchObject({ qv_order_data: { status: 'running', init_quote_amount: '5000' } });
  const sides = bot.work.waiting().map(({ side, price = 0 }) => `${side} ${price / 100}`);
  // Thirteen lines from 54,000 to 66,000 lie 1000 apart, but only twelve orders wait: the line at
  // the present price, 60,000, stays empty.
  expect(sides).toEqual([
    ...['buy 54000', 'buy 55000', 'buy 56000', 'buy 57000', 'buy 58000', 'buy 59000'],
    ...['sell 61000', 'sell 62000', 'sell 63000', 'sell 64000', 'sell 65000', 'sell 66000'],
  ]);

  // The fall fills the buys at 59,000 and 58,000, and each puts a sell one line higher. The rise
  // then fills the sell at 59,000 before the one at 60,000, which gives the order of the pairs.
  for (const price of [57_900_00, 60_100_00]) trading.matching.hold(market, price);
  expect(bot.work.pairs.map(({ buy, sell }) => `${buy.price} ${sell?.price}`)).toEqual(['58000 59000', '59000 60000']);
  const each = market.lot.mul(bot.volume);
  // Four fills at 0.05% each: 236,000 × 0.0005 = 118 for each coin, taken from a gross gain of 2 ×
  // 1000.
  const fees = each.mul(58_000 + 59_000 + 59_000 + 60_000).mul('0.0005');
  expect(bot.work.profit.sub(each.mul(2000).sub(fees)).abs().lt('0.0000001')).toBe(true);
  expect(bot.profit().gt(0)).toBe(true);

  const worth = bot.worth();
  bot.close({ reason: OrderClosedReason.userCancel, model: 'TO_QUOTE' });
  clock.advance(3000);
  expect(bot.record()).toMatchObject({ status: 'canceled', qv_order_data: { status: 'canceled', base_amount: '0' } });
  const { free, frozen } = trading.balance('ann', 'USDT');
  expect(String(frozen)).toBe('0');
  // Selling the rest costs a fee and the distance to the best bids.
  const back = free.sub(before).add(5000);
  expect(back.lt(worth) && back.gt(worth.mul('0.997'))).toBe(true);
});

test('a grid bot waits for its trigger price and stops at its stop-loss', () => {
  const market = marketOf('ETH/USDT');
  trading.matching.hold(market, 3000_00);
  const bot = createGrid(market, 'ann', { quote_total_investment: '2000', condition: '2900', loss_stop: '2600' });
  // At 3000 the trigger of 2900 isn't reached, so waiting alone must not start the bot.
  clock.advance(10 * MINUTE);
  expect(bot.step).toBe('condition_lock');
  trading.matching.hold(market, 2899_00);
  clock.advance(MINUTE);
  expect(bot.step).toBe('running');
  trading.matching.hold(market, 2599_00);
  clock.advance(MINUTE);
  expect(bot.record()).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'loss_stop' } });
});

test('a grid whose two stops fire together closes once', () => {
  const failures = jest.spyOn(console, 'error');
  const market = marketOf('ETH/USDT');
  trading.matching.hold(market, 3000_00);
  // Both upper stops lie at 3300, above the grid's top of 3240, and the jump to 3400 passes them
  // in one step.
  const stops = { profit_stop: '3300', loss_stop: '2600', loss_stop_high: '3300' };
  const bot = createGrid(market, 'ann', { quote_total_investment: '2000', ...stops });
  clock.advance(MINUTE);
  trading.matching.hold(market, 3400_00);
  clock.advance(MINUTE);
  expect(bot.record()).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'profit_stop' } });
  expect(failures).not.toHaveBeenCalled();
});

test('nothing is lost or made in a storm of orders and bots', () => {
  const users = ['ann', 'ben', 'cleo'];
  const markets = trading.markets.slice(0, 30).concat(trading.markets.slice(-7));
  for (const user of users) {
    for (const { base, quote } of markets) {
      for (const coin of [base, quote])
        trading.ledger.handOut(user, coin.code, new SafeDecimal(Math.ceil(200_000 / coin.price)));
    }
  }
  // Taken after the last `handOut`, which brings new coins into the ledger. From here on coins may
  // only change hands, fees included.
  const totals = trading.ledger.totals();
  const orders: Order[] = [];
  const bots: GridBot[] = [];
  let inParts = 0;
  let dice = 0;
  // Each call uses up the next number of a fixed sequence, so every run is the same. One more or
  // one fewer `roll` changes everything that comes after it.
  const roll = () => noise(99, dice++);
  const pick = <T>(list: readonly T[]) => list[Math.floor(roll() * list.length)] as T;

  for (let round = 0; round < 1000; round++) {
    const market = pick(markets);
    const user = pick(users);
    const side = pick(['buy', 'sell'] as const);
    const price = Math.max(1, Math.round(trading.matching.price(market) * (0.997 + 0.006 * roll())));
    // The cube makes small orders common and large ones rare: a roll of 0.5 gives 20 + 60,000 ×
    // 0.125 = 7520 dollars, the highest about 60,020.
    const amount = Math.ceil(((20 + 60_000 * roll() ** 3) / market.base.price) * 10 ** market.amountDecimals);
    const request = { market, side, amount, price: roll() < 0.7 ? price : undefined };
    // A market order to buy names the money to spend instead of an amount.
    const isMarketBuy = side === 'buy' && !request.price;
    const spending = isMarketBuy ? market.tick.mul(price).mul(market.lot).mul(amount) : undefined;
    const wish = { ...request, amount: isMarketBuy ? undefined : amount, spending, account: user, userId: user };
    if (trading.matching.covers(wish)) {
      const order = trading.matching.place(wish);
      if (order.status === 'open' && order.filled > 0) inParts++;
      orders.push(order);
    }
    if (round % 20 === 0) {
      // The investment is in the quote coin, so 600 would be far too much where that is BTC.
      const invest = market.quote.code === 'BTC' ? '0.02' : '600';
      bots.push(createGrid(market, user, { quote_total_investment: invest, ignore_state: true }));
    }
    if (round % 7 === 0) trading.matching.cancel(pick(orders));
    if (round % 90 === 0) trading.matching.hold(market, price);
    clock.advance(Math.floor(roll() * 5 * MINUTE));
  }
  clock.advance(3 * DAY);
  expect(trading.ledger.totals()).toEqual(totals);
  // Equal totals prove little if hardly anything happened; these two counts make sure that partial
  // fills and grid pairs did occur.
  expect(inParts).toBeGreaterThan(10);
  expect(bots.reduce((sum, { work }) => sum + work.pairs.length, 0)).toBeGreaterThan(100);

  for (const bot of bots) if (bot.isRunning) bot.close({ reason: OrderClosedReason.userCancel, intoEarnCoin: true });
  for (const order of orders) trading.matching.cancel(order);
  clock.advance(MINUTE);
  expect(trading.ledger.totals()).toEqual(totals);
  // `balances` counts both what orders hold and what running bots own as frozen, so an order or
  // bot that was left over would show up here.
  for (const user of users) {
    expect(trading.balances(user).filter(({ frozen }) => !frozen.isZero())).toEqual([]);
  }
});

test('the file of transactions names what has left, not what was refused, called off or is under way', () => {
  const { wallet } = trading;
  const chain = wallet.chains.find(({ code }) => code === 'BTC');
  if (!chain) throw new Error('No BTC');
  const [left, refused, canceled] = ['1', '2', '3'].map((amount) =>
    wallet.withdraw('ann', chain, { address: 'outside', tag: '' }, new SafeDecimal(amount)),
  ) as [CoinMove, CoinMove, CoinMove];
  wallet.review(refused, 'risky_account');
  wallet.cancel(canceled);
  // Reads the file anew at each call, up to the present time, and drops its heading.
  const lines = () => transactionFile(trading, 'ann', 0, clock.now()).trim().split('\n').slice(1);
  // One withdrawal is refused, one canceled and the first still under way, so none may be listed
  // yet.
  expect(lines()).toEqual([]);
  clock.advance(DAY);
  expect(left.status).toBe('FINISHED');
  expect(lines()).toEqual([expect.stringContaining(',withdrawal,1,BTC,,,0.0002,BTC')]);
});
