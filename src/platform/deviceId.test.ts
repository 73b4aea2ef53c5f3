/*
 * Runs `keptDeviceId` against a store backed by a map, then against stores that throw.
 */
import { keptDeviceId } from './deviceId';

test('a device keeps its id, and gets one also where nothing can be read or stored', () => {
  const values = new Map<string, string>();
  const store = {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
  };
  const first = keptDeviceId(() => store);
  expect(keptDeviceId(() => store)).toBe(first);

  const locked = () => {
    throw new Error('SecurityError');
  };
  expect(keptDeviceId(locked)).toMatch(/^[0-9a-f]{32}$/);
  // Only reading fails here, so a new id overwrites the first in the map, and the next normal read
  // finds it.
  const renewed = keptDeviceId(() => ({ ...store, getItem: locked }));
  expect(keptDeviceId(() => store)).toBe(renewed);
});
