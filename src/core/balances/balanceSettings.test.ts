/*
 * Checks the stored settings through their hooks: what they give before storage has answered, how
 * they read missing or damaged values, and what happens when a choice is made during the first
 * read. Storage is emptied before each test, so a test writes the values it needs before it
 * renders.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { settled } from '@/lib/common/testing';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { storedChoice } from '../storage/storedChoice';
import { showBalances, useBalanceSettings, useHistoryPeriod, useShowsBalances } from './balanceSettings';

beforeEach(() => AsyncStorage.clear());

test('balances stay hidden until it is known that they may show, and show on all pages at once', async () => {
  const home = renderHook(useShowsBalances);
  const account = renderHook(useShowsBalances);
  expect(home.result.current).toBe(false);
  // Nothing is stored, and a missing value reads as shown.
  await waitFor(() => expect(home.result.current).toBe(true));
  act(() => showBalances(false));
  expect([home.result.current, account.result.current]).toEqual([false, false]);
  expect(await AsyncStorage.getItem('ACCOUNT_BALANCE_DISPLAY')).toBe('0');
});

test('what phones hold is read over the defaults, whatever state it is in', async () => {
  await AsyncStorage.multiSet([
    ['KEY_BALANCE_SETTINGS', '{"showSmallBalance":false,"showBotPortfolio":"damaged"}'],
    ['KEY_ASSET_HISTORY_PERIOD', 'abc'],
  ]);
  const settings = renderHook(useBalanceSettings);
  const period = renderHook(useHistoryPeriod);
  // Each field is judged alone: the stored false is kept, the text in showBotPortfolio is no flag
  // and gives way to its default, and the absent field gets its default too.
  await waitFor(() =>
    expect(settings.result.current).toEqual({
      showSmallBalance: false,
      showTradeAbleBalance: true,
      showBotPortfolio: true,
    }),
  );
  // 'abc' becomes NaN, which equals no period, so the month is used.
  await waitFor(() => expect(period.result.current).toBe(30));
});

test('a choice made before storage has answered stays', async () => {
  await AsyncStorage.setItem('GUIDANCE_HOME', 'old');
  const { useChoice, choose } = storedChoice<string>({
    key: LocalStorageKey.GUIDANCE_HOME,
    read: (stored) => stored ?? '',
    write: String,
  });
  const { result } = renderHook(useChoice);
  // The choice falls between the first render and the answer of storage. The wait after it gives
  // the late 'old' its chance to replace 'new'.
  act(() => choose('new'));
  await act(settled);
  expect(result.current).toBe('new');
});
