/*
 * Checks how records and lists are merged, which objects are changed by it, and which names are
 * left out.
 */
import { merge, withChange } from './merge';

it('changes what a record names and keeps the rest, at every depth', () => {
  const known = {
    id: '1',
    data: { top: '9', stops: ['1', '2'], coins: [{ base: 'BTC', held: '1' }, { base: 'ETH' }] },
  };
  // The shorter list drops ETH, while the record in first place keeps its `base`.
  const change = { data: { top: null, stops: ['3'], coins: [{ held: '2' }] }, note: 'new' };
  const before = structuredClone(known);
  expect(withChange(known, change)).toEqual({
    id: '1',
    data: { top: null, stops: ['3'], coins: [{ base: 'BTC', held: '2' }] },
    note: 'new',
  });
  expect(known).toEqual(before);
  expect(merge(known, change)).toBe(known);
  expect(known.data.top).toBeNull();
});

it("a server's record can't change what other objects inherit", () => {
  // `JSON.parse` makes `__proto__` an ordinary own field, which `merge` then meets; in an object
  // literal it would set the prototype instead.
  const hostile = JSON.parse(
    '{"__proto__":{"isAdmin":true},"constructor":{"prototype":{"isAdmin":true}},"list":[{"__proto__":{"isAdmin":true}}]}',
  );
  const merged = merge({}, hostile);
  expect(Object.keys(merged)).toEqual(['list']);
  expect(({} as { isAdmin?: boolean }).isAdmin).toBeUndefined();
  expect((merged as { list: { isAdmin?: boolean }[] }).list[0]?.isAdmin).toBeUndefined();
});
