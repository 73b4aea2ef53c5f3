/*
 * Checks the rules of conditional orders without drawing a page: which prices count as reached,
 * which coins an order holds, what a copied order fills into its form, and when a start or an end
 * is late. The orders are server records from the fixtures, changed by a few fields and converted
 * as the app does it. A case therefore names just the fields that matter to it, and the rest comes
 * from the fixture.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { isOverdue, NO_PHASE, nextPhase } from './card/phase';
import { followedSmartTrade, followedTrailingStop } from './form/followed';
import { conditionalKind } from './kind';
import { coinsOf, pricesOf, type SmartTrade, tradesOf } from './smartTrade';
import smartTradeView from './smartTradeView';

/**
 * The changes are in the server's format, with its field names and numbers as strings, because
 * they are made before the conversion.
 */
const tradeWith = (data: object): SmartTrade =>
  TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.smartTrade, data)) as SmartTrade;

/**
 * The amount is in the quote coin here, and equals the total investment.
 */
const buyOnly = { smart_type: 'smart_trade_buy_only', amount: '500', total_invest: '500', buy_amount_filled: '0' };
/**
 * The amount is in the base coin, and there is no buy price.
 */
const sellOnly = { smart_type: 'smart_trade_sell_only', buy: '0', amount: '2', buy_amount_filled: '0' };

// The empty change stands for the fixture as it is, which both buys and sells.
test.each([
  [{}, 'smart_trade'],
  [buyOnly, 'trailing_buy'],
  [sellOnly, 'trailing_sell'],
])('a copy of %o is made in its own form', (data, key) => {
  expect(conditionalKind.orders.smart_trade.formKey?.(tradeWith(data))).toBe(key);
});

// The last column is the base coins and the quote coins held. The fixture buys 0.01 at 60,000:
// with 0.004 bought, 0.006 is still to buy, which keeps 360 aside. At 0.009995 the gap is only the
// fee, so the quote side has to be 0 and not the 0.3 that the gap would cost.
test.each([
  ['one that waits for its buy price', { buy_amount_filled: '0' }, '', [0, 600]],
  ['one that has bought a part', { buy_amount_filled: '0.004' }, 'buy', [0.004, 360]],
  ['one that has bought all, less the fee', { buy_amount_filled: '0.009995' }, 'buy', [0.009995, 0]],
  ['one that took its profit', { reason_by: 'profit_stop', sell_price: '66000' }, 'buy trigger', [0.01, 0]],
  ['one that ended at its stop', { reason_by: 'loss_stop', loss_stop: '50000' }, 'buy stop', [0.01, 0]],
  ['a trailing buy that follows the price', { ...buyOnly, trigger_time: 1 }, 'trigger', [0, 500]],
  ['a trailing sale that waits', sellOnly, '', [2, 0]],
])('%s tells which prices were reached, and what it holds', (_, data, reached, held) => {
  const trade = tradeWith(data);
  // An empty array drops out of flatMap, so just the names of reached prices are left, in the
  // order of pricesOf.
  const names = pricesOf(trade).flatMap(({ name, isReached }) => (isReached ? name : []));
  expect(names.join(' ')).toBe(reached);
  const { baseAmount, quoteAmount } = coinsOf(trade);
  expect([baseAmount, quoteAmount]).toEqual(held);
});

// toEqual ignores keys that are undefined, so bought may be absent or undefined.
test('a trailing sale tells what it has sold, though it never bought', () => {
  expect(tradesOf(tradeWith({ ...sellOnly, sell_price: '70000' }))).toEqual({ sold: { amount: 2, price: 70_000 } });
});

// Once the buy is done, the average price replaces the trigger as the main figure, and the trigger
// moves to the facts: a cost of 500 for 0.01 gives 50,000.
test.each([
  ['a trailing buy that waits', buyOnly, 'conditional_card_trigger 60,000', ['conditional_card_rise 1%']],
  [
    'a trailing buy that has bought',
    { ...buyOnly, buy_amount_filled: '0.01', buy_cost: '500' },
    'conditional_card_price 50,000.00',
    ['conditional_card_trigger 60,000 USDT', 'conditional_card_rise 1%'],
  ],
  [
    'a trailing sale that waits',
    { ...sellOnly, loss_stop: '50000' },
    'conditional_card_trigger 66,000',
    ['conditional_card_stop 50,000 USDT', 'conditional_card_turn 1%'],
  ],
])('the picture of %s tells its price, and the turn that it waits for', (_, data, figure, facts) => {
  // Both percentages are set, so that a buy and a sale each find their own.
  const trade = tradeWith({ ...data, trailing_buy_percent: '0.01', trailing_percentage: '0.01' });
  // The translator returns the key itself, so the expected texts don't depend on a language.
  const picture = smartTradeView.usePicture(trade, {}, (key) => key);
  expect(picture.results.map(({ title, value }) => `${title} ${value}`)).toEqual([figure]);
  expect(picture.facts.map((fact) => fact.join(' '))).toEqual(facts);
});

// 0.07 is chosen because 0.07 * 100 is 7.000000000000001 in floating point, while the form must
// get "7". The amount is taken over only when the order is reopened by a migration.
test('a trade after another one takes its percentages over to the last digit', () => {
  const order = tradeWith({ ...buyOnly, trailing_buy_percent: '0.07' });
  expect(followedSmartTrade({ order })).toMatchObject({ buyTrailing: '7', price: '60000', amount: '' });
  expect(followedSmartTrade({ order, copyType: 'migrate_reopen' }).amount).toBe('500');
});

test('a trade at the market price names what it spends, also when the server’s own record is missing', () => {
  // A buy price of 0 marks a trade at the market price. Its amount of 0.01 is in the base coin, so
  // the expected 600 must come from the total investment. The server's record is taken out to show
  // that the converted order is enough.
  const { originOrderData, ...order } = tradeWith({ buy: '0', amount: '0.01', total_invest: '600' });
  const follow = { order: order as SmartTrade, copyType: 'migrate_reopen' } as const;
  expect(followedSmartTrade(follow)).toMatchObject({ isAtMarket: true, amount: '600' });
  // A trade that only sells names its own amount, 2, and no sum to spend.
  expect(followedSmartTrade({ ...follow, order: tradeWith(sellOnly) })).toMatchObject({ amount: '2' });
});

// A plain copy leaves the amount empty for the user to fill in.
test('a trailing stop moves to another account with its amount', () => {
  const order = TradeUtils.convertToExchangeOrder(SERVER_BOTS.trailingStop);
  expect(followedTrailingStop({ order, copyType: 'migrate_reopen' })).toMatchObject({ side: 'buy', amount: '0.01' });
  expect(followedTrailingStop({ order, copyType: 'follow' }).amount).toBe('');
});

// The limit is 60 seconds and must be exceeded, so 60 is still in time and 61 is late. Creating
// the order ends the preparation, while unlocking the coins starts a time of its own for the end.
test.each([
  ['prepare', 61, true],
  ['prepare validate', 61, true],
  ['prepare create_order', 61, false],
  // An order that has ended can't be late any more.
  ['prepare canceled', 61, false],
  ['create_order unlock_currency', 61, true],
  ['prepare', 60, false],
])('an order that went through %s is late after %d seconds: %s', (steps, seconds, isLate) => {
  // All steps happen at time 0, so the seconds passed to isOverdue are the full wait.
  const phase = steps.split(' ').reduce((known, step) => nextPhase(known, step as OrderInnerStatus, 0), NO_PHASE);
  expect(isOverdue(phase, seconds * 1000)).toBe(isLate);
});
