/*
 * Checks the texts that records of a futures grid turn into, from the raw record to the finished
 * item. Small builders make a bot and a record with defaults that each case overrides, and the
 * expected texts are message keys followed by their values, because the $st used here looks up no
 * real wording. Further cases cover the steps added after a closing, funding fees, transfers and
 * the format of a profit share.
 */
import { BTC_USDT } from '../../../trade/api/testing';
import { changedBot, SERVER_BOTS } from '../../../trade/fixtures';
import { orderOf } from '../../../trade/profit/testing';
import type { WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { $st } from '../../testing';
import { parseRenderAdjustItem } from './adjustItem';
import type { GridOrder } from './adjustTitles';
import { withClosingSteps } from './closingSteps';
import { formatFundingRecord } from './incomeRecords';
import { ShareRatioUtils } from './shareRatio';
import { formatMarginRecord } from './transferRecords';

/**
 * The quote is set after the bot's own data is spread, so it replaces the one in the fixture.
 */
const grid = (data: object = {}, quote = 'USDT') =>
  orderOf({ ...changedBot(SERVER_BOTS.gridV4Futures, data), quote }) as GridOrder;
const hedgeGrid = orderOf(SERVER_BOTS.gridV4FuturesHedgeGrid) as GridOrder;

/**
 * The type is a plain string so that a case can use one unknown to the code. By default nothing
 * was traded and 12.5 was moved; fields in more come last and win.
 */
const record = (type: string, more: object = {}) =>
  ({ type, key: '/0', create_time: 7, status: 'success', invest_amount: '12.5', base_amount: '0', ...more }) as Omit<
    WireAdjustRecord,
    never
  > & { key: string };

/**
 * Returns the title, the moved money and the subtitle, in the order of the expected lists below.
 */
const read = (type: string, more: object = {}, order = grid()) => {
  const item = parseRenderAdjustItem(record(type, more), { order, symbol: BTC_USDT, $st });
  return [item.typeTitle, item.invest, item.subTitle];
};

// With base_amount at '0', a failed adjust_params gets its own text about the range, since that
// check comes before the general one for errors. When a leverage change moves 0, the direction
// follows from the leverage itself: going from 10 to 5 counts as money in. An unknown type gets an
// empty title but still shows its sum.
it.each([
  ['open', {}, ['grid_position_open', '12.50 USDT', '']],
  ['invest_in', { status: 'error' }, ['grid_position_add_position', '', 'grid_futures_change_failed']],
  [
    'invest_out',
    { invest_out_target: 'BOT' },
    [
      'grid_futures_reduce_position',
      'gf_reduce_posttion_list_content 12.50 USDT',
      'gf_reduce_position_return_list_to_bot_tip',
    ],
  ],
  [
    'adjust_params',
    { invest_amount: '0' },
    ['grid_futures_adjust_price_range_result_title', '', 'grid_futures_adjust_price_range_result_unchanged'],
  ],
  [
    'adjust_params',
    { status: 'error' },
    ['grid_futures_adjust_price_range_result_title', '', 'grid_futures_adjust_price_range_failed'],
  ],
  [
    'update_leverage',
    { quote_investment: '-50', old_leverage: '3', new_leverage: '5' },
    [
      'grid_futures_leverage_info_title',
      'grid_futures_leverage_change_invest_change_out 50 USDT',
      'grid_futures_leverage_info_subTitle',
    ],
  ],
  [
    'update_leverage',
    { quote_investment: '0', old_leverage: '10', new_leverage: '5' },
    ['grid_futures_leverage_info_title', 'grid_futures_leverage_change_invest_change_in 0 USDT', ''],
  ],
  ['pause', { invest_amount: '0' }, ['grid_position_pause_title', '', '']],
  ['of_tomorrow', {}, ['', '12.50 USDT', '']],
])('a record of the type %s (%j) reads as what has happened', (type, more, texts) => {
  expect(read(type, more)).toEqual(texts);
});

// Each half has its own field for the investment, so the short one reads 40 and not the 12.5 of
// invest_amount. The short amount of -0.002 must appear as 0.002, because its title already names
// the side.
it('tells of a hedge grid which half was opened, and of both what each has got', () => {
  const short = { hedge_type: 'short', short_quote_investment: '40' };
  expect(read('open', short, hedgeGrid)).toEqual(['hedge_grid_postion_record_open_short_title', '40 USDT', '']);
  const closed = { hedge_type: 'long', kept_margin: '7.5' };
  expect(read('close', closed, hedgeGrid)[2]).toBe('hedge_grid_kept_margin 7.50 USDT');
  const both = record('open', {
    hedge_type: 'hedge',
    long_quote_investment: '60',
    base_amount: '0.003',
    avg_price: '60000',
    short_quote_investment: '40',
    short_base_amount: '-0.002',
    short_avg_price: '60010',
    extra_margin: '5',
  });
  // The long half fills paramsDisplay and the short half paramsExtraDisplay, while the margin
  // shared by the record stands apart in extraMargin.
  const item = parseRenderAdjustItem(both, { order: hedgeGrid, symbol: BTC_USDT, $st });
  const values = (rows: readonly { value: string }[] = []) => rows.map(({ value }) => value);
  expect(item.typeTitle).toBe('hedge_grid_long_short_open_title');
  expect(values(item.paramsDisplay)).toEqual(['60 USDT', '0.003 BTC', '60,000.00']);
  expect(values(item.paramsExtraDisplay)).toEqual(['40 USDT', '0.002 BTC', '60,010.00']);
  expect(item.extraMargin?.value).toBe('5 USDT');
});

// The records are listed with the latest first, so the closing comes before the opening and the
// added steps go in front of both.
describe('after the end of a position', () => {
  const records = [record('close'), record('open')];
  const types = (order: GridOrder, list = records) => withClosingSteps(list, order).map(({ type }) => type);

  it('comes what the bot itself tells, the last step first', () => {
    // The quote is BTC because a sale step is added only when the bot's quote differs from USDT.
    // The bonus source and the positive share_ratio bring in the remaining steps.
    const order = grid(
      {
        investment_from: 'future_grid_bonus',
        close_sell_model: 'TO_USDT',
        share_ratio: '0.1',
        shared_profit: '0.001',
        bonus_fee: '0.0005',
        quote_amount_before_sell: '0.02',
        unlock_usdt_amount: '1190',
        unlock_quote_amount: '0.00001',
        bonus_back_usdt: '10',
      },
      'BTC',
    );
    expect(types(order)).toEqual(['bonus_back', 'sell_to_usdt', 'bonus_fee', 'share_ratio', 'close', 'open']);
    // Without a close record the position has not ended, and the list comes back unchanged.
    expect(types(order, records.slice(1))).toEqual(['open']);
    // The symbol must have the same quote as the order, since the sums are labelled with
    // quoteDisplay.
    const symbol = { ...BTC_USDT, base: 'ETH', baseDisplay: 'ETH', quote: 'BTC', quoteDisplay: 'BTC' };
    const lines = withClosingSteps(records, order).map((step) => parseRenderAdjustItem(step, { order, symbol, $st }));
    // Read from the bottom up, each step leaves less: closing gives 0.02 + 0.001 + 0.0005 = 0.0215
    // BTC, the profit share takes 0.001 and the fee 0.0005. The sale then yields 1190 + 10 = 1,200
    // USDT with 0.00001 BTC unsold, and giving back the bonus of 10 leaves 1,190.
    expect(lines.map(({ invest }) => invest)).toEqual([
      'grid_position_get 1,190 USDT',
      'grid_position_get 1,200 USDT\n+ 0.00001 BTC',
      'grid_position_get 0.02 BTC',
      'grid_position_get 0.0205 BTC',
      'grid_position_get 0.0215 BTC',
      '12.5 BTC',
    ]);
  });

  it('comes nothing more when its dollars are kept', () => {
    // The default quote is USDT, so TO_USDT alone adds no sale.
    expect(types(grid({ close_sell_model: 'TO_USDT' }))).toEqual(['close', 'open']);
  });
});

it.each([
  ['-0.5', true, 'grid_futures_funding_cost', '-0.50 USDT'],
  ['0.00000012', false, 'grid_futures_funding_revenue', '+0.00000012 USDT'],
])('a funding fee of %s is told with its sign', (amount, isInSeconds, title, value) => {
  // Both forms name the same moment: 5 seconds are multiplied by 1000, while 5000 milliseconds
  // stay as they are.
  const timestamp = isInSeconds ? 5 : 5000;
  expect(formatFundingRecord({ amount, coin: 'USDT', timestamp }, $st, isInSeconds)).toEqual({
    direction: !amount.startsWith('-'),
    title,
    value,
    date: 5000,
  });
});

// The amount is 8 in each case, so the sign can come only from the direction, which is accepted in
// capitals too. A failed transfer keeps its sign and has its title wrapped in the failure text; a
// type without a title gives an empty one.
it.each([
  [{ direction: 'IN' }, 'transfer_type_margin_in', '', '+8 USDT'],
  [
    { direction: 'out', status: 'error', margin_source: 'adjust_params' },
    'grid_futures_transfer_failed transfer_type_margin_out',
    'grid_position_adjust_position',
    '-8 USDT',
  ],
  [{ direction: 'in', type: 'investment' }, 'mtg_add_and_withdraw_history_add_investment', '', '+8 USDT'],
  [{ direction: 'out', type: 'profit' }, '', '', '-8 USDT'],
] as const)('a transfer (%j) is told by what it moved, and whether it failed', (more, title, subTitle, value) => {
  const transfer = { type: 'margin', amount: '8', coin: 'USDT', create_time: 9, ...more } as const;
  expect(formatMarginRecord(transfer, $st)).toEqual({
    direction: value.startsWith('+'),
    title,
    subTitle,
    value,
    date: 9,
  });
});

// The last digit kept is the eighth decimal. Anything smaller, such as 1.5e-9, becomes a plain '0'
// that does not pass through the given formatter.
it('keeps a digit of the smallest share of a profit', () => {
  const read = (value: string | number) => ShareRatioUtils.shareRatioFormat(value, (text) => `formatted ${text}`);
  expect(read('0.00000001')).toBe('formatted 0.00000001');
  expect(read(1.5e-9)).toBe('0');
});
