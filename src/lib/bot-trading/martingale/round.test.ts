/*
 * Checks how the orders of a martingale round become ladder figures, profits and planned orders,
 * and when the round is fetched again. Small builders make wire orders, which pass through a test
 * server and the real round query, so each figure starts from the service's decimal texts. The
 * results of `readRound` then feed the profit, crossing and planning functions. Expected numbers
 * follow from the prices and amounts in each test, and the position of an order in its list
 * matters, because its part is counted from there. The last test replaces the clock and the reader
 * to count requests.
 */
import { delay, firstValueFrom, of, Subject, throwError } from 'rxjs';
import { TestServer } from '../../common/testing';
import { martingaleRounds } from '../../trade/api/martingaleRounds';
import { installTrader } from '../../trade/api/testing';
import { serverBot } from '../../trade/fixtures';
import { _convertToMTGOrderInfo } from '../../trade/orderModel/martingale';
import type { WireMartingaleCoin } from '../../trade/wireBotData';
import type { WireMartingaleRound } from '../../trade/wireMartingale';
import type { WireBotExchangeOrder } from '../../trade/wireRecords';
import { followRound } from './currentRound';
import { plannedOrders, readRound, realizedProfit } from './round';
import { crossedOrder, roundProfit, saleProfitPercent, takeProfitDistance } from './roundHeader';

beforeEach(() => installTrader());

type Fill = Partial<WireBotExchangeOrder>;

const order = (tag: string, price: string, amount: string, rest: Fill = {}): WireBotExchangeOrder => ({
  exchange_order_id: tag,
  tag,
  side: 'buy',
  type: 'limit',
  base: 'BTC',
  quote: 'USDT',
  status: 'open',
  price,
  amount,
  filled: '0',
  cost: '0',
  ...rest,
});
/**
 * `rest` is spread last, so a test can take away the computed cost with `cost: null` or turn the
 * order into a sale.
 */
const filled = (tag: string, price: string, amount: string, rest: Fill = {}) =>
  order(tag, price, amount, {
    status: 'closed',
    filled: amount,
    cost: String(Number(price) * Number(amount)),
    ...rest,
  });

/** A round as the service sends it. */
async function roundWith(exchange_orders: WireBotExchangeOrder[], rest: Partial<WireMartingaleRound> = {}) {
  const data: WireMartingaleRound = { round: 3, base: 'BTC', status: 'running', exchange_orders, ...rest };
  new TestServer(() => ({ body: { code: 0, data } }));
  const round = await firstValueFrom(martingaleRounds.queryMTGCurrentRound('1'));
  if (!round) throw new Error('There is a round');
  return round;
}

/**
 * Passes the settings through the real conversion, which decides the kind of price scale: '0.1'
 * arrives as a number and gives even steps, a JSON text with `data` gives rows laid out by hand.
 */
const coinWith = (coin: WireMartingaleCoin) => {
  const [found] = _convertToMTGOrderInfo(serverBot('martingale', { portfolio: [{ base: 'BTC', ...coin }] })).coins;
  if (!found) throw new Error('There is a coin');
  return found;
};
const EVEN = coinWith({ price_scale_param: '0.1', safety_orders: 4, volume_scale: '2', take_profit_ratio: '0.05' });

test('a round is sorted into what was bought, what waits, and what is left out', async () => {
  const round = await roundWith([
    filled('first', '1000', '1', { type: 'market' }),
    filled('scale_1', '900', '1', { fee: '0.1', fee_coin: 'BTC' }),
    order('scale_2', '800', '2', { status: 'canceled' }),
    order('scale_3', '700', '4'),
    filled('adjust_investment_in_7', '800', '1'),
    order('tp', '1100', '3', { side: 'sell' }),
  ]);
  const figures = readRound(round);
  // Parts go by position among the buys that count. The cancelled order is dropped first, so
  // scale_3 is third and gets 2, and the added investment is fourth and gets 4. The open sale
  // carries the parts already bought: 1 + 1 + 4 = 6.
  expect(figures.allOrders.map(({ price, part, done }) => [price, part, done])).toEqual([
    [1100, 6, false],
    [1000, 1, true],
    [900, 1, true],
    [800, 4, true],
    [700, 2, false],
  ]);
  // 2700 USDT for 3 BTC, of which 0.1 went away as a fee.
  expect(figures.averageBuyPrice).toBeCloseTo(931.03, 2);
  expect(figures).toMatchObject({ firstAmount: '1', firstCost: '1000' });
  // Added investment is a buy but no step of the ladder; counting it here would shift the
  // positions of the safety orders still to come.
  expect(figures.placedBuys).toHaveLength(3);
  // (1100 - 931.03) × 3 is about 506.9, or 50.689% of 1000; the text is cut, not rounded up.
  expect(saleProfitPercent(figures, 1000)).toBe('50.68%');
  // A price equal to the order's doesn't count as crossed: 1101 passes the sale and 699 the buy,
  // while 1100 and 700 pass neither. An empty price crosses nothing.
  const crossed = [1101, 1100, 700, 699, ''].map((price) => crossedOrder(figures, price)?.price);
  expect(crossed).toEqual([1100, undefined, undefined, 700, undefined]);
});

test('a round without fills has no average price, and nothing is said of its profit', async () => {
  const { averageBuyPrice } = readRound(await roundWith([order('first', '1000', '1')]));
  expect(averageBuyPrice).toBeUndefined();
  expect(readRound(undefined)).toMatchObject({ allOrders: [], averageBuyPrice: undefined });
  expect(takeProfitDistance(averageBuyPrice, EVEN, 900)).toBe('--%');
  expect(roundProfit(averageBuyPrice, EVEN, 900)).toBeUndefined();
  expect(takeProfitDistance(1000, EVEN, 1000)).toBe('+5.00%');
  const holding = { currentBaseAmount: 0.5 };
  expect(roundProfit(1000, holding, 900)).toBe(-50);
});

test('a buy without its cost costs its average price; without either, the average of the round is unknown', async () => {
  const averageWith = async (second: Fill) => {
    const round = await roundWith([filled('first', '1000', '1'), filled('scale_1', '900', '3', second)]);
    return readRound(round).averageBuyPrice;
  };
  // The average of 880 replaces the missing cost, not the limit price of 900: (1000 + 3 × 880) / 4
  // = 910.
  expect(await averageWith({ cost: null, average: '880' })).toBe(910);
  expect(await averageWith({ cost: null })).toBeUndefined();
  // Nothing of the second order is filled, so its missing cost doesn't matter and the first buy
  // alone sets the average.
  expect(await averageWith({ cost: null, filled: null, status: 'open' })).toBe(1000);
});

test('the fees of a round are taken off once', async () => {
  const sale = filled('tp', '1100', '1', { side: 'sell', fee: '2', fee_coin: 'USDT', fee_in_quote: '2' });
  const profit = async (buy: Fill) =>
    Number(realizedProfit(await roundWith([filled('first', '1000', '1', buy), sale])));
  // 1100 - 2 - 1000 - 1 = 97. In the next case the buy's fee is in BTC, the bought coin, so its
  // quote value isn't subtracted again: 1100 - 2 - 1000 = 98.
  expect(await profit({ fee: '1', fee_coin: 'USDT', fee_in_quote: '1' })).toBe(97);
  expect(await profit({ fee: '0.001', fee_coin: 'BTC', fee_in_quote: '1' })).toBe(98);
});

describe('what a tracking bot will place', () => {
  const BOUGHT = [filled('first', '1000', '1'), filled('scale_1', '900', '1')];
  // Row 0 belongs to the first buy, and its single share is the unit that the first cost is
  // divided by. Each later `price_scale` is a drop from the order before, not from the first
  // price.
  const ROWS = [0, 0.1, 0.1, 0.5].map((price_scale, index) => ({ price_scale, shares: index + 1 }));
  const CUSTOM = coinWith({
    price_scale_type: 'custom',
    price_scale_param: JSON.stringify({ data: ROWS }),
    safety_orders: 3,
    take_profit_ratio: '0.05',
  });

  async function planned(coin: typeof EVEN, rest: Partial<WireMartingaleRound> = {}, orders = BOUGHT) {
    const round = await roundWith(orders, rest);
    const { buys, sells } = plannedOrders(readRound(round), 'smart_trade', coin, round);
    const shown = (list: typeof buys) =>
      list.map(({ price, amount, done }) => [price, Number(amount.toFixed(4)), done]);
    return { buys: shown(buys), sells: shown(sells) };
  }

  test('in even steps, each order grows by the volume scale', async () => {
    // Four safety orders and the first buy make five, two are placed, so three remain. Prices go
    // down from the lowest placed one, 900 × 0.9 = 810, and amounts are 1 × 2, 4 and 8. The sale
    // is 950 × 1.05 = 997.5 for the 2 BTC held.
    expect(await planned(EVEN)).toEqual({
      buys: [
        [810, 2, false],
        [729, 4, false],
        [656.1, 8, false],
      ],
      sells: [[997.5, 2, false]],
    });
  });

  test('without a volume scale they double', async () => {
    const { buys } = await planned({ ...EVEN, volumeScale: undefined });
    expect(buys.map(([, amount]) => amount)).toEqual([2, 4, 8]);
  });

  test('laid out by hand, each order costs its shares, also while the price is followed', async () => {
    // 3 and 4 shares of 1000 USDT
    const amounts = [3.7037, 9.8765];
    // 900 × 0.9 = 810 and 3000 / 810 = 3.7037; then 810 × 0.5 = 405 and 4000 / 405 = 9.8765.
    expect((await planned(CUSTOM)).buys).toEqual([
      [810, amounts[0], false],
      [405, amounts[1], false],
    ]);
    const follows = { price_scale_trailing_min_price: '805', take_profit_trailing_max_price: null };
    // Only the next buy is marked as followed, and it keeps its computed price, not the trailing
    // 805. The one after it gets -1, a mere sorting value below real prices, while its amount
    // still comes from 405.
    expect((await planned(CUSTOM, follows)).buys).toEqual([
      [810, amounts[0], true],
      [-1, amounts[1], false],
    ]);
    // With nothing bought there is no first cost to share out, so no buys are planned.
    expect((await planned(CUSTOM, {}, [])).buys).toEqual([]);
    const withoutCost = filled('first', '1000', '1', { cost: null, average: '1000' });
    expect((await planned(CUSTOM, {}, [withoutCost, ...BOUGHT.slice(1)])).buys[0]).toEqual([810, amounts[0], false]);
  });

  test('the sale is where the bot began to follow the price up', async () => {
    // The trigger price replaces the computed 997.5, while the trailing maximum only marks the
    // sale as followed; 1030 itself is not shown.
    const follows = { take_profit_trigger_price: '1010', take_profit_trailing_max_price: '1030' };
    expect((await planned(EVEN, follows)).sells).toEqual([[1010, 2, true]]);
    const round = await roundWith(BOUGHT);
    expect(plannedOrders(readRound(round), 'normal', EVEN, round)).toEqual({ sells: [], buys: [] });
  });
});

test('a round is read every five seconds, and once more when the price has crossed an order', async () => {
  const round = await roundWith([filled('first', '1000', '1'), order('scale_1', '900', '1')]);
  jest.useFakeTimers();
  // The first two reads answer or fail at once; later ones take 300 ms, which leaves a gap where
  // prices change while an answer is still awaited.
  const answers = [of(round), throwError(() => new Error('lost'))];
  const read = jest.fn(() => answers.shift() ?? of(round).pipe(delay(300)));
  const prices = new Subject<number>();
  const heard = jest.fn();
  const subscription = followRound(read, prices).subscribe(heard);
  // Sends the price before moving the clock and returns the total number of reads so far. The
  // calls share one clock, so their order in the arrays below matters.
  const calls = (ms: number, price?: number) => {
    if (price) prices.next(price);
    jest.advanceTimersByTime(ms);
    return read.mock.calls.length;
  };
  // The second read fails, and the third comes all the same.
  expect([calls(0), calls(5000), calls(5000)]).toEqual([1, 2, 3]);
  // The exchange reports the filled order late; further price changes lead to no more requests.
  expect([calls(1000, 950), calls(100, 899), calls(300, 898), calls(1500, 897)]).toEqual([3, 4, 4, 4]);
  // 2900 ms have passed since the third read, so these 2500 reach the regular five-second mark:
  // the extra read at 899 didn't put it off.
  expect(calls(2500, 901)).toBe(5);
  // Five reads, of which the failed second one gives the subscriber nothing.
  expect(heard).toHaveBeenCalledTimes(4);
  subscription.unsubscribe();
  jest.useRealTimers();
});
