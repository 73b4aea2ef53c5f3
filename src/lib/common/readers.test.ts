/*
 * Checks the readers with values of mixed types: what a reader can't make out is dropped from a
 * list or left out of a record, while `expectingList` throws when something else stands in the
 * list's place.
 */
import { anything, expectingList, flag, listOf, mapOf, number, oneOf, recordOf, text } from './readers';

test.each([
  [text, ['BTC', '', 5, null, Number.NaN, {}, true], ['BTC', '', '5']],
  [number, [0, '0.5', '-1e3', '', ' ', 'x', '1e400000000', Number.POSITIVE_INFINITY, null, true, []], [0, 0.5, -1000]],
  [flag, [true, false, 0, 'true', null], [true, false]],
  [oneOf([1, 'a']), [1, 'a', '1', null], [1, 'a']],
  [anything, [0, '', false, null, undefined, [null]], [0, '', false, [null]]],
])('%p makes out its own kind alone', (read, values, known) => {
  // `listOf` drops each value that its reader answers with `undefined`, so one comparison shows
  // both what is accepted and what it is turned into.
  expect(listOf<unknown>(read)(values)).toEqual(known);
});

const readCoin = recordOf({ name: text, decimals: number, tags: listOf(text) }, 'name');

test('a wrong field costs that field, a wrong entry that entry', () => {
  const sent = [{ name: 'BTC', decimals: null, tags: ['new', {}], more: 1 }, { decimals: 2 }, null, 'ETH', []];
  // The second entry is dropped for its missing `name`, the only required field, although its
  // `decimals` is readable.
  expect(listOf(readCoin)(sent)).toEqual([{ name: 'BTC', tags: ['new'] }]);
  expect(listOf(readCoin)({ length: 1 })).toBeUndefined();
  // Merged into a known record, an unreadable field leaves the known value.
  expect({ decimals: 8, ...readCoin(sent[0]) }).toEqual({ name: 'BTC', decimals: 8, tags: ['new'] });
});

test('an answer without its list has an empty one, but something else in its place is a failure', () => {
  const read = expectingList(text, 'coins');
  expect([read(undefined), read({}), read({ coins: null }), read({ coins: ['BTC', {}] })]).toEqual([
    [],
    [],
    [],
    ['BTC'],
  ]);
  for (const answer of ['none', ['BTC'], { coins: 'BTC' }]) expect(() => read(answer)).toThrow();
});

test('names that are data keep their values, whatever they are called', () => {
  // `JSON.parse` makes `__proto__` an own field, whereas an object literal would set the prototype
  // with it.
  const sent = JSON.parse('{"BTC":"1","ETH":{},"__proto__":2}');
  expect(Object.entries(mapOf(number)(sent) ?? {})).toEqual([
    ['BTC', 1],
    ['__proto__', 2],
  ]);
  expect(mapOf(number)([1])).toBeUndefined();
});
