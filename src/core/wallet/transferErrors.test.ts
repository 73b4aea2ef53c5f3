/*
 * Checks where `parseError` takes its text from; the translator returns the key itself, so known
 * codes appear as keys.
 */
import { parseError } from './transferErrors';

it.each([
  [{ code: -12 }, 'url_error_insufficient'],
  [{ code: 50_001_201, message: 'no' }, 'transfer_err_to_future'],
  [{ code: 7, message: 'Not now' }, 'Not now'],
  [new Error('broken'), 'broken'],
  ['text', '"text"'],
])('a transfer that failed with %j is told as %s', (error, told) => {
  expect(parseError(error, (key) => key)).toBe(told);
});
