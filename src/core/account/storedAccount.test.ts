/*
 * Checks which record survives when a write to the device's storage fails.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import type { AccountInfo } from './accountInfo';
import { readStoredAccount, storeAccount } from './storedAccount';

const store = (account: Partial<AccountInfo>) => storeAccount(account as AccountInfo);

test.each([
  ['who signs out leaves nothing', {}, undefined],
  ['who is signed in stays so', { userId: 'ann', nickname: 'Ann' }, 'ann'],
])('with a full storage, %s', async (_, next, left) => {
  await store({ userId: 'ann' });
  // Fails one write only, after ann's record is stored: without a `userId` that record is removed,
  // otherwise it stays.
  jest.spyOn(AsyncStorage, 'setItem').mockRejectedValueOnce(new Error('QuotaExceededError'));
  await store(next);
  expect((await readStoredAccount())?.userId).toBe(left);
});
