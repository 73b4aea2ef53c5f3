import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';
import { useCoinAddress } from './coinAddress';

jest.mock('../account/useAccount', () => ({ useApiKey: jest.fn() }));
jest.mock('../market/providerHooks', () => ({ useTradeAPI: jest.fn() }));

const XRP = { currency: 'XRP', withdraw_memo: true } as DWCoinInfo;
const BTC = { currency: 'BTC', withdraw_memo: false } as DWCoinInfo;

it('shows an address only as the exchange has just named it for this user, coin and chain, with its memo', () => {
  jest.useFakeTimers();
  let answer = new Subject<CoinAddressInfo>();
  const requestCoinAddress = jest.fn(() => (answer = new Subject()));
  jest.mocked(useTradeAPI).mockReturnValue({ requestCoinAddress } as unknown as ReturnType<typeof useTradeAPI>);
  const signIn = (key_id?: string) =>
    jest.mocked(useApiKey).mockReturnValue(key_id ? { key_id, alias: '' } : undefined);
  signIn('ann');
  const { result, rerender } = renderHook(({ coin }: { coin: DWCoinInfo }) => useCoinAddress(coin), {
    initialProps: { coin: XRP },
  });
  const tell = (told: CoinAddressInfo) => act(() => answer.next(told));
  const shown = () => [result.current.data?.address, Boolean(result.current.failure)];

  tell({ address: 'r1', currency: 'XRP', tag: '' });
  expect(shown()).toEqual([undefined, true]);
  act(() => result.current.reload());
  tell({ address: 'r1', currency: 'XRP', tag: '7' });
  expect(shown()).toEqual(['r1', false]);

  rerender({ coin: BTC });
  expect(shown()).toEqual([undefined, false]);
  tell({ address: 'r1', currency: 'XRP', tag: '7' });
  expect(shown()).toEqual([undefined, true]);
  act(() => result.current.reload());
  tell({ address: 'b1', currency: 'BTC' });
  expect(shown()).toEqual(['b1', false]);

  // The page has stayed open, and the exchange no longer confirms the address.
  act(() => void jest.advanceTimersByTime(5 * 60_000));
  expect(shown()).toEqual(['b1', false]);
  act(() => answer.error(new Error('down')));
  expect(shown()).toEqual([undefined, true]);

  act(() => result.current.reload());
  tell({ address: 'b1', currency: 'BTC' });
  signIn('ben');
  rerender({ coin: BTC });
  expect(shown()).toEqual([undefined, false]);
  signIn();
  rerender({ coin: BTC });
  expect([shown(), answer.observed]).toEqual([[undefined, false], false]);
});
