/*
 * Pins the exact texts that users read for prices, amounts and percentages, including signs,
 * trailing zeros and "--" for unknown figures. The tables call the formatters while they are being
 * built, so each text exists before the first test runs, and the tests only compare strings. The
 * market lookup must therefore be installed above the tables. The last test swaps the language and
 * formats inside its own body.
 */
import { amountText, dollarPrice, percentText, priceText, priceWithCoin } from './figures';
import { SafeDecimal } from './SafeDecimal';
import { installTestDependency } from './testing';

const whole = { precision: 0, amount: 0 };
// JPY/USD is the one pair with a record here, so its price has no decimals although the row names
// no precision. A/ETH finds none and falls back to decimals by size.
installTestDependency({
  getSymbolInfo: (symbol) => (symbol === 'JPY/USD' ? whole : undefined) as never,
});

const BTC = { base: 'BTC', quote: 'USD', precision: 2 };

// Without market decimals, the size decides: 99.995 is below 100 and gets 4 places, while
// 0.00000742 gets 3 + 6 = 9, which leaves four digits after the leading zeros.
test.each([
  ['with the decimals of its market', priceText(67012.509, BTC), '67,012.50'],
  ['of a market with whole prices', priceText('151.9', { base: 'JPY', quote: 'USD' }), '151'],
  ['of an unknown market', priceText('1', { base: 'A', quote: 'ETH' }), '1.0000'],
  ['that somebody has set', priceText('67000.5', { exact: true }), '67,000.5'],
  ['in the display currency', priceText(64_190.5), '64,190.50'],
  ['just below 100', priceText(99.995), '99.9950'],
  // A zero as the last digit stays, so that the price doesn't jump sideways.
  ['whose last digit is a zero', priceText(0.000_007_42), '0.000007420'],
  ['that is tiny', priceText(1e-7), '0.0000001000'],
  ['in dollars', dollarPrice(67012.509, BTC), '$67,012.50'],
  ['in dollars that isn’t known', dollarPrice(undefined, BTC), '--'],
  ['with its coin', priceWithCoin(67012.509, 'USD', BTC), '67,012.50 USD'],
  ['that somebody has set, with its coin', priceWithCoin('67000.5', 'USDT', { exact: true }), '67,000.5 USDT'],
  ['that isn’t known, without its coin', priceWithCoin(undefined, 'USDT', BTC), '--'],
  ['of 0', priceText(0, BTC), '--'],
  ['that isn’t known', priceText(Number.NaN, BTC), '--'],
])('writes a price %s', (_, text, expected) => expect(text).toBe(expected));

// Coins share about ten digits between both sides of the point, with 2 to 8 decimals:
// 1234567.12345678 has seven whole digits, so three decimals stay. Signed gains keep their zeros,
// but an exact 0 is trimmed to "0".
test.each([
  ['dollars', amountText('2170.59695571', 'USD'), '2,170.59 USD'],
  ['dollars and cents', amountText(1250.5, 'USDT'), '1,250.50 USDT'],
  ['whole dollars', amountText('10.00', 'USDT'), '10 USDT'],
  ['less than a dollar', amountText(0.5, 'USD'), '0.50 USD'],
  ['less than a cent', amountText('0.00123456', 'USD'), '0.0012 USD'],
  ['a grain of dust', amountText('0.00001234', 'USD'), '0.00001234 USD'],
  ['what was sent', amountText('2170.59695571', 'USD', { exact: true }), '2,170.59695571 USD'],
  ['a part of a coin', amountText('0.012500009', 'BTC'), '0.0125 BTC'],
  ['many coins', amountText('1234567.12345678', 'SHIB'), '1,234,567.123 SHIB'],
  ['what is needed at least', amountText('10.001', 'USD', { rounding: SafeDecimal.ROUND_CEIL }), '10.01 USD'],
  ['an amount beside its coin', amountText(3, 'BTC', { unit: false }), '3'],
  ['a gain', amountText(1234.5, 'USD', { sign: true, unit: false }), '+1,234.50'],
  ['a gain of whole dollars', amountText(7, 'USD', { sign: true, unit: false }), '+7.00'],
  ['a loss', amountText('-0.25', 'USD', { sign: true, unit: false }), '-0.2500'],
  ['a gain of some cents among sums', amountText('0.6637', 'USD', { sign: true, unit: false, money: true }), '+0.66'],
  ['a sum below a cent', amountText('0.0041', 'USD', { money: true }), '0.0041 USD'],
  ['nothing earned', amountText(0, 'USD', { sign: true, unit: false }), '0'],
  ['what reads as nothing', amountText(1e-12, 'BTC', { sign: true, unit: false }), '0.00000000'],
  ['one of a column of trades', amountText(1250.5, '', { market: { ...BTC, amount: 4 } }), '1,250.5000'],
  ['what isn’t known', amountText(undefined, 'USD'), '--'],
])('writes %s as an amount', (_, text, expected) => expect(text).toBe(expected));

// A sign keeps the zeros that "5%" drops, and a loss that is cut to zero shows no minus.
test.each([
  [percentText(12.5), '12.50%'],
  [percentText('5'), '5%'],
  [percentText(1234.567, { sign: true }), '+1,234.56%'],
  [percentText(5, { sign: true }), '+5.00%'],
  [percentText('-0.001', { sign: true }), '0.00%'],
  [percentText(0, { sign: true }), '0.00%'],
  [percentText(0.01, { places: 4 }), '0.0100%'],
  [percentText(undefined), '--'],
])('writes a percentage as %s', (text, expected) => expect(text).toBe(expected));

test('writes figures in the language of the app', () => {
  // Runs after the tables were built, so their English texts stay as they are.
  installTestDependency({ getLocale: () => 'de' });
  expect([priceText(67012.5, BTC), percentText(12.5)]).toEqual(['67.012,50', '12,50%']);
});
