import { $st } from '@/core/i18n/translate';
import { installTestDependency } from '@/lib/common/testing';
import { dealCost } from './dealCost';

test('a small price keeps the digits of its market', () => {
  installTestDependency({ getSymbolInfo: () => ({ precision: 6 }) as never });
  const [price] = dealCost(
    { base: 'DOGE', quote: 'USD', baseAmount: '1000', quoteAmount: '123.456', isBuy: true },
    $st,
  );
  expect(price?.value).toBe('0.123456 USD');
});
