/*
 * Checks that the first investment is the least plus 2% of the balance, never above the balance,
 * and empty when either amount is missing.
 */
import { firstInvestment } from './GridAIQuickCreateCard';

it.each([
  ['500', '1000', '520'],
  ['990', '1000', '1000'],
  ['1200', '1000', '1000'],
  ['', '1000', ''],
  ['500', '', ''],
])('a grid that needs %s of %s begins with %s', (least, total, invest) => {
  // The expected texts have no trailing zeros, although the precision is 2.
  expect(firstInvestment(least, total, 2)).toBe(invest);
});
