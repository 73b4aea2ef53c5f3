/*
 * Runs `useCoinAddress` with the exchange and the account replaced by subjects that each test
 * answers by hand. `signIn` sets the key that the hook reads at its next draw, so a `rerender`
 * must follow it once the hook is open. `answer` and `key` hold the latest request, which lets a
 * test answer late, fail or stay silent.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { AccountApiKey } from '../account/accountInfo';
import { readTradingKey } from '../account/accountRefresh';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';
import { NO_TRADING_KEY, useCoinAddress } from './coinAddress';

jest.mock('../account/accountRefresh', () => ({ readTradingKey: jest.fn() }));
jest.mock('../account/signedInUser', () => ({ signedInUserId: () => 'ann' }));
jest.mock('../account/useAccount', () => ({ useApiKey: jest.fn() }));
jest.mock('../market/providerHooks', () => ({ useTradeAPI: jest.fn() }));

const XRP = { currency: 'XRP', withdraw_memo: true } as DWCoinInfo;
const BTC = { currency: 'BTC', withdraw_memo: false } as DWCoinInfo;

let answer: Subject<CoinAddressInfo>;
let key: Subject<AccountApiKey>;
const signIn = (key_id?: string) => jest.mocked(useApiKey).mockReturnValue({ key_id, alias: '' });

const openAddress = (first: DWCoinInfo) => {
  const hook = renderHook(({ coin }: { coin: DWCoinInfo }) => useCoinAddress(coin), { initialProps: { coin: first } });
  return {
    ...hook,
    reload: () => act(() => hook.result.current.reload()),
    shown: () => [hook.result.current.data?.address, hook.result.current.failure?.code],
  };
};

beforeEach(() => {
  // The hook asks again at an interval of five minutes, which the test skips through.
  jest.useFakeTimers();
  const requestCoinAddress = () => (answer = new Subject());
  jest.mocked(useTradeAPI).mockReturnValue({ requestCoinAddress } as unknown as ReturnType<typeof useTradeAPI>);
  jest.mocked(readTradingKey).mockImplementation(() => (key = new Subject()));
});
afterEach(() => jest.useRealTimers());

it('shows an address only as the exchange has just named it for this user, coin and chain, with its memo', () => {
  signIn('ann');
  const { rerender, reload, shown } = openAddress(XRP);
  const tell = (told: CoinAddressInfo) => act(() => answer.next(told));

  // XRP needs a memo and this one is empty, so `checked` throws and the address stays hidden.
  tell({ address: 'r1', tag: '' });
  expect(shown()).toEqual([undefined, 3841]);
  reload();
  tell({ address: 'r1', tag: '7' });
  expect(shown()).toEqual(['r1', undefined]);

  reload();
  // Keeps the request for XRP, since the next draw puts the one for BTC into `answer`. Its late
  // address must not appear under BTC.
  const late = answer;
  rerender({ coin: BTC });
  act(() => late.next({ address: 'r1', tag: '7' }));
  expect(shown()).toEqual([undefined, undefined]);
  tell({ address: 'b1' });
  expect(shown()).toEqual(['b1', undefined]);

  // The page has stayed open, and the exchange no longer confirms the address.
  act(() => void jest.advanceTimersByTime(5 * 60_000));
  // The new request has no answer yet, so the last address stays. Once that request fails, the
  // address goes.
  expect(shown()).toEqual(['b1', undefined]);
  act(() => answer.error(new Error('down')));
  expect(shown()).toEqual([undefined, -1]);

  reload();
  tell({ address: 'b1' });
  signIn('ben');
  rerender({ coin: BTC });
  expect(shown()).toEqual([undefined, undefined]);
  signIn();
  rerender({ coin: BTC });
  // Without a key, the hook turns to `findTradingKey` and nobody listens to the address request
  // any more.
  expect([shown(), answer.observed]).toEqual([[undefined, undefined], false]);
});

it('asks for a missing trading key first, and says so only if the account has none', () => {
  signIn();
  const { rerender, reload, shown } = openAddress(BTC);
  act(() => key.error({ code: 502 }));
  expect(shown()).toEqual([undefined, 502]);
  reload();
  act(() => key.next({ alias: '' }));
  expect(shown()).toEqual([undefined, NO_TRADING_KEY]);
  reload();
  // `ignoreElements` swallows the key, so this alone shows nothing. The address is asked for when
  // the account has the key, which `signIn` and the new draw stand for.
  act(() => key.next({ key_id: 'ann', alias: '' }));
  signIn('ann');
  rerender({ coin: BTC });
  act(() => answer.next({ address: 'b1' }));
  expect(shown()).toEqual(['b1', undefined]);
});
