/*
 * Checks the request bodies for new strategies without sending them. The cases vary one shared
 * order to show how the rule for choosing products ends up in `conf`, how the tag decides the
 * amount field and the automatic state, and which input is refused. Cycles have their own builder,
 * where the order type decides whether targets are prices or distances.
 */
import { cycleBody, strategyBody } from './createDualOrder';
import type { DualProduct } from './dualFigures';
import { DualCoinType, DualInvestTag } from './wireDual';

/**
 * The two ratios differ on purpose: 0.3 lacks the bonus and 0.6 includes it, so a test can tell
 * which one is sent.
 */
const product = {
  product_id: 'one',
  base: 'BTC',
  dual_type: DualCoinType.currency,
  strike: '90000',
  base_profit: '0.01',
  profit_cos_ratio: '0.6',
  origin_profit_cos_ratio: '0.3',
} as DualProduct;
const order = {
  product,
  investment: '100',
  invest_tag: DualInvestTag.dualCoinAuto,
  lowestAnnualized: '5',
  longestPeriod: '7',
};
const bound = { type: 'price_limit_bound', limit: '2' } as const;

// The strike serves as the price limit only when there is no `subOrderConfig`. With one, only its
// `maxLimit` sets a price, and without that `price_limit` is left out. Percentages become
// fractions, 2 to 0.02 and 5 to 0.05, and the period text '7' becomes a number.
test.each([
  ['the strike of its product', {}, { price_limit: '90000', target_min: '0.05', longest_period: 7 }],
  ['a distance', { subOrderConfig: bound }, { bound_min: '0.02', target_min: '0.05', longest_period: 7 }],
  [
    'a distance up to a price',
    { subOrderConfig: { ...bound, maxLimit: '95000' } },
    { bound_min: '0.02', price_limit: '95000', target_min: '0.05', longest_period: 7 },
  ],
])('a strategy goes on by %s', (_, changes, conf) => {
  expect(strategyBody({ ...order, ...changes }).conf).toEqual(conf);
});

test('a strategy begins with its first product, whose bonus the service adds', () => {
  const { first_invest, auto_state } = strategyBody({ ...order, invest_tag: DualInvestTag.dualCoin });
  expect(first_invest).toMatchObject({ currency_amount: '100', profit_cos_ratio: '0.3' });
  expect([auto_state, strategyBody(order).auto_state]).toEqual(['close', 'open']);
  // The period is checked before the first investment is built, so the tag error below needs a
  // valid period to be reached.
  expect(() => strategyBody({ ...order, longestPeriod: 'week' })).toThrow('invalid longest period: week');
  expect(() => strategyBody({ ...order, invest_tag: 7 as DualInvestTag })).toThrow('invalid invest tag: 7');
});

test.each([
  [DualInvestTag.dualCoin, 'currency_amount'],
  [DualInvestTag.autoManualBuytheDip, 'currency_amount'],
  [DualInvestTag.takeProfit, 'base_amount'],
  [DualInvestTag.autoManualTakeProfit, 'base_amount'],
])('the amount of family %d is the %s, whichever coin is put in', (invest_tag, name) => {
  // The tag alone picks the field; changing `dual_type` must neither rename it nor add a second
  // amount.
  for (const dual_type of Object.values(DualCoinType)) {
    const { first_invest } = strategyBody({ ...order, invest_tag, product: { ...product, dual_type } });
    expect(Object.entries(first_invest).filter(([field]) => field.endsWith('_amount'))).toEqual([[name, '100']]);
  }
});

test('a cycle takes prices as they are, and distances in per cent', () => {
  const cycle = { product, investment: '100', buyTarget: '5', sellTarget: '8' };
  expect(cycleBody({ ...cycle, subOrderType: 'cycle_buy' }).conf).toEqual({ buy_price: '5', sell_price: '8' });
  // 5 / 100 = 0.05 and 8 / 100 = 0.08, while the period stays in days.
  expect(cycleBody({ ...cycle, subOrderType: 'adv_cycle_buy', longestPeriod: 3 }).conf).toEqual({
    buy_bound_min: '0.05',
    change_bound_min: '0.08',
    longest_period: 3,
  });
});
