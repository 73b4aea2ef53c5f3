/*
 * Checks the figures and the single orders that a split order form yields, and the errors that
 * stop it. Each case changes a few fields of one base form and runs it through `splitParamsOf`;
 * the later cases pass the result on to `verifyCanGridTrade` and compare either its orders or its
 * error code.
 */
import { firstValueFrom } from 'rxjs';
import { installTrader } from '@/lib/trade/api/testing';
import { wireBalance, wirePosition } from '../account/fixtures';
import * as errors from '../futuresErrors';
import type { WireFuturesAccount } from '../wireFuturesRecords';
import { verifyCanGridTrade } from './createSplit';
import { CONTRACT, known } from './fixtures';
import { type SplitForm, splitParamsOf } from './splitOrder';

beforeEach(() => installTrader());

const typed = (text: string) => ({ moved: 'text', text, slider: 0 }) as const;
/**
 * Three purchases of 1 at 90, 95 and 100, worth 285 together; most expected numbers below build on
 * that sum.
 */
const split = (rest: Partial<SplitForm> = {}): SplitForm => ({
  symbolInfo: CONTRACT,
  orderSide: 'buy',
  investSide: 'base',
  reduceOnly: false,
  postOnly: false,
  bottom: '90',
  top: '100',
  count: '3',
  gridType: 'arithmetic',
  amount: typed('1'),
  curPrice: '100',
  ...rest,
});

const LONG_2 = { positions: [wirePosition({ qty: 2 })] };
const SHORT_2 = { positions: [wirePosition({ qty: -2 })] };
const HEDGE = { position_mode: 'OPENCLOSE' } as const;

// A value of 1 takes a margin of 0.1 and a fee of 0.001: a margin of 101 pays for a value of 1000.
test.each<[string, Partial<SplitForm>, Partial<WireFuturesAccount>, string]>([
  ['by amount', {}, {}, '3.508'], // 1000 / (90 + 95 + 100)
  ['by value', { investSide: 'quote' }, {}, '333.33'],
  ['by margin', { investSide: 'cost' }, {}, '33.33'],
  ['of a sale below the market', { orderSide: 'sell', curPrice: '110' }, {}, '3.03'], // 1000 / 330
  ['with a short to close first', {}, SHORT_2, '4.07'], // (980 + 180) / 285
  ['that closes', { orderSide: 'sell', reduceOnly: true }, LONG_2, '0.666'],
])('the most of each order %s', (_, form, account, most) => {
  const balances = [wireBalance('USDT', { free: '101' })];
  expect(splitParamsOf(split(form), known({ balances, ...account })).canBuy).toBe(most);
});

// The orders add 285 to a position worth 200. A short counts as -200 in one-way mode, which leaves
// 85, but in hedge mode both sides add up without their signs.
it.each<[string, Partial<WireFuturesAccount>, string]>([
  ['a long', LONG_2, '485.00'],
  ['a short', SHORT_2, '85.00'],
  ['a short beside it', { ...SHORT_2, ...HEDGE }, '485.00'],
])('tells what the position will be worth with %s', (_, account, worth) => {
  expect(splitParamsOf(split(), known(account)).esNotional).toBe(worth);
});

/**
 * Turns both outcomes into plain values, a list for accepted orders and a code for a refusal, so
 * that one table can hold either. Entries in `rest` replace known data, even with undefined.
 */
const codeOf = (form: Partial<SplitForm>, rest = {}) =>
  firstValueFrom(verifyCanGridTrade(splitParamsOf(split(form), { ...known(), ...rest }))).then(
    (orders) => orders.map(({ request }) => `${request.amount} at ${request.price}`),
    ({ code }) => code,
  );

// The case without a range also has a bad count, which pins that the range is checked first. At
// the lowest price, 0.055 is worth 4.95 and 0.056 is worth 5.04, so that order decides the
// minimum.
test.each<[string, Partial<SplitForm>, unknown]>([
  ['nothing typed', { amount: typed('') }, errors.TRADE_MULTI_MISSING_PARAMS.code],
  ['no range', { bottom: '100', count: '1' }, errors.TRADE_MULTI_BOTTOM_GT_HIGHT.code],
  ['one order', { count: '1' }, errors.TRADE_MULTI_ROW_ERROR.code],
  ['21 orders', { count: '21' }, errors.TRADE_MULTI_ROW_ERROR.code],
  ['orders worth too little', { amount: typed('0.055') }, errors.TRADE_MULTI_LT_MIN_INVEST.code],
  ['more than the margin carries', { amount: typed('3.6') }, errors.TRADE_MULTI_GT_MAX_CAN_BUY.code],
  ['a post-only order that would fill', { top: '101', postOnly: true }, errors.TRADE_LIMIT_POST_PRICE_HIGH.code],
  ['a range far below the market', { orderSide: 'sell' }, errors.TRADE_LIMIT_PRICE_LOW.code],
  ['the least that is accepted', { amount: typed('0.056') }, ['0.056 at 90', '0.056 at 95', '0.056 at 100']],
  ['a value', { amount: typed('95'), investSide: 'quote' }, ['1.055 at 90', '1 at 95', '0.95 at 100']],
])('%s', async (_, form, outcome) => {
  expect(await codeOf(form)).toEqual(outcome);
});

// Accepted orders would come back as an array, so any string here means a refusal; which code it
// is stays open.
it.each(['account', 'info', 'feeRate', 'leverageConfig'])('passes no check without the %s', async (name) => {
  expect(await codeOf({}, { [name]: undefined })).toEqual(expect.any(String));
});
