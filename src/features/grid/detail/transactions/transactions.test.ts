/*
 * Checks how pairs of orders become rows with numbers and profits, and which text an incomplete
 * pair gets. The orders are bare objects with the few fields that the calculations read, cast to
 * `SpotOrder`, so a test that needs a further field has to set it.
 */
import type { OrderPair } from '@/lib/trade/botAnswers';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { getTobeSoldText, transactionsOf } from './transactions';

const side = (id: string, filled_value: number, feeInQuote = 0): SpotOrder =>
  ({ id, lastTradeTime: 1, exchangeCustomOrder: { filled_value, feeInQuote } }) as SpotOrder;

/**
 * Earns 100.5 - 100 - 0.1 - 0.1 = 0.3 after both fees.
 */
const earned: OrderPair = { buyOrder: side('b1', 100, 0.1), sellOrder: side('s1', 100.5, 0.1) };
const broughtNothing: OrderPair = { buyOrder: side('b2', 100), sellOrder: side('s2', 100) };
const waiting: OrderPair = { buyOrder: side('b3', 100) };

it('numbers completed pairs down to the first, and leaves out those that wait', () => {
  // The numbers start at 3 and go down at each pair with a profit, one of 0 included. The waiting
  // pair gets 0 and uses up no number, so the last one still gets 1.
  const rows = transactionsOf([earned, broughtNothing, waiting, earned], { completed: 3 });
  expect(rows.map(({ index, profit }) => [index, profit])).toEqual([
    [3, 0.3],
    [2, 0],
    [0, undefined],
    [1, 0.3],
  ]);
});

// The pair's 0.3 in the quote coin, divided by the price of 3, gives 0.1.
it('counts the profit in the base coin where the grid earns that', () => {
  expect(transactionsOf([earned], { completed: 1, basePrice: 3 })[0]?.profit).toBe(0.1);
});

it('values what the first grids sold from their opening at the price of then, and numbers nothing', () => {
  // Earns 210 - 100 * 2 - 1 = 9, with the opening price in place of a buy. The helper sets no
  // amount, so it is added below.
  const sale = side('s', 210, 1);
  sale.exchangeCustomOrder.amount = 2;
  const rows = transactionsOf([{ tag: 'init_sell_3', sellOrder: sale }, waiting], { completed: 1, initPrice: 100 });
  expect(rows.map(({ index, profit }) => [index, profit])).toEqual([
    [undefined, 9],
    [undefined, undefined],
  ]);
});

it.each<[string, OrderPair, boolean, string | undefined]>([
  ['a buy of a running bot', waiting, true, 'grid_transaction_to_be_sold'],
  ['a buy of a stopped one', waiting, false, 'grid_transaction_cancel'],
  ['a sale alone', { sellOrder: side('s', 1) }, true, 'grid_transaction_to_be_bought'],
  ['a balancing order', { ...waiting, tag: 'grid_balance_order' }, true, undefined],
  ['a completed pair', broughtNothing, true, undefined],
])('says what %s waits for', (_, pair, isRunning, text) =>
  expect(getTobeSoldText(pair, { orderType: ExchangeOrderType.gridV4, isRunning })).toBe(text),
);

// For this order type it makes no difference which side is missing, just whether the pair is
// complete and the bot runs.
test('what an older futures grid has opened waits to be closed', () => {
  const bot = { orderType: ExchangeOrderType.gridFuture, isRunning: true };
  expect(getTobeSoldText(waiting, bot)).toBe('trade_future_transaction_to_be_stopped');
  expect(getTobeSoldText(broughtNothing, bot)).toBeUndefined();
});
