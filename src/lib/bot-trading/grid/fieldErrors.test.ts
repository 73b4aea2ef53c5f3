/*
 * Checks which error text a grid form shows beside which field. Each case changes a few values of
 * a shared form, turns it into checked settings with a fixed fee, and compares the texts that come
 * back. One further test overrides the computed figures to reach an error that lies behind the
 * count checks.
 */
import { SafeDecimal } from '../../common/SafeDecimal';
import { $st, GRID_FORM } from '../testing';
import { GridClassicProcessor, type GridForm, gridUserParams, rangeFigures } from './GridClassicProcessor';

const NO_LIMIT = { amount: { min: null, max: null }, cost: { min: null, max: null } };

/** Error texts beside the fields of a form with this input. */
function errorsOf(change: Partial<GridForm> & { invest?: string }, minInvest = '50') {
  // The investment isn't a form field of its own here: it goes in as the typed text of `amount`.
  // The rest is spread last, so a case can replace any other value.
  const { invest = '1000', ...rest } = change;
  const form: GridForm = { ...GRID_FORM, amount: { moved: 'text', text: invest, slider: 0 }, ...rest };
  const fee = { fee: '0.001', error: '' };
  const params = gridUserParams(
    form,
    { fee, minInvest, limit: NO_LIMIT },
    rangeFigures(form, fee.fee, form.symbol.precision),
  );
  // Fields without a text are dropped, so an expected `{}` means no error at all, and an extra
  // error fails its case.
  const errors = Object.entries(GridClassicProcessor.fieldErrors(params, $st)).filter(([, text]) => text);
  return Object.fromEntries(errors);
}

// A count of 2.5 lies within 2 to 500 but is refused for not being whole, with the same text as a
// count beyond 500.
test.each<[string, Parameters<typeof errorsOf>[0], object]>([
  ['nothing is wrong with a good grid', {}, {}],
  ['what is empty is not wrong yet', { top: '', bottom: '', count: '', invest: '' }, {}],
  ['without a price the stops wait', { currentPrice: '', stopLostPrice: '180', takeProfitPrice: '120' }, {}],
  [
    'each mistake stands beside its own field',
    { count: '2.5', invest: '5001', triggerPrice: '150.01', stopLostPrice: '180', takeProfitPrice: '120' },
    {
      count: 'grid_count_range_wrong 2 500',
      invest: 'trade_error_balance_not_enough',
      trigger: 'trade_error_condition_need_greater_than 0.05%',
      stopLoss: 'grid_bullish_stop_loss_error_3',
      takeProfit: 'grid_bullish_take_profit_error_3',
    },
  ],
  ['a range upside down', { top: '100', bottom: '200' }, { range: 'trade_bottom_need_lower_than_high' }],
  ['a range without room for a grid', { top: '100.01', bottom: '100' }, { range: 'grid_error_range_too_small' }],
  [
    'both coins are there, but not enough of one',
    { useAllCoins: true, invest: '1.9', baseAvailable: '5', quoteAvailable: '190' },
    { invest: 'trade_error_balance_not_enough' },
  ],
  [
    'balances that are not known yet are not too low',
    { useAllCoins: true, invest: '1.9', baseAvailable: undefined, quoteAvailable: undefined },
    {},
  ],
  ['too little money', { invest: '49.99' }, { invest: 'trade_error_low_cost 50 USDT' }],
  ['a count that would freeze the app', { count: '1000000000' }, { count: 'grid_count_range_wrong 2 500' }],
])('%s', (_, change, expected) => expect(errorsOf(change)).toEqual(expected));

test('grids that earn less than their fees are the count’s fault', () => {
  const form = { ...GRID_FORM, top: '110', count: '48' };
  const fee = { fee: '0.001', error: '' };
  const params = gridUserParams(form, { fee, minInvest: '' }, rangeFigures(form, fee.fee, 2));
  // A count of 48 must first pass the limit of the range, hence 500. A profit of exactly 0 is
  // already refused.
  const noProfit = { ...params, realMaxGrids: 500, profitPerGrid: [new SafeDecimal(0)] };
  expect(GridClassicProcessor.fieldErrors(noProfit, $st).count).toBe('grid_error_profit_per_grid_is_zero');
});
