/*
 * Pins down which direction `checkTriggerOrder` gives a trigger and which inputs it refuses.
 * `check` lays changes over a purchase with price and trigger at 90, and hands the mark price over
 * separately. No typed direction is passed, so TRADE_TRIGGER_PASSED can't occur here.
 */
import { installTrader } from '@/lib/trade/api/testing';
import { wirePosition } from '../account/fixtures';
import * as errors from '../futuresErrors';
import { buying, known } from './fixtures';
import { tradeParamsOf } from './tradeParamsOf';
import { checkTriggerOrder, type TriggerForm } from './triggerOrder';

beforeEach(() => installTrader());

function check(rest: Partial<TriggerForm>, markPrice: string | undefined = '100') {
  const form = { ...buying({ price: '90' }), triggerPrice: '90', triggerPriceType: 'LAST_PRICE', ...rest } as const;
  const account = { positions: [wirePosition({ qty: 600 })] };
  return checkTriggerOrder(form, tradeParamsOf(form, known(account, { markPrice: undefined })), markPrice);
}

// In the last row the watched mark price of 110 is above 105, hence LESS_EQUAL; the last price of
// 101 would give GREATER_EQUAL.
test.each<[string, Partial<TriggerForm>, string]>([
  ['90', {}, 'LESS_EQUAL'],
  ['100', {}, 'GREATER_EQUAL'],
  ['100', { curPrice: '101' }, 'LESS_EQUAL'],
  ['105', { triggerPriceType: 'MARK_PRICE', curPrice: '101' }, 'LESS_EQUAL'],
])('a trigger at %s waits until the price is there', (triggerPrice, rest, trigger_type) => {
  // A limit equal to the trigger passes on both sides, so no row fails before its direction is
  // answered.
  const size = { qty: '0.1', price: triggerPrice };
  expect(check({ ...size, triggerPrice, ...rest }, '110').request).toMatchObject({
    trigger_price: triggerPrice,
    trigger_type,
  });
});

// In the last row `checkFuturesOrder` accepts the 600 as an order to be worked off in pieces; the
// refusal comes from the `isTwap` check after it.
test.each<[string, Partial<TriggerForm>, string | undefined, string]>([
  ['no price of now', { curPrice: undefined }, '100', errors.TRADE_NO_CURRENT_PRICE.code],
  ['no trigger', { triggerPrice: '' }, '100', errors.TRADE_TRIGGER_PRICE_NONE.code],
  ['no mark price yet', { triggerPriceType: 'MARK_PRICE' }, '0', errors.TRADE_NO_CURRENT_PRICE.code],
  ['a purchase above its trigger', { price: '90.01' }, '100', errors.TRADE_LIMIT_GT_TRIGGER.code],
  ['a sale below it', { price: '89.99', orderSide: 'sell' }, '100', errors.TRADE_LIMIT_LT_TRIGGER.code],
  [
    'more than one order may have, also to close',
    { orderTypeUI: 'market', orderSide: 'sell', reduceOnly: true, qty: '600' },
    '100',
    errors.TRADE_QTY_HIGH_THAN_MAX.code,
  ],
])('%s: nothing goes out', (_, rest, markPrice, code) => {
  expect(() => check(rest, markPrice)).toThrow(expect.objectContaining({ code }));
});
