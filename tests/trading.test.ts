/*
 * Runs the trade API against the sandbox under load, with moving prices, cut sockets and lost
 * answers, and checks the books afterwards. The request builders turn an index into an order or
 * bot, so a run covers many variants and can be repeated exactly. failuresOf sends them and
 * collects errors, while keepOn runs disturbances beside them until they are stopped. The grid
 * tests instead set each price by hand and work out profits and average prices from the trades.
 * The last test compares the app's live views with what the exchange answers.
 */
import {
  catchError,
  filter,
  firstValueFrom,
  from,
  ignoreElements,
  lastValueFrom,
  map,
  mergeMap,
  type Observable,
  of,
  Subscription,
  toArray,
} from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { type FullBalance, readFullBalance } from '@/lib/balances/balanceRecords';
import { isOutcomeUnknown } from '@/lib/common/failure';
import type { Live } from '@/lib/common/follow';
import { shareLatest } from '@/lib/common/polling';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { liveBots, liveOpenOrders } from '@/lib/trade/api/liveOrders';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { transferAndFollow } from '@/lib/trade/followTransfer';
import type { ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { priceKey } from '@/lib/trade/profit/livePrices';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { bearer, call, command, send, spotCaller } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const BASES = ['BTC', 'ETH', 'SOL', 'XRP', 'DOGE'];
const FUNDS = { USDT: '5000000', BTC: '20', ETH: '300', SOL: '5000', XRP: '400000', DOGE: '4000000' };
const SPOT = '/apis/sapi/v1';
const BOTS = '/strategy/v1.8/orders';
/**
 * For these methods and paths loseAnswers drops the answer. A lost answer leaves the sender
 * without knowing whether the change was made.
 */
const CHANGES = [
  ['POST', `${SPOT}/order/`],
  ['DELETE', `${SPOT}/order/`],
  ['POST', `${BOTS}/grid_v4/`],
];

interface Market {
  symbol: SymbolRecord;
  price: SafeDecimal;
}

let sandbox: Sandbox;
let user: SandboxUser;
/**
 * The prices are those read at the start of a test. They stay fixed while movePrices moves the
 * market, so all offsets are counted from the same point.
 */
let markets: Market[];
const key = { market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' };
const api = createTradeAPI(key);
const socket = new AccountWebSocket();
const watching = new Subscription();

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  user = await useSandbox(sandbox, FUNDS);
  SymbolDataProvider.spot.start();
  // The provider must be running before find can wait for a symbol, and it is stopped only after
  // all five have been found.
  markets = await Promise.all(
    BASES.map(async (base) => {
      const symbol = await firstValueFrom(SymbolDataProvider.spot.find(`${base}/USDT`));
      const ticker = await firstValueFrom(api.queryTickerByRest(base, 'USDT'));
      if (!symbol || !ticker) throw new Error(`${base} isn't traded here`);
      return { symbol, price: new SafeDecimal(ticker.latest) };
    }),
  );
  SymbolDataProvider.stop();
});
afterAll(() => {
  // The views and the socket are let go before the sandbox closes.
  watching.unsubscribe();
  socket.close();
  return sandbox.close();
});

/**
 * The index wraps around the five markets: 7 leads to place 2, which is SOL.
 */
const marketOf = (index: number) => markets[index % markets.length] as Market;

/**
 * A percentage away from the start price, rounded to the decimals that the market allows: 60000
 * and -6 give 56400.
 */
const near = ({ symbol, price }: Market, percent: number): string =>
  price.mul(1 + percent / 100).toFixed(symbol.precision);

/** Limit and market orders, buys and sells in turn, on all markets. */
function orderRequest(index: number): CreateOrderRequest {
  const market = marketOf(index);
  const { base, quote, amount: decimals } = market.symbol;
  // Worth 100 USDT at index 0 and 250 at index 6, then from 100 again, turned into coins and
  // rounded to the market's decimals.
  const amount = new SafeDecimal(100 + (index % 7) * 25).div(market.price).toFixed(decimals);
  const isBuy = index % 2 === 0;
  const pair = { base, quote, side: isBuy ? 'buy' : 'sell' } as const;
  // Of four indexes in a row the first two are limit orders and the other two market orders, with
  // a buy and a sell in each pair.
  if (index % 4 < 2) {
    // Buys lie below the start price and sells above it, from 0.3% at index 0 to 3.9% at index 12.
    // The near ones can fill as prices move by up to 2%, the far ones rest.
    const price = near(market, (isBuy ? -0.3 : 0.3) * (1 + (index % 13)));
    return { customParam: { ...pair, type: 'limit', price, amount } };
  }
  // A market buy names the USDT to spend, a market sell the coins to give.
  return { marketParam: { ...pair, type: 'market', ...(isBuy ? { spending: '150' } : { amount }) } };
}

function rangeRequest(index: number, wish: (market: Market) => object): CreateOrderRequest {
  const market = marketOf(index);
  const { base, quote } = market.symbol;
  const range = { top: near(market, 6), bottom: near(market, -6), row: 10 + (index % 10), grid_type: 'arithmetic' };
  // The wish is spread last, so it can replace a field of the range. contractRequest uses this to
  // put its contract in place of the base coin.
  return { bot: { base, quote, ...range, ...wish(market) } };
}

const botRequest = (index: number) =>
  rangeRequest(index, ({ symbol: { quote } }) => {
    const sums = { base_total_investment: '0', quote_total_investment: '5000' };
    return { type: 'grid_v4', earn_coin: quote, trend: 'long', ...sums };
  });

const reverseRequest = (index: number) =>
  rangeRequest(index, ({ symbol: { base, amount: decimals }, price }) => {
    const sums = {
      base_total_investment: new SafeDecimal(5000).div(price).toFixed(decimals),
      quote_total_investment: '0',
    };
    return { type: 'short_grid', earn_coin: base, trend: 'short', ...sums };
  });

function infinityRequest(index: number): CreateOrderRequest {
  const market = marketOf(index);
  const { base, quote } = market.symbol;
  const investCoin = index % 2 === 0 ? 'quote' : 'both';
  const wish = { invest: '5000', bottom: near(market, -10), rate: '0.006', invest_coin: investCoin };
  return { bot: { base, quote, type: 'ig', ...wish } };
}

/** Portfolios. Every other one is rebalanced by drift, so that the moving prices make it trade. */
function basketRequest(index: number): CreateOrderRequest {
  // Four neighbouring markets out of five, so no coin comes twice, and four shares of 0.25 make a
  // whole.
  const coins = [0, 1, 2, 3].map((place) => marketOf(index + place).symbol.base);
  const rule = index % 2 === 0 ? { rebalance_trigger_type: 'threshold', rebalance_param: '0.0025' } : {};
  const portfolio = coins.map((base) => ({ base, percent: '0.25' }));
  const wish = { subType: 'multi_coins', quote: 'USDT', investment: '5000', portfolio };
  const usual = { rebalance_enabled: true, rebalance_trigger_type: 'periodic', rebalance_param: '900' };
  // The order of the spreads matters: for an even index the rule replaces the periodic trigger and
  // its 900 with the threshold and its 0.0025.
  return { bot: { type: 'smart_rebalance', ...wish, ...usual, ...rule } };
}

function recurringRequest(index: number): CreateOrderRequest {
  const { base, quote } = marketOf(index).symbol;
  const coin = { base, interval: '600', per_volume: '75' };
  if (index % 2 === 0) return { bot: { type: 'aip', quote, ...coin } };
  return { bot: { type: 'enhanced_aip', quote, portfolio: [coin], enable_staking: base === 'ETH' } };
}

function twapRequest(index: number): CreateOrderRequest {
  const { symbol, price } = marketOf(index);
  const { base, quote, amount: decimals } = symbol;
  // The volume is in USDT for a buy and in coins for a sell, so the same worth of 500 has to be
  // converted for a sale.
  const sum =
    index % 2 === 0
      ? { side: 'buy', total_volume: 500 }
      : { side: 'sell', total_volume: new SafeDecimal(500).div(price).toFixed(decimals) };
  return { bot: { type: 'twap', base, quote, interval: 10, total_times: 10, ...sum } };
}

/** Conditional orders: some fire, some reach their stop, and some only wait. */
function conditionalRequest(index: number): CreateOrderRequest {
  const market = marketOf(index);
  const { base, quote, amount: decimals } = market.symbol;
  const pair = { base, quote, amount: new SafeDecimal(500).div(market.price).toFixed(decimals) };
  if (index % 2 === 0) {
    // An index such as 4 sells once the price has fallen by 1%, with a limit 2% below the start.
    // An index such as 2 mirrors this upwards as a buy.
    const [side, direction, way] = index % 4 === 0 ? (['sell', '-1', -1] as const) : (['buy', '1', 1] as const);
    const order = { side, condition: near(market, way), condition_direction: direction, price: near(market, 2 * way) };
    return { bot: { type: 'stop_limit_pro', ...pair, ...order } };
  }
  // The levels lie within the 2% by which movePrices swings, so the moving market can reach the
  // entry, the trigger and the stop.
  const prices = { buy: near(market, -0.5), trigger: near(market, 1), loss_stop: near(market, -1.5) };
  return { bot: { type: 'smart_trade', smart_type: 'smart_trade', ...pair, ...prices } };
}

/** Arbitrage bots. Every third one is margined in the coin. Only two of the coins have such contracts. */
function arbitrageRequest(index: number): CreateOrderRequest {
  // For every third index the coin is chosen by index % 2 and so is BTC or ETH: index 9 gives ETH.
  // The others go through all five markets.
  const { base, quote } = marketOf(index % 3 === 0 ? index % 2 : index).symbol;
  const swapExchange = ExchangeID.ZORVIK_SWAP;
  if (index % 3 === 0) {
    const contract = { swap_base: `${base}.CMSWAP`, swap_quote: 'USD', swap_exchange: swapExchange };
    return {
      bot: { type: 'cm_fsa', base, quote, ...contract, investment: '5000', open_price_diff_limit: '-0.01' },
    };
  }
  const pair = { spotBase: base, spotQuote: quote, swapBase: `${base}.SWAP`, swapQuote: quote };
  // The branch above has taken the multiples of 3, so the leverage here is 2 or 3.
  const wish = { investment: '5000', leverage: 1 + (index % 3), price_diff_limit: '-0.01', price_ratio: '1' };
  const spotExchange = ExchangeID.VURUDUZ2;
  return { bot: { type: 'fsa', ...pair, spotExchange, swapExchange, direction: 'long', ...wish } };
}

/** Grids of contracts: long ones, short ones, and some without a trend. Every fourth one holds both positions. */
function contractRequest(index: number): CreateOrderRequest {
  const { base, quote } = marketOf(index).symbol;
  // Only the inner bot is taken, so its fields can be spread into either shape below. The leverage
  // runs from 2 to 10.
  const range = rangeRequest(index, () => ({ base: `${base}.PERP`, leverage: String(2 + (index % 9)) })).bot;
  if (index % 4 === 0) {
    // Both positions get the same range and the same investment of 1500.
    const half = { ...range, quote_investment: '1500' };
    return {
      bot: { type: 'future_hedge_grid', base: `${base}.PERP`, quote, long: half, short: half, extra_margin: '500' },
    };
  }
  const trend = ['long', 'short', 'no_trend'][index % 3];
  return { bot: { type: 'future_grid_v4', ...range, trend, quote_total_investment: '3000', extra_margin: '200' } };
}

const KINDS = [
  botRequest,
  reverseRequest,
  infinityRequest,
  basketRequest,
  recurringRequest,
  twapRequest,
  arbitrageRequest,
  conditionalRequest,
  contractRequest,
];

/**
 * Sends requests of one kind, two at a time: beside a busy processor more would wait too long for their answers.
 * Answers what went wrong.
 */
const failuresOf = (count: number, request: (index: number) => Observable<unknown>): Promise<unknown[]> =>
  lastValueFrom(
    from(Array(count).keys()).pipe(
      mergeMap(
        (index) =>
          request(index).pipe(
            ignoreElements(),
            catchError((failure) => of(failure)),
          ),
        2,
      ),
      toArray(),
    ),
  );

/** Repeats a step until the answered function is called. */
function keepOn(step: (count: number) => Promise<unknown>): () => Promise<void> {
  let isWanted = true;
  const running = (async () => {
    // The flag is read between steps, so a step that has begun is always finished.
    for (let count = 0; isWanted; count += 1) await step(count);
  })();
  return () => {
    isWanted = false;
    // Whoever stops the loop has to await this promise. It settles after the last step and also
    // passes on an error from a step.
    return running;
  };
}

const movePrices = () =>
  keepOn(async (count) => {
    for (const market of markets) {
      // The sine keeps each price within 2% of its start: count 0 gives the start price itself,
      // count 1 about 1.7% more.
      await command(sandbox, 'prices', { symbol: market.symbol.symbol, price: near(market, 2 * Math.sin(count)) });
    }
  });

/** Loses the answers to the next changes. */
async function loseAnswers(): Promise<void> {
  for (const [method, path] of CHANGES) await command(sandbox, 'faults', { method, path, kind: 'lose', times: 2 });
}

const breakThings = () =>
  keepOn(async () => {
    await loseAnswers();
    await command(sandbox, 'sockets', { kind: 'cut' });
    // The short pause lets some requests and connections through between two rounds of trouble.
    await new Promise((resolve) => setTimeout(resolve, 50));
  });

const report = async (name: string) => JSON.parse(await send(sandbox, `/sandbox/${name}`, { method: 'GET' }));

it('neither a thousand orders nor twenty bots of each kind make or lose a coin', async () => {
  const before = await report('totals');
  const stop = movePrices();
  // The ten groups run side by side with two requests each, so up to twenty are under way at once
  // while the prices move.
  const failures = await Promise.all([
    failuresOf(1000, (index) => api.createOrderObservable(orderRequest(index))),
    ...KINDS.map((request) => failuresOf(20, (index) => api.createOrderObservable(request(index)))),
  ]);
  // The prices have to stand still before the clock is moved and the totals are read, or a late
  // step could still cause trades.
  await stop();
  // Some bots trade by the clock, and some are paid by it.
  await command(sandbox, 'clock', { advanceMs: 9 * 3_600_000 });
  expect(failures.flat()).toEqual([]);
  expect(await report('totals')).toEqual(before);
});

const bitcoinAt = (price: number) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price: String(price) });
/**
 * Bots and transfers in the sandbox go on by its own clock, so five seconds are passed there
 * instead of being waited for.
 */
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

/** Between 54,000 and 66,000 USDT, 1000 apart. */
const RANGE = { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13, grid_type: 'arithmetic' };
const IN_QUOTE = { base_total_investment: '0', quote_total_investment: '5000', earn_coin: 'USDT', trend: 'long' };
const IN_BASE = { base_total_investment: '0.1', quote_total_investment: '0', earn_coin: 'BTC', trend: 'short' };

async function gridAt60000(type: ExchangeOrderType): Promise<string> {
  // The price is set before the bot is made, because the bot's opening depends on where the price
  // stands in the range.
  await bitcoinAt(60000);
  const bot = { ...RANGE, ...(type === 'short_grid' ? IN_BASE : IN_QUOTE), type };
  const { orderId } = await firstValueFrom(api.createOrderObservable({ bot }));
  await wait();
  return orderId;
}

async function readGrid(orderId: string, type: ExchangeOrderType) {
  const { gridOrder } = await firstValueFrom(api.getQueryGridBasicInfoObservable(orderId, type));
  if (!gridOrder) throw new Error('The bot is gone');
  return gridOrder;
}

async function figuresOfGrid(orderId: string, type: ExchangeOrderType, latest: number) {
  const gridOrder = await readGrid(orderId, type);
  const pair = { base: 'BTC', quote: 'USDT' };
  const ticker = { ...pair, exchange: ExchangeID.VURUDUZ2, latest };
  // The profit is worked out at the given price, not at the sandbox's own, by handing in a map
  // with this single ticker.
  return profitOf(atPrices(gridOrder, new Map([[priceKey({ ...pair, market: ExchangeID.VURUDUZ2 }), ticker]])));
}

it.each(['grid_v4', 'grid_v3', 'grid_pro', 'grid_classic', 'short_grid'] as const)(
  'a %s bot has won as much after its profit was taken out, and once it has ended',
  async (type) => {
    const orderId = await gridAt60000(type);
    // Each swing passes the lines from 58,000 to 62,000, as 57,900 and 62,100 lie just outside
    // them. The grid buys on the way down and sells on the way up, which builds up profit.
    for (const price of [62100, 57900, 62100, 57900, 62100, 57900]) await bitcoinAt(price);
    const before = await figuresOfGrid(orderId, type, 57900);
    const wish = { type: 'profit', direction: 'out', amount: '12', coin: 'USDT' } as const;
    // The transfer isn't awaited yet: it can only become done after the clock has moved, so
    // awaiting it here would hold up the very step that it needs.
    const taking = firstValueFrom(transferAndFollow(api, { orderType: type, orderId }, wish));
    await wait();
    expect(await taking).toMatchObject({ state: 'done' });

    const { profit = 0, unRealizedProfit = 0, totalProfit = 0 } = before;
    const running = await figuresOfGrid(orderId, type, 57900);
    // The 12 USDT taken out must still count in the total, and the sum of both kinds of profit
    // must not fall by them either.
    expect(running.totalWithTaken).toBeCloseTo(totalProfit, 8);
    expect((running.profit ?? 0) + (running.unRealizedProfit ?? 0)).toBeCloseTo(profit + unRealizedProfit, 8);
    await firstValueFrom(api.cancelStrategyOrder(orderId, type, {}));
    await wait();
    // At 80,000 a running grid would show another profit. An ended one has to keep its result
    // whatever the price is now.
    expect((await figuresOfGrid(orderId, type, 80000)).totalProfit).toBeCloseTo(totalProfit, 8);
  },
);

it("a grid's average buying price is that of the coins that it still has, and a change of range loses what it lost", async () => {
  const type = 'grid_v4';
  const orderId = await gridAt60000(type);
  // The path leaves buys without a sale, finished pairs and sold opening coins behind, so all the
  // cases in the loop below count.
  for (const price of [56900, 62100, 55900, 59100]) await bitcoinAt(price);

  const traded = async () => {
    const orders = await firstValueFrom(api.queryBotExchangeCloseOrderList(orderId, type, 'open_position'));
    return orders.map(({ exchangeCustomOrder }) => exchangeCustomOrder);
  };
  const [opening] = await traded();
  if (!opening) throw new Error('It has bought nothing');
  // The coins bought at the opening are the starting point, and the loop then corrects them by
  // what the grid has traded since.
  const held = { amount: opening.filled_amount, cost: opening.filled_value };
  const { pairedOrderList: pairs } = await firstValueFrom(
    api.queryGridPairedCloseOrderListV2({ orderId, orderType: type, limit: 100, only_paired: false }),
  );
  for (const { buyOrder, sellOrder } of pairs) {
    const buy = buyOrder?.exchangeCustomOrder;
    // A buy without a sale is still held and is added at its own value.
    if (buy && !sellOrder) {
      held.amount += buy.filled_amount;
      held.cost += buy.filled_value;
    } else if (buy && buyOrder.tag === PairedInfoTag.VIRTUAL_OPEN) {
      // These coins came from the opening and have been sold, so they leave at the opening's
      // average price. Other finished pairs bought and sold the same coins and change nothing
      // here.
      held.amount -= buy.filled_amount;
      held.cost -= opening.avgDealPrice * buy.filled_amount;
    }
  }
  const average = held.cost / held.amount;
  const { exchangeGridV4Order: grid } = (await readGrid(orderId, type)) as OrderOf<'gridV4'>;
  expect([grid.baseAmount, grid.avgOpenPrice]).toEqual([expect.closeTo(held.amount, 8), expect.closeTo(average, 4)]);

  // Twelve lines from 50,000 to 61,000 are again 1000 apart, only the range has moved down.
  const params = { top: '61000', bottom: '50000', row: '12', type: 'adjust_params' };
  await firstValueFrom(api.gridV4AdjustParams({ orderId, orderType: type, params }));
  await wait();
  // The first entry is the opening purchase. What has been added after it are the sales made by
  // the change of range.
  const sales = (await traded()).slice(1);
  // For each sale this is what it brought, less its fee, less what its coins had cost on average.
  const lost = sales.reduce((sum, sale) => sum + sale.filled_value - sale.feeInQuote - average * sale.filled_amount, 0);
  const [change] = await firstValueFrom(api.queryGridPositionRecordList(orderId, type));
  // This makes sure that something was sold at a loss. Without any sale the sum would be 0 and the
  // next line would prove little.
  expect(lost).toBeLessThan(0);
  expect(Number(change?.profit)).toBeCloseTo(lost, 6);
});

it('what part of an order has bought counts in the average price of a grid that rests meanwhile', async () => {
  const to = (price: string) => command(sandbox, 'prices', { symbol: 'DOGE/USDT', price });
  await to('0.2');
  // Three lines, at 0.16, 0.20 and 0.24, so the fall to 0.16 below reaches exactly one buying
  // line.
  const range = { base: 'DOGE', quote: 'USDT', top: '0.24', bottom: '0.16', row: 3, grid_type: 'arithmetic' };
  const type = 'grid_v3';
  // The huge investment makes the order at 0.16 too large to be filled in one go.
  const bot = { ...range, ...IN_QUOTE, quote_total_investment: '4000000', type };
  const { orderId } = await firstValueFrom(api.createOrderObservable({ bot }));
  const read = async () => ((await readGrid(orderId, type)) as OrderOf<'gridV3'>).exchangeGridV3Order;
  await command(sandbox, 'clock', { advanceMs: 600_000 });
  const before = await read();
  await to('0.16');
  const headers = bearer(user.accessToken);
  // The pause follows the fall in price directly, before the clock moves on, so it catches the
  // order half-way.
  await call(sandbox, `${BOTS}/${type}/${orderId}/pause/`, { headers, body: {} });
  await wait();
  const after = await read();
  const bought = after.baseAmount - before.baseAmount;
  // These two bounds prove that the order was really filled in part. If it were filled completely
  // or not at all, the average below would test something else.
  expect(bought).toBeGreaterThan(0.1 * before.amount);
  expect(bought).toBeLessThan(0.9 * before.amount);
  // The old coins count at their old average and the new ones at 0.16, weighted by their amounts.
  const average = (before.averageCost * before.baseAmount + 0.16 * bought) / after.baseAmount;
  expect(after.averageCost).toBeCloseTo(average, 8);
});

it('a reverse grid tells for how much it sold what it has to buy back, and what it paid for what it has', async () => {
  const type = 'short_grid';
  const orderId = await gridAt60000(type);
  // Falling from 62,100 to 57,900 the price passes the lines from 61,000 to 58,000, where the grid
  // buys. The rise to 59,100 passes 59,000, where it sells. The coins held then cost (4 × 60,000 +
  // 58,000 + 59,000 + 60,000 + 61,000) / 8 = 59,750.
  for (const price of [62100, 57900, 59100]) await bitcoinAt(price);
  const [opening] = await firstValueFrom(api.queryBotExchangeCloseOrderList(orderId, type, 'open_position'));
  // A missing opening becomes NaN, which fails the next check. With -2 digits the price may lie up
  // to 50 away from 60,000.
  const openedAt = opening?.exchangeCustomOrder.avgDealPrice ?? Number.NaN;
  expect(openedAt).toBeCloseTo(60000, -2);
  const { exchangeShortGridOrder: grid } = (await readGrid(orderId, type)) as OrderOf<'gridShort'>;
  // The grid has sold one order at 59,000. All other coins that it lacks were sold at its start.
  const lacking = 0.1 - grid.baseAmount;
  // One order's amount went at 59,000 and the rest of the missing coins at the opening price.
  // Divided by all that is missing, this gives the average selling price.
  const brought = (lacking - grid.amount) * openedAt + grid.amount * 59000;
  expect(grid.avgOpenPrice).toBeCloseTo(brought / lacking, 4);
  // The grid has the coins of eight orders: four from the start, at 60,000, and four that it bought at 58,000 to
  // 61,000.
  expect(grid.averageCost).toBeCloseTo(59750, 4);
});

/**
 * Skips the states in which a view has no data yet, so a first value is a real list and an empty
 * list means that there are no orders.
 */
const known = <T>(view: Observable<Live<T>>) =>
  view.pipe(
    filter(({ data }) => data !== undefined),
    map(({ data }) => data as T),
  );

/**
 * The records are compared as they came from the exchange, not as the app has worked them out.
 */
const records = map((list: readonly ExchangeOrder[]): unknown[] => list.map(({ originOrderData }) => originOrderData));

const amountsOf = ({ exchangeBalances }: FullBalance): unknown[] =>
  exchangeBalances.map(({ currency, available, frozen }) => `${currency} ${available} ${frozen}`);

/** Waits until the app shows what the exchange answers, in whatever order. */
async function becomesSame(view: Observable<unknown[]>, ask: () => Promise<unknown[]>): Promise<void> {
  // The app leaves out what is null.
  const textOf = (record: unknown) => JSON.stringify(record, (_, field) => field ?? undefined);
  // Sorting takes the order of the list out of the comparison. The fields within a record must
  // still come in the same order, since texts are compared.
  const sorted = (list: unknown[]) => list.map(textOf).sort();
  for (let tries = 0; tries < 100; tries += 1) {
    // Both sides are read anew on each try, because the exchange may also still be changing.
    const [seen, real] = [sorted(await firstValueFrom(view)), sorted(await ask())];
    if (seen.join() === real.join()) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  // After a hundred tries, at least ten seconds, this compares once more, so that a failure shows
  // both lists.
  expect(sorted(await firstValueFrom(view))).toEqual(sorted(await ask()));
}

it('the app ends up with what the exchange has, whatever breaks on the way, and sends nothing twice', async () => {
  const spot = await spotCaller(sandbox, user.accessToken);
  const get = async (path: string) =>
    (await call(sandbox, path, { method: 'GET', headers: bearer(user.accessToken) })).data;
  socket.open(ExchangeID.VURUDUZ2);
  const orders = liveOpenOrders(socket).pipe(known, shareLatest());
  const bots = liveBots(socket, api).pipe(known, shareLatest());
  const balances = BalanceProvider.instance.getAllBalanceObservable(key);
  // The views stay subscribed through all the trouble, so they have to catch up by themselves
  // instead of starting afresh at the end.
  for (const view of [orders, bots, balances] as Observable<unknown>[]) watching.add(view.subscribe());

  // This is awaited before the first request goes out, so some answers are sure to be lost even if
  // the loop starts slowly.
  await loseAnswers();
  const stops = [movePrices(), breakThings()];
  const lost = await Promise.all([
    failuresOf(300, (index) => api.createOrderObservable(orderRequest(index))),
    failuresOf(15, (index) => api.createOrderObservable(botRequest(index))),
  ]);
  // The later half of each list is closed and the earlier one stays open. An uneven list gives the
  // larger part: of 5 entries slice(2.5) takes 3.
  const toClose = [await firstValueFrom(orders), await firstValueFrom(bots)].flatMap((list: readonly ExchangeOrder[]) =>
    list.slice(list.length / 2),
  );
  // The failures are not looked at here, as answers to cancellations are lost too. Whether each
  // was sent once is counted at the end.
  await failuresOf(toClose.length, (index) => api.cancelOrderObservable(toClose[index] as ExchangeOrder));
  for (const stop of stops) await stop();

  for (const failures of lost) {
    // There must be failures, or nothing was lost and the test has shown nothing. Each of them has
    // to say that the outcome is unknown, not that the order failed.
    expect(failures.length).toBeGreaterThan(0);
    expect(failures.filter((failure) => !isOutcomeUnknown(failure))).toEqual([]);
  }
  await becomesSame(orders.pipe(records), async () => (await spot('GET', `${SPOT}/open_orders/?limit=1000`)).data);
  // Only running bots are asked for, since those that were cancelled have to vanish from the live
  // view.
  await becomesSame(bots.pipe(records), async () => (await get(`${BOTS}/v2/?status=running`)).results);
  // The exchange's answer goes through the app's own reader, so both sides have the same form and
  // only the amounts can differ.
  await becomesSame(balances.pipe(map(amountsOf)), async () =>
    amountsOf(readFullBalance(await get('/apis/wapi/v1/full_balance/'))),
  );

  const requests: { method: string; path: string }[] = await report('requests');
  const sent = (wanted: string) => requests.filter(({ method, path }) => method === 'POST' && path === wanted).length;
  // The sandbox counts what arrived, lost answers included. Exactly 300 and 15 means that no order
  // or bot was sent again after a failure.
  expect([sent(`${SPOT}/order/`), sent(`${BOTS}/grid_v4/`)]).toEqual([300, 15]);
  const ended = requests.filter(({ method, path }) => method === 'DELETE' || path.endsWith('/cancel/'));
  expect(ended).toHaveLength(toClose.length);
  // As many different paths as requests: every order or bot was cancelled once, and none took the
  // place of another.
  expect(new Set(ended.map(({ path }) => path)).size).toBe(toClose.length);
  // All 300 orders exist at the exchange, also those whose senders never got an answer.
  expect((await spot('GET', `${SPOT}/all_orders/?limit=1000`)).data).toHaveLength(300);
});
