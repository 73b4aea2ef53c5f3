/*
 * Checks how prices, amounts, large numbers and typed input become text. The code under test reads
 * the locale from the store and market decimals from the trade dependency, so both are replaced by
 * small fakes. Their order matters: the first table calls `NumberUtils` while the file loads, the
 * other tests call it when they run.
 */
import { AppState, type AppStore } from '@/core/store/AppState';
import { getTradeDependencyInstance, type TradeDependency } from '@/lib/common/dependency';
import { NumberUtils } from './NumberUtils';

/**
 * Only `localeData.locale` exists in this store, which is all that `toShortString` reads from it.
 */
const setLocale = (locale: string) => {
  AppState.store = { getState: () => ({ localeData: { locale } }) } as unknown as AppStore;
};

/**
 * Without `decimals` the pair has neither field, so its figures depend on `markets` or on the
 * defaults.
 */
const pair = (text: string, decimals: { precision?: number; amount?: number } = {}) => {
  const [base = '', quote = ''] = text.split('/');
  return { base, quote, ...decimals };
};

/**
 * The zeros are real decimals, not missing ones: SHIB amounts are whole, so 5.9 becomes 5, and JPY
 * prices are whole, so 151.9 becomes 151.
 */
const markets: Record<string, object> = {
  'SHIB/USDT': { precision: 8, amount: 0 },
  'JPY/USDT': { precision: 0, amount: 2 },
};
// Must come before the table below, whose rows already ask for market decimals while it is being
// built. A pair that isn't in `markets` gives undefined, which leads to the defaults.
getTradeDependencyInstance().setTradeDependency({
  getSymbolInfo: (symbol: string) => markets[symbol],
} as unknown as TradeDependency);

// `toPrice` ignores the pair's own precision: JPY/USDT with 3 still gives 151, and A/ETH with 8
// falls back to 4 decimals.
test.each([
  ['its own decimals, cut', NumberUtils.toPriceBySymbol('1.23456789', pair('A/USDT', { precision: 4 })), '1.2345'],
  ['its own decimals, filled', NumberUtils.toPriceBySymbol(2, pair('A/USDT', { precision: 4 })), '2.0000'],
  ['the market’s decimals', NumberUtils.toPriceBySymbol('0.0000123456', pair('SHIB/USDT')), '0.00001234'],
  ['unknown pair against a dollar coin', NumberUtils.toPriceBySymbol(1, pair('A/USDT')), '1.0000'],
  ['unknown pair against ETH', NumberUtils.toPriceBySymbol(1, pair('A/ETH')), '1.00000000'],
  ['an amount without known decimals', NumberUtils.toAmountBySymbol('0.123456', pair('A/USDT')), '0.1234'],
  ['an amount of a coin in whole units', NumberUtils.toAmountBySymbol('5.9', pair('SHIB/USDT')), '5'],
  ['an amount of the market', NumberUtils.toAmountBySymbol('-0.129', pair('JPY/USDT')), '-0.12'],
  ['a market of whole prices', NumberUtils.toPrice('151.9', pair('JPY/USDT', { precision: 3 })), '151'],
  ['an amount that isn’t known, for an order', NumberUtils.toAmountBySymbol('', pair('JPY/USDT')), '0.00'],
  ['a price that isn’t known, for reading', NumberUtils.toPrice(undefined, pair('JPY/USDT')), '--'],
  ['a price of an unknown market', NumberUtils.toPrice('1', pair('A/ETH', { precision: 8 })), '1.0000'],
])('writes a figure of a pair with %s', (_, text, expected) => expect(text).toBe(expected));

// The unit is chosen before rounding, so 999.999 misses K and becomes 1000. Negative numbers reach
// no unit. 1234567890123 keeps four decimals of 万亿 in the plain form, 1.2346, but two in the
// localised one.
test.each([
  ['en', 1500, '1.5K', '1.5K'],
  ['en', 999.999, '1000', '1,000'],
  ['en', 1234567, '1.23M', '1.23M'],
  ['en', '2500000000000', '2.5T', '2.50T'],
  ['en', '1234567890123456789', '1234567.89T', '1,234,567.89T'],
  ['en', -5000000, '-5000000', '-5,000,000'],
  ['en', 0, '0', '0'],
  ['en', '', '--', '--'],
  ['en', 'None', '--', '--'],
  ['zh-CN', 123456789, '1.23亿', '1.23亿'],
  ['zh-CN', 12345, '1.23万', '1.23万'],
  ['zh-CN', '1234567890123', '1.2346万亿', '1.23万亿'],
  ['zh-TW', 12345, '1.23萬', '1.23萬'],
])('shortens in %s %p to %s', (locale, value, plain, localised) => {
  setLocale(locale);
  expect([NumberUtils.toShortString(value), NumberUtils.toShortString(value, true)]).toEqual([plain, localised]);
});

// `integerLength` keeps the leading digits: 12345.6 with 4 becomes 1,234.6. Commas already in the
// text are removed first and set anew.
test.each([
  [1234567.891, {}, '1,234,567.891'],
  ['1234567.899', { precision: 2 }, '1,234,567.89'],
  ['1,000', { precision: 2, decimalType: 'dp' }, '1,000'],
  [1.5, { precision: 2 }, '1.50'],
  ['-123456', {}, '-123,456'],
  [0.0000001, {}, '0.0000001'],
  ['12345.6', { integerLength: 4 }, '1,234.6'],
  [undefined, {}, ''],
])('groups %p with %p as %s', (value, options, expected) => {
  expect(NumberUtils.numberWithCommas(value, options)).toBe(expected);
});

// Only the first point counts, and later parts are joined: 1.2.3 becomes 1.23. Precision 0 drops
// the point as well.
test.each([
  ['00012.3400', {}, '12.3400'],
  ['.5', {}, '0.5'],
  ['1.2.3', {}, '1.23'],
  ['12.345', { precision: 2 }, '12.34'],
  ['12.9', { precision: 0 }, '12'],
  ['12.', {}, '12.'],
  ['1,234.5', {}, '1234.5'],
  ['12345678901234567890', {}, '12345678901234567890'],
  ['123456', { integerLength: 3 }, '123'],
  ['$', {}, ''],
])('cleans the typed %p with %p to %s', (typed, options, expected) => {
  expect(NumberUtils.formatInputNumber(typed, options)).toBe(expected);
});

test('fixes decimals and drops empty ones unless they are kept', () => {
  const texts = [
    NumberUtils.fixedNumber(1.5),
    NumberUtils.fixedNumber(2),
    NumberUtils.fixedNumber(2, 2, true),
    NumberUtils.fixedNumber('1.005', 2),
    NumberUtils.fixedNumber('None'),
  ];
  // Unlike the cut prices above, 1.005 is rounded up to 1.01.
  expect(texts).toEqual(['1.5', '2', '2.00', '1.01', '--']);
});
