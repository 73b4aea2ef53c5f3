/*
 * Checks the profit of bot groups and of a bot that follows an expert, starting from server-style
 * records. These pass through the converters first, so a change there can fail these tests too.
 */
import { _convertCopyBotOrder, _convertGroupOrderInfo } from '../orderModel/orderGroup';
import type { WireOrderGroup, WireSubOrder } from '../wireOrderGroups';
import type { WireBotRecord } from '../wireRecords';
import { __calcOrderGroupProfitImp, _calcCopyBotOrderProfit } from './orderGroupProfit';

const ticker = (base: string, quote: string, latest: number) => ({ base, quote, latest });
const BITCOIN = ticker('BTC', 'USDT', 60_000);
const TICKERS = [BITCOIN, ticker('ETH', 'BTC', 0.06)];

const record = <T>(data: T) => ({ qv_order_data: data }) as WireBotRecord<T>;

/**
 * The investment is 100 by default, so an amount of 105 USDT means a profit of 5. `more` is spread
 * last and can replace any default.
 */
const holding = (amount: string, base = 'USDT', more: Partial<WireSubOrder> = {}): WireSubOrder => ({
  qv_order_id: base,
  start_time: 1,
  quote: 'USDT',
  order_status: 'open',
  quote_type_investment: '100',
  current_portfolio_list: [{ base, amount }],
  ...more,
});

/**
 * The group's investment is fixed at 200, whatever its bots invested, and percentages are taken of
 * it: a profit of 5 gives 2.5.
 */
const group = (sub_order_list: WireSubOrder[], types: string[] = []): WireOrderGroup => ({
  group_id: 'g',
  name: 'Both',
  quote_type: 'USDT',
  quote_type_investment: '200',
  create_time: 1,
  state: 'open',
  group_sub_types: types as never,
  sub_order_list,
});

/** A futures bot that counts its money in BTC: ten ETH bought at 2,500 USDT, or 0.05 BTC at that time. */
const bitcoinFutures = holding('0.1', 'BTC', {
  quote: 'BTC',
  open_quote_price: '50000',
  quote_type_investment: '5000',
  dynamic_margin: '500',
  position_list: [{ base: 'ETH', qty: '10', avg_price: '2500' }],
});

// Expected numbers are total, percent, gains, losses and position value. In the third row, 1 ETH
// is worth 0.06 x 60,000 = 3,600 USDT, less 100 invested. In the last row the ETH price is
// missing, and that one bot makes every group figure unknown, although the other bot's profit of 5
// is known.
it.each<[string, WireOrderGroup, typeof TICKERS, number[]]>([
  ['gains and losses', group([holding('105'), holding('97')]), [], [2, 1, 5, -3, 0]],
  // Profit: 10 x 0.01 BTC and 0.1 BTC, less 5,000 and a margin of 500 that is worth 600 now.
  ['a bot in another coin', group([bitcoinFutures]), TICKERS, [6400, 3200, 6400, 0, 36_000]],
  ['a coin by way of the bot’s own', group([holding('1', 'ETH', { quote: 'BTC' })]), TICKERS, [3500, 1750, 3500, 0, 0]],
  [
    'futures grids only while they run',
    group([holding('105'), holding('97', 'USDT', { order_status: 'close' })], ['future_grid_v4']),
    [],
    [5, 2.5, 5, 0, 0],
  ],
  ['nothing without a price', group([bitcoinFutures, holding('105')]), [BITCOIN], [NaN, NaN, NaN, NaN, NaN]],
])('a group counts %s', (_what, data, tickers, [total, percent, gains, losses, positions]) => {
  expect(__calcOrderGroupProfitImp(_convertGroupOrderInfo(record(data)), tickers)).toMatchObject({
    totalProfit: total,
    totalProfitPercent: percent,
    positiveSubOrderTotalProfit: gains,
    negativeSubOrderTotalProfit: losses,
    positionValue: positions,
  });
});

// Figures follow the order of the array in `expect`. With a budget of 1,000, the running 2 and the
// closed 50 make 52, or 5.2 percent. The usable 850 agrees with 1,000 + 50 - 200; with no budget
// that sum would be negative, and 0 is expected.
it.each([
  ['of the whole budget', '1000', [850, 52, 5.2, 50, 5, 2, 0.2]],
  ['never of nothing', '0', [0, 52, 0, 50, 0, 2, 0]],
])('a bot that follows an expert tells its return as a part %s', (_what, quote_investment, figures) => {
  const running = group([holding('105'), holding('97')]);
  const data = { quote_investment, close_profit: '50', running_order_quote_investment: '200', group_info: running };
  // No tickers are passed below: the coins are USDT, the group's own quote coin, which counts as
  // 1.
  const order = { exchangeCopyBotOrder: _convertCopyBotOrder(record(data)) };
  const bot = _calcCopyBotOrderProfit(order).exchangeCopyBotOrder;
  expect([
    bot.usable_quote_amount,
    bot.totalProfit,
    bot.totalProfitPercent,
    bot.gridProfit,
    bot.gridProfitPercent,
    bot.unRealizedProfit,
    bot.unrealizedProfitPercent,
  ]).toEqual(figures);
});
