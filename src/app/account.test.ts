import AsyncStorage from '@react-native-async-storage/async-storage';
import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';
import { AccountManager } from '@/core/account/AccountManager';
import {
  dispatchAccount,
  TYPE_ACCOUNT_MEMBERSHIP,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_UNBIND,
} from '@/core/account/accountActions';
import { installAccount } from '@/core/account/installAccount';
import { LOWEST_MEMBERSHIP } from '@/core/account/membershipLevels';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { AppState } from '@/core/store/AppState';
import { installTradeDependency } from '@/core/tradeDependency';
import { httpClient } from '@/lib/common/httpClient';
import { secretStorage } from '@/platform/secretStorage';
import { getStore } from './store';

const manager = AccountManager.shared;
const account = () => AppState.getState().accountInfo;
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

/** Requests that wait until the test answers them. */
const waiting: { path: string; answer: (data: unknown) => void }[] = [];
httpClient.defaults.adapter = (config: InternalAxiosRequestConfig) =>
  new Promise<AxiosResponse>((resolve) => {
    const answer = (data: unknown) =>
      resolve({ data: JSON.stringify({ code: 0, data }), status: 200, statusText: '', headers: {}, config });
    waiting.push({ path: new URL(config.url ?? '').pathname, answer });
  });

const answerAll = async (path: string, data: unknown) => {
  for (const request of waiting.filter((each) => each.path === path)) request.answer(data);
  await settled();
};

const lasting = { token: 'token', expireAt: Date.now() / 1000 + 40 * 24 * 3600 };
function signIn(userId: string): void {
  manager.qvAccount.updateToken({ use: 'refresh', ...lasting });
  manager.qvAccount.updateToken({ use: 'access', ...lasting });
  manager.refreshAccountInfo({ userId }, true);
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, { userId, app: 'v2' });
}

beforeAll(async () => {
  installTradeDependency();
  installAccount();
  AppState.store = getStore();
  await HostConfigInitManager.share.start();
});
afterEach(() => {
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  waiting.length = 0;
});

it('knows that nobody is signed in when the storage cannot be read at the start', async () => {
  jest.spyOn(secretStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  jest.spyOn(AsyncStorage, 'getItem').mockRejectedValueOnce(new Error('broken'));
  manager.initAccountInfo();
  await settled();
  expect(account()).toMatchObject({ isInitialized: true, favoriteSymbols: [] });
});

const profile = { done: true, data: { user_id: 'ann', nickname: 'Ann', accounts: [] } };

it('keeps a user out whose profile arrives after the sign-out', async () => {
  signIn('ann');
  await settled();
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await answerAll('/account/account/user_info', profile);
  expect(account().userId).toBeUndefined();
  expect(manager.getRefreshToken()).toBeUndefined();
});

it('keeps what was asked for one user out of the record of the next', async () => {
  signIn('ann');
  await settled();
  const late = waiting.splice(0);
  signIn('ben');
  for (const { answer } of late) answer({ ...profile, share_code: 'ANN', vip: 5, rebate_level: '30', key_id: 'ann' });
  await settled();
  expect(account()).toEqual({ isInitialized: true, userId: 'ben', app: 'v2' });
  await answerAll('/rebate/api/vip/', { vip: 3 });
  expect(account().membership?.vipLevel).toBe('vip3');
});

it('leaves a user in their edition when a new record does not name it', () => {
  signIn('ann');
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ann', nickname: 'Ann' });
  expect(account()).toMatchObject({ nickname: 'Ann', app: 'v2' });
});

it('changes nothing for a fee level that is known already', () => {
  signIn('ann');
  dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership: LOWEST_MEMBERSHIP });
  const before = account();
  dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership: { ...LOWEST_MEMBERSHIP } });
  expect(account()).toBe(before);
});
