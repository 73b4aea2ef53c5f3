/*
 * Tests the token storage against the secure storage and the plain settings: moving old tokens
 * over, queued writes, and failed reads. The tests run in order and share what is stored: the
 * second expects the refresh token that the first one moved.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { firstValueFrom } from 'rxjs';
import type { TokenRecord } from '@/lib/account/QVAccountTokenManager';
import { secretStorage } from '@/platform/secretStorage';
import { AccountTokenStorage } from './AccountTokenStorage';

const KEY = 'KEY_ACCOUNT_TOKEN';
const access: TokenRecord = { use: 'access', token: 'a', expireAt: 1 };
const refresh: TokenRecord = { use: 'refresh', token: 'r', expireAt: 2 };

const open = () => firstValueFrom(AccountTokenStorage.getTokenStorage());
/**
 * Writes run in promise callbacks, so a timer gives them time to finish before the test looks at
 * the storage.
 */
const written = () => new Promise((resolve) => setTimeout(resolve));
const secret = () => secretStorage.getItem(KEY);

it('takes plain tokens of earlier versions into the secure storage, once', async () => {
  await AsyncStorage.setItem(KEY, JSON.stringify({ access, refresh }));
  expect((await open()).getToken('refresh')).toEqual(refresh);
  expect(await AsyncStorage.getItem(KEY)).toBeNull();
  // The plain copy is gone by now, so this token can only come from the secure storage.
  expect((await open()).getToken('access')).toEqual(access);
});

it('holds the last of several changes, and nothing after a sign-out', async () => {
  const storage = await open();
  storage.setToken('access', null);
  storage.setToken('access', { ...access, token: 'b' });
  storage.setSidCookie('sid=1');
  await written();
  expect(JSON.parse((await secret()) ?? '')).toEqual({
    access: { ...access, token: 'b' },
    refresh,
    sidCookie: 'sid=1',
  });
  expect(await AsyncStorage.getAllKeys()).toEqual([]);
  // With both tokens null, the key is removed instead of being written with empty values.
  storage.replaceAll();
  await written();
  expect(await secret()).toBeNull();
});

it('goes on without tokens when they cannot be read', async () => {
  jest.spyOn(secretStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  expect((await open()).all).toEqual({ access: null, refresh: null });
});
