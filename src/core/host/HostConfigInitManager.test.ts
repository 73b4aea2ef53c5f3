/*
 * Checks how the start-up manager picks an edition from the stored data, writes it back, and tells
 * its listeners that it is ready. Each test builds its own manager over an emptied AsyncStorage.
 * The selected edition, though, is held by the `HostConfig` module, so it carries over from one
 * test to the next unless something selects again.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { settled } from '@/lib/common/testing';
import { reloadApp } from '@/platform/reload';
import { getHostConfig, hasHost, selectHostVersion } from './HostConfig';
import { HostConfigInitManager } from './HostConfigInitManager';
import { EConfigVersion } from './hostTables';

jest.mock('@/platform/reload', () => ({ reloadApp: jest.fn() }));

/**
 * Registers everybody before `start()`, so nobody is called at once. The callbacks run in timers
 * that `start()` doesn't await, hence the further wait before `order` is read.
 */
const start = async () => {
  const manager = new HostConfigInitManager();
  const order: string[] = [];
  manager.setAccountClientInstaller(() => order.push('account client'));
  manager.onReady(() => order.push('first'));
  manager.onReady(() => order.push('second'));
  await manager.start();
  await settled();
  return { manager, order };
};

beforeEach(() => AsyncStorage.clear());
afterEach(() => jest.restoreAllMocks());

// The expected edition must also be in storage afterwards. An account with a `userId` but no `app`
// gives v1 and is checked before the stored word; an account with an `app` leaves the decision to
// that word, so v1 wins over the account's v2.
it.each([
  ['a fresh install', {}, 'v2'],
  ['a stored choice', { HOST_CONFIG_CACHE: 'v1' }, 'v1'],
  ['a stored word that names no edition', { HOST_CONFIG_CACHE: 'v7' }, 'v2'],
  ['an account from before there were two editions', { key_account_info: '{"userId":"7"}' }, 'v1'],
  [
    'a choice beside an account of the other edition',
    { HOST_CONFIG_CACHE: 'v1', key_account_info: '{"userId":"7","app":"v2"}' },
    'v1',
  ],
  ['an unreadable account', { key_account_info: '{"userId"' }, 'v2'],
  ['an account that is nothing', { key_account_info: 'null' }, 'v2'],
])('chooses for %s', async (_, stored, version) => {
  await AsyncStorage.multiSet(Object.entries(stored));
  const { manager, order } = await start();
  expect(manager.configVersion).toBe(version);
  expect(await AsyncStorage.getItem('HOST_CONFIG_CACHE')).toBe(version);
  expect(order).toEqual(['account client', 'first', 'second']);
});

it('gets ready when storage fails', async () => {
  jest.spyOn(AsyncStorage, 'getItem').mockRejectedValue(new Error('broken'));
  jest.spyOn(AsyncStorage, 'setItem').mockRejectedValue(new Error('full'));
  const { manager, order } = await start();
  expect(manager.ready).toBe(true);
  expect(order).toHaveLength(3);
});

// Called directly in the loop, the first callback would make `start()` reject and the second would
// never run. With a timer for each, the error comes out of the clock's advance instead, after
// `start()` has resolved.
it('tells everybody that it is ready, also when one of them fails', () => {
  jest.useFakeTimers();
  const manager = new HostConfigInitManager();
  const second = jest.fn();
  manager.onReady(() => {
    throw new Error('broken');
  });
  manager.onReady(second);
  jest.spyOn(AsyncStorage, 'getItem').mockResolvedValue(null);
  return manager.start().then(() => {
    expect(() => jest.advanceTimersByTime(1)).toThrow('broken');
    jest.advanceTimersByTime(1);
    expect(second).toHaveBeenCalled();
    jest.useRealTimers();
  });
});

it('restarts only when the new edition is stored', async () => {
  const { manager } = await start();
  let finish = () => {};
  jest.spyOn(AsyncStorage, 'setItem').mockReturnValue(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  // Waiting 150 ms outlasts the manager's own pause of 100 ms, so only the unfinished write can
  // still hold back the restart. All writes share the one mocked promise, so a single `finish()`
  // releases them.
  const switched = manager.setHostConfig(EConfigVersion.v1, { backRouterName: 'main' });
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(reloadApp).not.toHaveBeenCalled();
  finish();
  await switched;
  expect(reloadApp).toHaveBeenCalledTimes(1);
});

it('has no share host in the first edition, and says which host is missing', () => {
  selectHostVersion(EConfigVersion.v1);
  expect(hasHost('shareHost')).toBe(false);
  // The getter throws a plain object with a `message`, not an `Error`, so the match is on that
  // property.
  expect(() => getHostConfig().shareHost).toThrow(expect.objectContaining({ message: 'getHost error: shareHost' }));
  selectHostVersion(EConfigVersion.v2);
});
