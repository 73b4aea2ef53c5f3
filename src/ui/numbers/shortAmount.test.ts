/*
 * Checks that short amounts are cut, not rounded up: 98.779 billion reads 98.77B.
 */
import { AppState, type AppStore } from '@/core/store/AppState';
import { shortAmount } from './shortAmount';

// `toShortString` picks its units by this locale; `en` gives K to T.
AppState.store = { getState: () => ({ localeData: { locale: 'en' } }) } as unknown as AppStore;

test.each([
  ['98779123456.78', '98.77B'],
  ['999.98765432', '999.98'],
  ['0.00012945', '0.00012'],
  ['0.00000389', '0.0000038'],
  ['0', '0'],
  [undefined, '--'],
])('%s reads %s where there is little room', (amount, text) => {
  expect(shortAmount(amount)).toBe(text);
});
