/*
 * Checks that profitResults prefers the total including withdrawn profit, and writes dashes for
 * unknown figures. In the second case a loss of 2 becomes a gain of 48.
 */
import { $st } from '@/core/i18n/translate';
import { profitResults } from './profitResults';

const valuesOf = (profit: object) =>
  profitResults(profit, 'USDT', $st).map(({ value, backgroundType }) => [value, backgroundType]);

it.each([
  ['what it holds', { totalProfit: 12.5, totalProfitPercent: 1.25 }, '+1.25%', '+12.50', 'increase1'],
  [
    'also what was taken out',
    { totalProfit: -2, totalProfitPercent: -0.2, totalWithTaken: 48, totalWithTakenPercent: 4.8 },
    '+4.80%',
    '+48.00',
    'increase1',
  ],
  ['nothing that is not known yet', {}, '--', '--', undefined],
])('a picture counts %s', (_, profit, percent, amount, background) => {
  // Both items share one background, because it is derived from the percentage alone.
  expect(valuesOf(profit)).toEqual([
    [percent, background],
    [amount, background],
  ]);
});
