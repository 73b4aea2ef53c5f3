/*
 * Checks the input for closing a position once the price has turned: which errors it gets, what
 * submitting does with it and whether a change would fire at once. Each case overrides parts of
 * one valid input for a long, and some add an existing trigger. The submit cases end before a
 * trigger would be created.
 */
import { lastValueFrom } from 'rxjs';
import { FuturesApi } from '../api/futuresApi';
import type { WireTrigger } from '../wireFuturesRecords';
import { submitTrailingClose, type TrailingClose, trailingErrors, willFilledImmediately } from './trailingClose';

const close = (fields: Partial<TrailingClose>): TrailingClose => ({
  callbackType: 'CALLBACK_RATE',
  callbackValue: '1.55',
  position: { position_id: 'p1', symbol: 'BTC.PERP/USDT', position_side: 'long' },
  latestPrice: '100',
  order: undefined,
  ...fields,
});
/**
 * Matches the default input: 1.55 percent is 0.0155, cut to three decimals 0.015, so submitting
 * both together counts as no change.
 */
const order = {
  trigger_id: 't1',
  symbol: 'BTC.PERP/USDT',
  callback_type: 'CALLBACK_RATE',
  callback_value: '0.015',
  origin_order_state: 'SUBMITTED',
  position_side: 'long',
  trailing_peak: '110',
} as WireTrigger;
const short = { position: { ...close({}).position, position_side: 'short' } } as const;

it.each<[string, Partial<TrailingClose>, object]>([
  ['a rate', {}, {}],
  ['no price yet', { latestPrice: '0' }, { callbackValue: 'no_market_price' }],
  ['one beside another that may be there', { order: 'unknown' }, { callbackValue: 'tp_sl_error_stops_unknown' }],
  ['nothing', { callbackValue: '' }, { callbackValue: 'input_callback_rate' }],
  ['a rate that would be sent as 0', { callbackValue: '0.05' }, { callbackValue: 'input_callback_eq_0' }],
  ['all of it', { callbackValue: '100' }, { callbackValue: 'input_callback_gt_100' }],
  ['nearly all', { callbackValue: '99.99' }, {}],
  [
    'a distance below 0',
    { callbackType: 'CALLBACK_RANGE', callbackValue: '-5' },
    { callbackValue: 'input_callback_value_eq_0' },
  ],
  [
    'a distance down to 0',
    { callbackType: 'CALLBACK_RANGE', callbackValue: '100' },
    { callbackValue: 'callback_price_gt_latest' },
  ],
  ['the same distance upwards', { callbackType: 'CALLBACK_RANGE', callbackValue: '100', ...short }, {}],
  [
    'an activation price that is reached',
    { toggleActivation: true, activationPrice: '100' },
    { activationPrice: 'active_price_lt_latest' },
  ],
  ['one that is switched off', { activationPrice: '100' }, {}],
  [
    'another kind of distance for one that runs',
    { order, callbackType: 'CALLBACK_RANGE', callbackValue: '1' },
    { callbackValue: 'callback_type_fixed' },
  ],
])('checks %s', (_, fields, errors) => {
  const { callbackValue, activationPrice } = trailingErrors(close(fields));
  // An input that a row doesn't name must have no error.
  expect({ callbackValue, activationPrice }).toEqual({
    callbackValue: undefined,
    activationPrice: undefined,
    ...errors,
  });
});

it('sends what was checked, and nothing where nothing has changed', async () => {
  const created = jest.spyOn(FuturesApi, 'createTriggerOrder');
  await expect(lastValueFrom(submitTrailingClose(close({ order })))).resolves.toBe('');
  // The key is thrown inside `defer`, so it arrives as the rejection itself and not within an
  // `Error`.
  await expect(lastValueFrom(submitTrailingClose(close({ callbackValue: '0.05' })))).rejects.toBe(
    'input_callback_eq_0',
  );
  expect(created).not.toHaveBeenCalled();
});

it('tells when a change would close the position at once', () => {
  // 110 less 9 % is 100.1, less 10 % is 99.
  expect(willFilledImmediately(close({ order, callbackValue: '9' }))).toBe(true);
  // 99 is still below the latest price of 100, so the price hasn't turned that far.
  expect(willFilledImmediately(close({ order, callbackValue: '10' }))).toBe(false);
});
