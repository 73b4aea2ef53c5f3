/*
 * Feeds market lists into the shared caches and a prepared reply into the trade API, and checks
 * what two hooks make of them.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import { ExchangeDataProvider } from './ExchangeDataProvider';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';
import { useFutureSpotSymbol, useQueryLeverageSymbol } from './symbolHooks';
import { testSymbol, testSymbolData } from './testMarkets';

test('coins with a contract are known when both lists are, each once', () => {
  const { result } = renderHook(useFutureSpotSymbol);
  act(() =>
    ExchangeSymbolCache.spot.data.next(
      testSymbolData(...['ETH/USDT', 'BTC/USDT', 'ENJ/USDT'].map((name) => testSymbol(name))),
    ),
  );
  expect(result.current).toBeUndefined();
  // BTC has two contracts quoted in USDT and is expected once. ENJ has no contract, SOL has no
  // spot market, and ETH's contract is quoted in USD, unlike its spot pair, so none of these is
  // expected.
  const contracts = testSymbolData(
    testSymbol('BTC.SWAP/USDT', { baseDisplay: 'BTC' }),
    testSymbol('BTC.PERP/USDT', { baseDisplay: 'BTC' }),
    testSymbol('ETH.CMSWAP/USD', { baseDisplay: 'ETH' }),
    testSymbol('SOL.PERP/USDT', { baseDisplay: 'SOL' }),
  );
  act(() => ExchangeSymbolCache.future.data.next(contracts));
  expect(result.current?.map(({ base }) => base)).toEqual(['BTC']);
});

test('a pair may be levered as far as its largest ratio', () => {
  const apiKey = { exchange: 'zorvik.v2', key_id: 'ann', alias: '' };
  const { api } = ExchangeDataProvider.getExchangeDataProvider(apiKey);
  // The largest ratio stands in the middle, so taking the first or the last would fail. The reply
  // comes synchronously, so the result is there as soon as the hook is rendered.
  jest.spyOn(api, 'queryLeverageSupportedConfig').mockReturnValue(of({ BTC_USDT: { leverage_ratios: [2, 5, 3] } }));
  const { result } = renderHook(() => useQueryLeverageSymbol(apiKey));
  expect(result.current).toEqual([{ base: 'BTC', quote: 'USDT', maxLeverage: 5 }]);
});
