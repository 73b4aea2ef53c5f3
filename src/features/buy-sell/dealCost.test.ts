/*
 * Checks the rows of `dealCost`: the price keeps the market's digits, and the fee row depends on
 * the fee rate.
 */
import { $st } from '@/core/i18n/translate';
import { installTestDependency } from '@/lib/common/testing';
import { dealCost } from './dealCost';

test('a small price keeps the digits of its market', () => {
  // 123.456 USD for 1000 DOGE is 0.123456 each, which needs the six digits set here.
  installTestDependency({ getSymbolInfo: () => ({ precision: 6 }) as never });
  const [price] = dealCost(
    { base: 'DOGE', quote: 'USD', baseAmount: '1000', quoteAmount: '123.456', isBuy: true },
    $st,
  );
  expect(price?.value).toBe('0.123456 USD');
});

test.each([
  ['0.005', ['0.01 USD', '0.50 USD']],
  [undefined, ['0.01 USD']],
])('an order with the fee rate %s names a price, and a fee only if it is known', (feeRate, values) => {
  installTestDependency({ getSymbolInfo: () => ({ precision: 2 }) as never });
  // 100 / 10000 gives the price 0.01, and 100 × 0.005 the fee 0.50.
  const deal = { base: 'DOGE', quote: 'USD', baseAmount: '10000', quoteAmount: '100', isBuy: true, feeRate };
  expect(dealCost(deal, $st).map(({ value }) => value)).toEqual(values);
});
