/*
 * Checks the texts that `parametersOf`, `martingaleFacts` and `ownLadder` make of a bot. `botWith`
 * lays the base settings over a server fixture, puts the changes of one test on top, and converts
 * the record, so each case runs from the service's raw strings to the shown text. The translator
 * in use returns its key, which is why message keys stand among the expected values.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { coinOf, type Martingale } from '../../martingaleBot';
import { martingaleFacts, ownLadder, parametersOf } from './parameters';

/**
 * Percentages are fractions here: `0.012` comes out as `1.20%`. Limits of `0` count as unset, so a
 * bot with these settings has no `range` row.
 */
const COIN = {
  price_scale_type: 'percentage',
  price_scale_param: '0.012',
  volume_scale: '1.5',
  safety_orders: 4,
  take_profit_ratio: '0.01',
  take_profit_trailing_percentage: '0.002',
  price_scale_trailing_percentage: '0.003',
  signal_type: 'time_lapse',
  signal_param: '{"time":600}',
  condition: null,
  stop_scaling_price: '0',
  stop_scaling_price_bottom: '0',
};
/**
 * With both losses null, a bot has no stop-loss row unless a test sets one.
 */
const DATA = { stop_loss_percentage: null, unrealized_stop_loss_percentage: null };

function botWith(coin: object, data: object) {
  const record = SERVER_BOTS.martingale;
  const [first] = (record.qv_order_data as { portfolio: object[] }).portfolio;
  // The order of the spreads matters: a test's own values win over `COIN`, which wins over the
  // fixture. Only the fixture's first coin is kept.
  const portfolio = [{ ...first, ...COIN, ...coin }];
  const bot = TradeUtils.convertToExchangeOrder(changedBot(record, { ...DATA, portfolio, ...data })) as Martingale;
  const own = coinOf(bot);
  if (!own) throw new Error('no coin');
  return { bot, own };
}

const valuesOf = (coin: object, data: object) => {
  const { bot, own } = botWith(coin, data);
  const rows = parametersOf(bot, own, undefined, (key) => key);
  return Object.fromEntries(rows.map(({ name, value }) => [name, value]));
};

// The investment comes from the fixture, so it is taken out and only checked for a digit.
// `toEqual` on the rest also fails on a row that shouldn't be there.
it('tells what a standard bot was set up with, and leaves out what it has not', () => {
  const { investment, ...values } = valuesOf({}, { sub_order_type: 'normal' });
  expect(investment).toMatch(/\d/);
  expect(values).toEqual({
    step: '1.20%',
    volumeScale: '1.5',
    safetyOrders: '4',
    takeProfit: '1%',
    signal: 'martingale_signal_time_lapse (600 seconds_short)',
  });
});

it('tells the trailing percentages, the range and the stop-loss where there are any', () => {
  const coin = { stop_scaling_price: '70000', stop_scaling_price_bottom: '50000' };
  expect(valuesOf(coin, { sub_order_type: 'smart_trade', stop_loss_percentage: '-0.2' })).toMatchObject({
    stepTrailing: '0.30%',
    profitTrailing: '0.20%',
    range: expect.stringContaining('50,000 – 70,000'),
    stopLoss: '20% (martingale_stop_loss_sheet_total_profit)',
  });
});

// A step of `0.015` becomes `1.5` and a `tp` of `0.001` becomes `0.1`, while the shares stay as
// they are.
it('writes an own ladder as people type it', () => {
  const data = [
    { price_scale: '0', shares: '1', tp: '0' },
    { price_scale: '0.015', shares: '2', tp: '0.001' },
  ];
  const coin = { price_scale_type: 'custom', price_scale_param: JSON.stringify({ data }) };
  const { own } = botWith(coin, { sub_order_type: 'smart_trade' });
  expect(ownLadder(own)).toEqual([
    { price_scale: '0', shares: '1', tp: '0' },
    { price_scale: '1.5', shares: '2', tp: '0.1' },
  ]);
  expect(valuesOf(coin, { sub_order_type: 'smart_trade' })).toMatchObject({ step: 'mtg_custom_mode', fall: '-1.5%' });
});

it('tells others how the bot trades, but not how much its owner has put in', () => {
  const { bot } = botWith({ stop_scaling_price: '70000' }, { sub_order_type: 'normal' });
  expect(martingaleFacts(bot, (key) => key)).toEqual([
    ['grid_param_pair', 'BTC/USDT'],
    ['martingale_price_scale', '1.20%'],
    ['martingale_order_volume_scale', '1.5'],
    ['martingale_safety_orders', '4'],
    ['martingale_take_profit_ratio', '1%'],
    ['trade_signal', 'martingale_signal_time_lapse (600 seconds_short)'],
    ['martingale_price_range', '≤ 70,000 USDT'],
  ]);
});
