/*
 * Checks the figures of a strategy against numbers small enough to work out by hand. `round` and
 * `strategy` build records whose fields a case can override; by default a strategy runs in round
 * 2, invests the base coin at a strike of 95 and tells no holdings or totals. The profit cases
 * build on `HOLDING`, whose one coin is worth 95 at a market price of 100, because the strike caps
 * it. Known figures are compared as strings, since they are decimal objects.
 */
import {
  getBCArbitrageInterest,
  getBCBaseHolding,
  getBCBaseVolatile,
  getBCOrderProfit,
  getBTDFigures,
  getRoundArbitrageInterest,
  holdings,
  receivedType,
  valuationPrice,
} from './autoFigures';
import { calculatedData } from './useCalculatedData';
import type { WireAutoStrategy, WireRound } from './wireAutoStrategy';
import { DualCoinType, DualInvestmentStatus, DualSettlementStatus } from './wireDual';

const { base, currency } = DualCoinType;
const round = (fields: Partial<WireRound> = {}): WireRound => ({
  dual_type: base,
  ...{ dual_filled: '1', currency_filled: '0', strike: '95', base_settle_ratio: '0.01', currency_settle_ratio: '0.02' },
  ...{ base_settlement: '0', create_time: 0, expire_time: 0 },
  investment_state: DualInvestmentStatus.FILLED,
  settlement_state: DualSettlementStatus.UNSETTLED,
  ...fields,
});
const strategy = (fields: Partial<WireAutoStrategy> = {}): WireAutoStrategy => ({
  ...{ qv_order_id: '1', qv_order_type: 'dual_auto', sub_order_type: 'cycle_buy', strategy_state: 'running' },
  ...{ create_time: 0, base: 'BTC', currency: 'USDT', round: 2, current_dual_type: base, current_invest: round() },
  ...fields,
});

it.each([
  ['a running one above its strike', {}, '100', '95'],
  ['a running one below its strike', {}, '90', '90'],
  ['one that holds money', { current_dual_type: currency }, '100', '100'],
  ['one that has stopped', { true_strategy_state: 'wait_release', stop_run_price: '80' }, '100', '80'],
  ['a closed one', { strategy_state: 'closed', close_price: '70' }, '100', '70'],
  ['a price that isn’t known', {}, undefined, undefined],
] as const)('values %s', (_, fields, price, expected) => {
  // A stopped or closed strategy goes by its own stop or close price, whatever the market says.
  // The strike caps only a running one that invests the base coin.
  expect(valuationPrice(strategy(fields), price)?.toString()).toBe(expected);
});

it.each([
  ['dust', { hold_currency_amount: '0.005' }, 'ERROR'],
  ['money', { hold_currency_amount: '0.02' }, 'U'],
  ['both', { hold_currency_amount: '1', hold_base_amount: '1' }, 'MIXED'],
  ['a coin, and dust of money', { hold_currency_amount: '0.01', hold_base_amount: '1' }, 'B'],
])('received: %s', (_, fields, type) => {
  // Money of exactly 0.01 is still dust. The coin is judged by its worth, here 1 × 100, and not by
  // its amount.
  expect(receivedType(holdings(strategy(fields), '100'))).toBe(type);
});

it('a round earns in the coin that it invests', () => {
  expect(getRoundArbitrageInterest(round()).toString()).toBe('0.01');
  const money = round({ dual_type: currency, dual_filled: '2', strike: '100', currency_filled: '200' });
  // 1.02 × 2 × 100 makes 204, less the 200 that were put in.
  expect(getRoundArbitrageInterest(money).toString()).toBe('4');
  expect(getRoundArbitrageInterest(undefined).toString()).toBe('0');
});

/**
 * A strategy with an investment of 90 that holds a coin worth 95: a profit of 5, of which 2 are the interest of its
 * rounds.
 */
const HOLDING = {
  ...{ hold_base_amount: '1', hold_currency_amount: '0', change_price: '90', origin_invest_amount: '90' },
  auto_static: { investment: '90', income: '2', rota: '0.02', apr: '0.5' },
};

it.each([
  ['a round that the totals have', 2, '5'],
  ['one that they don’t have yet', 1, '5.9'],
])('the profit counts %s', (_, told, profit) => {
  // The strategy is in round 2. If the totals reach only round 1, the interest of the current
  // round is added: 0.01 coin at the change price of 90 makes 0.9. The profit doesn't read
  // `cycle_income`.
  const latest_hour_balance = { round: told, cycle_income: '1' };
  expect(getBCOrderProfit(strategy({ ...HOLDING, latest_hour_balance }), '100')?.toString()).toBe(profit);
});

it('tells apart what rounds have earned and what the price has done', () => {
  const held = strategy(HOLDING);
  expect(getBCArbitrageInterest(held).value?.toString()).toBe('2');
  // The profit of 5 less the interest of 2.
  expect(getBCBaseVolatile(held, '100').value?.toString()).toBe('3');
  // The coin's value of 95 less the price effect of 3, for one coin.
  expect(getBCBaseHolding(held, '100').cost?.toString()).toBe('92');
  const nothing = strategy({ ...HOLDING, hold_base_amount: '0' });
  expect(getBCBaseVolatile(nothing, '100').value).toBeUndefined();
  expect(getBCBaseHolding(nothing, '100')).toMatchObject({ cost: undefined });
});

it.each([
  ['user_closed', '0', 'U', '92', undefined],
  ['changed', '2', 'B', '2', '45'],
  ['running', '0', 'ERROR', undefined, undefined],
] as const)('a bought dip that is %s', (sub_state, bought, type, amount, cost) => {
  const dip = strategy({ ...HOLDING, sub_state, current_invest: round({ base_settlement: bought }) });
  const { received, ...figures } = getBTDFigures(dip, '100');
  // A closed dip gives back 90 and the income of 2 in money. A changed one has brought 2 coins for
  // 90, so 45 each. A running one has brought nothing yet, so it has neither amount nor cost.
  expect([received.type, received.amount?.toString(), figures.cost?.toString()]).toEqual([type, amount, cost]);
});

it('a strategy that has changed into the coin tells its investment in it, and names it first', () => {
  // Starts at 1 because `annualise` takes a start of 0 as unknown. The missing millisecond of the
  // year is lost in rounding to four places.
  const current_invest = round({ base_settlement: '1.01', expire_time: 365 * 86_400_000, create_time: 1 });
  const told = calculatedData(strategy({ ...HOLDING, current_invest }), '100');
  const { investAmountByBase, totalProfitRatio, currentArbitrage } = told;
  // The ratio is the profit of 5 over the 90 invested.
  expect([investAmountByBase, totalProfitRatio?.toDP(4)].map(String)).toEqual(['1', '0.0556']);
  expect([currentArbitrage.rate, currentArbitrage.apr?.toDP(4)].map(String)).toEqual(['0.01', '0.01']);
  expect([told.settlementCoin.coin, told.restCoin.coin]).toEqual(['BTC', 'USDT']);
  const money = calculatedData(strategy({ hold_currency_amount: '9' }), '100');
  expect([money.investAmountByBase, money.settlementCoin.coin]).toEqual([undefined, 'USDT']);
});
