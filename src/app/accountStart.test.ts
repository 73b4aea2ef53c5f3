/*
 * Starts new account managers on a prepared device storage, and checks what becomes of the stored
 * record and of the tokens in the secure storage. Each test begins with both tokens stored and a
 * server that loses requests; startWith then writes the record and sets off the reading. A test
 * awaits settled to see the finished start, or dispatches before that to step in while the start
 * is under way.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_OUT, TYPE_ACCOUNT_UNBIND } from '@/core/account/accountActions';
import { followAccount } from '@/core/account/accountFollowers';
import { forgetUser } from '@/core/account/forgetUser';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { settled, TestServer } from '@/lib/common/testing';
import { secretStorage } from '@/platform/secretStorage';
import { startAnew, state } from './testing';

const TOKENS = 'KEY_ACCOUNT_TOKEN';
const RECORD = 'key_account_info';
const lasting = { token: 'token', expireAt: Date.now() / 1000 + 40 * 24 * 3600 };

beforeAll(() => HostConfigInitManager.share.start());
beforeEach(async () => {
  await startAnew();
  new TestServer(() => 'lost');
  const tokens = { access: { use: 'access', ...lasting }, refresh: { use: 'refresh', ...lasting } };
  await secretStorage.setItem(TOKENS, JSON.stringify(tokens));
});

afterEach(() => dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, ''));

/**
 * With `null` no record is written, as on a new device. The followers are attached before the
 * reading begins, so that they hear of its result. The function returns before the account is
 * known, so callers have to let it settle.
 */
async function startWith(record: string | null): Promise<AccountManager> {
  if (record !== null) await AsyncStorage.setItem(RECORD, record);
  const manager = new AccountManager();
  followAccount(manager);
  manager.initAccountInfo();
  return manager;
}

// Tokens go only when the storage plainly names no user. A record that can't be parsed proves
// nothing of the kind, so they stay. The second case matters because an iPhone's keychain can
// outlive the app's removal.
it.each([
  ['a user', '{"userId":"ann"}', true],
  ['nothing, as after a new installation', null, false],
  ['nobody, as after a sign-out', '{"isInitialized":true}', false],
  ['what is no record', '{"userId":', true],
])('with %s stored the tokens of the secure storage stay or go', async (_, record, stay) => {
  await startWith(record);
  await settled();
  expect(state().accountInfo.isInitialized).toBe(true);
  expect((await secretStorage.getItem(TOKENS)) !== null).toBe(stay);
});

it('keeps the tokens when the storage cannot be read', async () => {
  // Reading fails here, which must not be taken for an empty storage: the same `null` record with
  // a working storage deletes the tokens.
  const reading = jest.spyOn(LocalStorageManager, 'readItem').mockRejectedValue(new Error('broken'));
  await startWith(null);
  await settled();
  reading.mockRestore();
  expect(state().accountInfo.isInitialized).toBe(true);
  expect(await secretStorage.getItem(TOKENS)).not.toBeNull();
});

it('deletes the tokens of a sign-in that ends while the app starts', async () => {
  await startWith('{"userId":"ann"}');
  // Comes without a pause after the start, while the record may still be on its way. Ann's record
  // must not bring her back when it arrives.
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await settled();
  expect(state().accountInfo.userId).toBeUndefined();
  expect(await secretStorage.getItem(TOKENS)).toBeNull();
});

it('starts with what can be read of a damaged record', async () => {
  const damaged = {
    userId: 'ann',
    accounts: null,
    favoriteSymbols: [{ base: 'BTC', quote: 'USD' }, null],
    membership: 5,
  };
  await startWith(JSON.stringify(damaged));
  await settled();
  // Fields that can't be read are dropped one by one: the `null` accounts and the membership 5 go,
  // and of the favourites only the `null` entry does.
  expect(state().accountInfo).toEqual({
    isInitialized: true,
    userId: 'ann',
    favoriteSymbols: [{ base: 'BTC', quote: 'USD' }],
  });
});

it('offers a name that was unbound no more, also after the next start', async () => {
  await AsyncStorage.setItem('SAVE_PREVIOUS_ACCOUNT_INFO', '{"isSavedPrevious":true,"previousAccounts":[]}');
  await startWith('{"userId":"ann"}');
  await settled();
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ann', isSavedPrevious: false });
  await settled();
  // The entry itself has to be gone, since the next start would read the names from it again.
  expect(await AsyncStorage.getItem('SAVE_PREVIOUS_ACCOUNT_INFO')).toBeNull();
});

it('knows nothing any more of a user whose account was closed, also after the next start', async () => {
  const ann = [{ account: 'ann@zorvik.test', account_type: 'email' }];
  const remembered = JSON.stringify({ isSavedPrevious: true, previousAccounts: ann });
  await AsyncStorage.multiSet([
    ['SAVE_PREVIOUS_ACCOUNT_INFO', remembered],
    ['data_cache:key-of-ann:full_balance', '{}'],
    ['key_setting_theme_name', 'dark'],
  ]);
  await startWith(JSON.stringify({ userId: 'ann', accounts: ann, apiKey: { key_id: 'key-of-ann', alias: '' } }));
  await settled();
  // Comes before the sign-out, while the record still holds Ann's names and the key under which
  // her data is cached.
  forgetUser();
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await settled();
  const left = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  // Searches keys as well as values, because a cache entry carries the user's key in its name. The
  // theme must survive, so clearing the whole storage wouldn't pass.
  expect(JSON.stringify(left)).not.toContain('ann');
  expect(left.map(([key]) => key)).toContain('key_setting_theme_name');
});

it('asks no more for the identity of a user who has signed out', async () => {
  jest.useFakeTimers();
  // Takes the place of the server from the preparation, so that this test can count the requests.
  const server = new TestServer(() => 'lost');
  await startWith('{"userId":"ann"}');
  await jest.advanceTimersByTimeAsync(5000);
  const asked = server.requests.length;
  // More than one request shows that the asking was being repeated. Only then does the silence of
  // the next 60 seconds prove that the sign-out has stopped it.
  expect(asked).toBeGreaterThan(1);
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(server.requests).toHaveLength(asked);
  jest.useRealTimers();
});
