/*
 * Checks how typed texts and slider positions in the bot forms become amounts, prices and costs,
 * and which limits apply to them. Tables of cases call the functions directly on plain inputs and
 * on markets derived from `BTC_USDT`, without rendering a form. Digits beyond a field's precision
 * are cut off, and lower bounds worked out from a price are rounded up. Expected error texts carry
 * the bound that was broken, so a changed limit shows up there too.
 */
import type { SymbolRecord } from '../quotation/symbolRecord';
import { BTC_USDT, installTrader } from '../trade/api/testing';
import { investState } from './investState';
import { NumberTradeUtils } from './NumberTradeUtils';
import { SimpleTrading } from './SimpleTrading';
import { type AmountInput, TextAndSliderSyncTool } from './TextAndSliderSyncTool';
import { $st, outcome } from './testing';

/**
 * The slider's 0.9 is a decoy: no expected result contains it, which shows that the text decides
 * after typing.
 */
const typed = (text: string): AmountInput => ({ moved: 'text', text, slider: 0.9 });
/**
 * Here the old text "77" is the decoy, since only the slider may count.
 */
const slid = (slider: number): AmountInput => ({ moved: 'slider', text: '77', slider });

describe('an amount and its slider', () => {
  const buy = { side: 'buy', available: '1000', price: '100', decimals: 4 } as const;
  const sell = { side: 'sell', available: '10', decimals: 2 } as const;

  // Each result is the text and the slider position. Buying 5 at a price of 100 spends 500 of
  // 1000, hence 0.5; 20 would need 2000, so the slider stops at 1 while the text stays. After a
  // slide the position is undefined, leaving the slider where the user put it.
  test.each([
    [typed('5'), buy, ['5', 0.5]],
    [typed('20'), buy, ['20', 1]],
    [slid(0.25), buy, ['2.5', undefined]],
    // The whole balance never gives more than there is.
    [slid(1), { ...buy, price: '1.5' }, ['666.6666', undefined]],
    [slid(0), buy, ['', undefined]],
    [slid(0.5), { ...buy, price: '' }, ['', undefined]],
    [typed('5'), sell, ['5', 0.5]],
    [typed('5.00123456'), sell, ['5', 0.5]],
    [typed(''), sell, ['', 0]],
    [slid(0.333), sell, ['3.33', undefined]],
    [slid(0.5), { ...sell, reference: '1000' }, ['499', undefined]],
    [typed('499'), { ...sell, reference: '1000' }, ['499', 0.5]],
    [typed('5'), { ...sell, available: '0' }, ['5', 0]],
    [slid(0.5), { ...sell, available: undefined }, ['', undefined]],
  ])('%j with %j is %j', (input, funds, shown) => {
    expect(TextAndSliderSyncTool.investAndInvestPercent(input, funds)).toEqual(shown);
  });

  // With `percentInput` the text is a percentage and the slider a fraction: "80" means 0.8 and is
  // held at the maximum of 0.5, while 0.123456 is shown as "12.3".
  test.each([
    [typed('80'), { min: 0, max: 0.5, percentInput: true }, ['80', 0.5]],
    [typed('0.3'), { min: 0.1, max: 0.5 }, ['0.3', 0.3]],
    [slid(0.123456), { min: 0, max: 0.5, percentInput: true, decimals: 1 }, ['12.3', undefined]],
    [slid(0), { min: 0, max: 0.5 }, ['', undefined]],
  ])('%j within %j is %j', (input, bounds, shown) => {
    expect(TextAndSliderSyncTool.textAndSlider(input, bounds)).toEqual(shown);
  });
});

// An investment equal to a bound is normal. Where the minimum lies above the maximum, 7 is both
// below 10 and above 5, and "large" wins. An empty maximum sets no bound, but "0" does.
test.each([
  ['', '10', '5', 'normal'],
  ['7', '10', '5', 'large'],
  ['3', '10', '5', 'small'],
  ['5', '5', '5', 'normal'],
  ['7', '', '', 'normal'],
  ['7', '', '0', 'large'],
])('an investment of "%s" between "%s" and "%s" is %s', (invest, min, max, state) => {
  expect(investState(invest, min, max).state).toBe(state);
});

describe('the bounds of a market', () => {
  const free = { min: null, max: null };
  // `limit` is spread last, so cases without limits can't be built here and start from `BTC_USDT`
  // instead.
  const market = (amount: object, cost: object, rest: Partial<SymbolRecord> = {}): SymbolRecord => ({
    ...BTC_USDT,
    ...rest,
    limit: {
      amount: { ...free, ...amount },
      cost: { ...free, ...cost },
      price: { min: 1, max: 100000 },
      spending: free,
      dumping: free,
    },
  });
  const { getMinAmount, getMinCost, getMaxAmount, getMaxCost } = SimpleTrading;

  // The stricter of the amount and cost limits wins once the price converts one into the other. A
  // cost of 10 at 3000 needs 0.00333…, rounded up to 0.0034 so that the order still reaches the
  // minimum; a maximum of 100 at 3 is cut to 33.3333. With an empty or zero price the amount limit
  // stands alone, and a maximum of 0 means none.
  test.each([
    [getMinAmount, market({ min: 0.001 }, { min: 10 }), '20000', '0.001'],
    [getMinAmount, market({ min: 0.001 }, { min: 10 }), '5000', '0.002'],
    [getMinAmount, market({ min: 0.001 }, { min: 10 }), '3000', '0.0034'],
    [getMinAmount, market({ min: 0.001 }, { min: 10 }), '', '0.001'],
    [getMinCost, market({ min: 0.1 }, {}), '3', '0.3'],
    [getMinCost, market({ min: 0.1 }, { min: 5 }), '3', '5'],
    [getMaxAmount, market({ max: 10 }, { max: 50000 }), '10000', '5'],
    [getMaxAmount, market({ max: 10 }, { max: 50000 }), '0', '10'],
    [getMaxAmount, market({}, { max: 100 }), '3', '33.3333'],
    [getMaxAmount, market({ max: 0 }, {}), '3', undefined],
    [getMaxCost, market({ max: 10 }, { max: 50000 }), '100', '1000'],
    [getMaxCost, { ...BTC_USDT, limit: undefined }, '100', undefined],
    [getMinCost, { ...BTC_USDT, limit: undefined }, '100', undefined],
  ])('%p', (bound, symbol, price, value) => {
    expect(bound(symbol, price)?.toString()).toBe(value);
  });

  const symbol = market({ min: 0.001, max: 10 }, { min: 5, max: 5000 });

  // Parsing refuses a price equal to either bound, unlike `checkPrice` below.
  test.each([
    ['', 'trade_error_input_price'],
    ['1', 'trade_error_price_too_low 1 USDT'],
    ['1.019', '1.01'],
    ['100000', 'trade_error_price_too_high 100000 USDT'],
  ])('a typed price of "%s": %s', (text, result) => {
    expect(String(outcome(() => SimpleTrading.parsePriceSupportTrading(text, symbol, $st)))).toBe(result);
  });

  test('a price that is 0 after rounding is missing, also on a market without limits', () => {
    const free = { ...BTC_USDT, limit: undefined };
    expect(outcome(() => SimpleTrading.parsePriceSupportTrading('0.001', free, $st))).toBe('trade_error_input_price');
  });

  // At a price of 100 the minimum cost of 5 asks for 0.05, more than the market's own 0.001. The
  // maximum stays 10, as a cost of 5000 would allow 50.
  test.each([
    ['', 'trade_error_input_quantity'],
    ['0.00001', 'trade_error_low_amount 0.05 BTC'],
    ['0.05009', '0.05'],
    ['10.1', 'trade_error_high_amount 10 BTC'],
  ])('a typed amount of "%s": %s', (text, result) => {
    expect(String(outcome(() => SimpleTrading.parseAmountSupportTrading(text, symbol, '100', $st)))).toBe(result);
  });

  // Digits are cut before the limits are checked: 1000.009 becomes 1000 and passes, 1000.01
  // doesn't. That maximum is 10 coins at 100, below the cost limit of 5000.
  test.each([
    ['', 'trade_error_input_invest'],
    ['4.999', 'trade_error_low_cost 5 USDT'],
    ['1000.01', 'trade_error_high_cost 1000 USDT'],
    ['1000.009', '1000'],
  ])('a typed value of "%s": %s', (text, result) => {
    expect(String(outcome(() => SimpleTrading.parseCostSupportTrading(text, symbol, '100', $st)))).toBe(result);
  });

  test('a price at a bound is within the range', () => {
    const prices = ['0.99', '1', '100000', '100000.01', ''];
    expect(prices.map((price) => SimpleTrading.checkPrice(price, symbol))).toEqual([false, true, true, false, false]);
  });
});

// Five places give 1.23456, where rounding would give 1.23457. Without its own figures, a symbol's
// precision depends on the pair.
test.each([
  [{ base: 'DOGE', quote: 'USDT', precision: 5, amount: 0 }, '1.23456', '1'],
  [{ base: 'BTC', quote: 'USDT' }, '1.23', '1.2345'],
  [{ base: 'AAA', quote: 'ETH' }, '1.23456789', '1.2345'],
  [{ base: 'AAA', quote: 'USDT' }, '1.2345', '1.2345'],
])('a figure as the orders of %j have it: price %s, amount %s', (symbol, price, amount) => {
  installTrader();
  expect(NumberTradeUtils.toPriceBySymbol('1.23456789', symbol)).toBe(price);
  expect(NumberTradeUtils.toAmountBySymbol('1.23456789', symbol)).toBe(amount);
});
