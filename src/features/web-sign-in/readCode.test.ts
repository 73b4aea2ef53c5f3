/*
 * Runs the reader of scanned codes over a table of texts, each paired with the id or the word that
 * it must give. The checks are made with Node's own hash, so the app's digest is compared with a
 * separate implementation.
 */
import { createHash } from 'node:crypto';
import { readWebSignInCode } from './readCode';

const NOW = 1_800_000_000;
// The phone's own clock is a day ahead.
jest.useFakeTimers({ now: (NOW + 86_400) * 1000 });
// In milliseconds, and written out because Jest lifts this call above the constant NOW.
jest.mock('@/lib/common/serverTime', () => ({ now: () => 1_800_000_000_000 }));

/**
 * The check covers all the text before "&v", so it is added last.
 */
const withCheck = (text: string) => `${text}&v=${createHash('md5').update(text).digest('hex').slice(-8)}`;
const good = withCheck(`zorvik_us://web/abc123?t=${NOW + 10}`);

it.each([
  ['a good code', good, { id: 'abc123' }],
  ['one that ends now', withCheck(`zorvik_us://web/abc123?t=${NOW}`), 'expired'],
  ['one without an end', withCheck('zorvik_us://web/abc123?x=1'), 'expired'],
  ['one whose end is no number', withCheck('zorvik_us://web/abc123?t=soon'), 'expired'],
  ['a changed one', good.replace('abc123', 'abc124'), 'invalid'],
  ['an ended one that was changed', good.replace(`t=${NOW + 10}`, 't=5'), 'invalid'],
  ['one without a check', `zorvik_us://web/abc123?t=${NOW + 10}`, 'invalid'],
  ['one without an id', withCheck(`zorvik_us://web/?t=${NOW + 10}`), 'invalid'],
  ['one without a path', withCheck(`zorvik_us://web?t=${NOW + 10}`), 'invalid'],
  ['a web page', withCheck(`https://web/abc123?t=${NOW + 10}`), 'invalid'],
  ['an address of a coin', 'bitcoin:bc1q', 'invalid'],
  ['nothing', '', 'invalid'],
])('%s', (_, text, result) => {
  expect(readWebSignInCode(text)).toEqual(result);
});
