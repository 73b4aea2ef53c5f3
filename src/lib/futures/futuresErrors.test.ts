/*
 * Checks that error texts are filled in, translated and complete, and that cloning leaves the
 * shared constants alone.
 */
import { isPlainlyTold } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import * as all from './futuresErrors';

beforeEach(() => installTestDependency());

it('says what the thrower fills in, and leaves the shared error as it was', () => {
  const thrown = all.cloneError(all.TRADE_MULTI_ROW_ERROR, { min: 2, max: 20 });
  expect(thrown.message).toBe('You can split this into 2 to 20 orders.');
  expect(isPlainlyTold(thrown)).toBe(true);
  expect(all.TRADE_MULTI_ROW_ERROR.message).toBe('You can split this into -- to -- orders.');
});

it('speaks the language of the user', () => {
  // The constants exist since the import, yet follow this translator, because `message` is worked
  // out at each reading.
  installTestDependency({ translateServerError: (code, text) => (code === '0025000018' ? 'Auslösepreis?' : text) });
  expect(all.TRADE_TRIGGER_PRICE_NONE.message).toBe('Auslösepreis?');
  expect(all.TRADE_NO_INVEST.message).toBe('Enter an amount.');
});

it('has a value for every place of every text', () => {
  // Leaves out `cloneError`, the function among the exports. A place without a value would keep
  // its brace.
  const errors = Object.values(all).filter((each) => typeof each === 'object');
  expect(errors.filter(({ message }) => message.includes('{'))).toEqual([]);
});
