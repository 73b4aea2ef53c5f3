/*
 * Checks the texts for one balance or several added up, and the decimals of an available amount.
 * The three sample balances share one display currency, whose rate of 0.5 halves every dollar
 * figure.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { formatAvailableBalanceQuality, formatterBalanceData, type PlaceBalance } from './balanceSummary';

const EURO = { currency: 'EUR', exchangeRate: 0.5 };
const spot: PlaceBalance = { type: 'spot', total: 300, totalChange: 0.1, totalUSD: 300, totalBTC: 0.003 };
const earn: PlaceBalance = { type: 'earn', total: 100, totalChange: -0.02, totalUSD: 100, totalBTC: 0.001 };
/**
 * `total` is positive although the dollars are negative, so only the type keeps a debt out of the
 * change.
 */
const debt: PlaceBalance = { type: 'debt', total: 50, totalChange: 0.5, totalUSD: -50, totalBTC: -0.0005 };

// The worth is (300 + 100 − 50) × 0.5 = 175, and the change 28 × 0.5 = 14.
it.each([
  // The change is 300 × 0.1 − 100 × 0.02 = 28, which is 7% of 400.
  ['what is owed changes the worth, not the change', [spot, earn, debt], '175 EUR', '+14.00 EUR', '+7.00%'],
  ['somebody who only owes has neither gained nor lost', [debt], '-25 EUR', '0 EUR', '0.00%'],
  ['one by itself', spot, '150 EUR', '+15.00 EUR', '+10.00%'],
])('%s', (_, data, totalCurrency, changeCurrency, changePercent) => {
  expect(formatterBalanceData(data, EURO)).toMatchObject({ totalCurrency, changeCurrency, changePercent });
});

it('tells nothing while a part is missing', () => {
  expect([formatterBalanceData([spot, undefined], EURO), formatterBalanceData(undefined, EURO)]).toEqual([
    undefined,
    undefined,
  ]);
});

// Exactly 10000 still gets 8 decimals; only amounts above it get 2.
it.each([
  ['9999.123456789', '9999.12345678', 8],
  ['10000', '10000', 8],
  ['20000.999', '20000.99', 2],
])('%s of a coin is written from %s', (amount, text, precision) => {
  // The callback returns its own arguments, so both the text and the options can be compared.
  expect(formatAvailableBalanceQuality(new SafeDecimal(amount), (...written) => written)).toEqual([
    text,
    { precision },
  ]);
});
