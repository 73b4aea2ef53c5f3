/*
 * Runs both hooks against a mocked history, a mocked address lookup and the app's own storage
 * helper. Each test starts with the ETH chain stored as already warned of, so a result can be
 * "changed" without a warning. The coins all sit in the 'new' wallet, so of the lookup answers
 * only an address that exists in the 'old' one counts as moved. After rendering, a test has to
 * settle the promises before it reads the result or the calls.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { settled } from '@/lib/common/testing';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { useTradeAPI } from '../market/providerHooks';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { useWalletSwitch, useWalletSwitches } from './walletSwitch';

jest.mock('../market/providerHooks', () => ({ useTradeAPI: jest.fn() }));

const KEY = LocalStorageKey.KEY_WALLET_DEPOSIT_ADDRESS_CHANGE_POP;
const coinOn = (currency: string) =>
  ({ currency, protocolDisplay: `chain of ${currency}`, wallet_type: 'new' }) as DWCoinInfo;
const COINS = ['ETH', 'USDT', 'XRP', 'SOL'].map(coinOn);
const coinOf = (currency: string) => COINS.find((coin) => coin.currency === currency);
const deposit = (currency: string, address: string, tag = '') => ({ currency, address, tag }) as DWRecord;

/** Answers of the exchange about earlier addresses. */
const INFO: Record<string, { exists: boolean; wallet_type?: string }> = {
  old: { exists: true, wallet_type: 'old' },
  old_7: { exists: true, wallet_type: 'old' },
  new: { exists: true, wallet_type: 'new' },
  gone: { exists: false, wallet_type: '' },
};
const ask = jest
  .spyOn(AssetAPILib, 'getAddressInfo')
  .mockImplementation((address) => of(INFO[address] ?? { exists: false }));
const settle = () => act(settled);

beforeEach(async () => {
  // Forgets the calls but keeps the mocked answers, which both tests need.
  ask.mockClear();
  await LocalStorageManager.setItem(KEY, 'chain of ETH');
});

// The ETH row separates the two outcomes: the hook still answers true, but the stored chain keeps
// `warn` from being called, so its first argument is undefined.
it.each([
  ['old', 'USDT', true, ['chain of USDT']],
  ['old', 'ETH', true, undefined],
  ['new', 'USDT', false, undefined],
  ['gone', 'USDT', false, undefined],
])('an earlier address that is %s, for %s: changed %s, warned of %s', async (address, currency, changed, warned) => {
  const fetchDepositWithdrawHistoryV2 = () => of([deposit(currency, address)]);
  // Built once, outside the render: the hook's effect depends on `api`, so a new object for each
  // render would start the check again.
  const api = { fetchDepositWithdrawHistoryV2 } as unknown as ReturnType<typeof useTradeAPI>;
  jest.mocked(useTradeAPI).mockReturnValue(api);
  const warn = jest.fn();
  const { result } = renderHook(() => useWalletSwitch(coinOn(currency), warn));
  await settle();
  expect([result.current, warn.mock.calls[0]?.[0]]).toEqual([changed, warned]);
});

it('asks about each chain of a history once, and warns of all that changed together', async () => {
  const records = [
    deposit('ETH', 'old'),
    deposit('USDT', 'old'),
    deposit('USDT', 'new'),
    deposit('XRP', 'old', '7'),
    deposit('SOL', 'gone'),
  ];
  const warn = jest.fn();
  const open = () => renderHook(() => useWalletSwitches(records, coinOf, warn));
  open();
  await settle();
  // ETH is dropped before any request because it is stored as warned of, so 'old' is USDT's first
  // deposit. Its second one, 'new', is on a chain already in the map. XRP's tag 7 is joined to its
  // address as 'old_7'.
  expect(ask.mock.calls.flat()).toEqual(['old', 'old_7', 'gone']);
  expect(warn.mock.calls).toEqual([[['chain of USDT', 'chain of XRP']]]);
  // The second mount finds USDT and XRP in storage. Only SOL is asked about again, and its address
  // doesn't exist, so no second warning follows.
  open();
  await settle();
  expect(warn).toHaveBeenCalledTimes(1);
});
