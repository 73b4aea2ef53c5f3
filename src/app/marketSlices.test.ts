/*
 * Tests three parts of the market state against a fake server: the display currency, the selected
 * pairs and the followed experts. Each test begins with startAnew, installs a TestServer that
 * decides what requests receive, calls the functions of the slice and reads the result through
 * state() or AsyncStorage. Requests and storage run asynchronously, so settled() has to come
 * between a call and the check of what it brought. Some tests wrap the HTTP adapter or use fake
 * timers to fix the order in which answers arrive.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import type { AxiosAdapter } from 'axios';
import { firstValueFrom } from 'rxjs';
import { dispatchAccount, TYPE_ACCOUNT_INIT } from '@/core/account/accountActions';
import { AppConstants } from '@/core/constants/AppConstants';
import { ExchangeRateStore, getSortedCurrencyList } from '@/core/exchangeRate/exchangeRateSlice';
import {
  addFollowedPublisher,
  clearMyFollowedList,
  initMyFollowedList,
  initTradePublisherList,
  removeFollowedPublisher,
} from '@/core/follow/tradeFollowSlice';
import { EConfigVersion } from '@/core/host/hostTables';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { changeExchangeSymbolInfo, changeFutureSymbolInfo, initExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { httpClient } from '@/lib/common/httpClient';
import { settled, type TestAnswer, TestServer } from '@/lib/common/testing';
import { startAnew, state } from './testing';

beforeEach(async () => {
  await startAnew();
  // The first test below switches to Korean, so the language is set back for each test.
  AppConstants.locale = 'en';
});

describe('display currency', () => {
  // Ends the requests for exchange rates: dollars need none.
  afterEach(() => ExchangeRateStore.changeExchangeRate('USD'));

  const rate = (quote: string, price: number) => ({ base: 'USD', quote, price });
  // The entry for KRW is in small letters, yet the first test finds its rate of 1400: codes must
  // match whatever their case.
  const file = [rate('EUR', 0.9), { base: 'usd', quote: 'krw', price: 1400 }, rate('JPY', 150)];

  test('without a choice it is that of the language', async () => {
    AppConstants.locale = 'ko';
    new TestServer(() => ({ body: file }));
    void ExchangeRateStore.init();
    await settled();
    expect(state().exchangeRate).toEqual({ currency: 'KRW', exchangeRate: 1400 });
    // The currency in use leads the list and the dollar follows it.
    expect(getSortedCurrencyList().slice(0, 3)).toEqual(['KRW', 'USD', 'ARS']);
    expect(getSortedCurrencyList()).toHaveLength(35);
  });

  test('the latest choice wins, however late the answer for the one before comes', async () => {
    new TestServer(() => ({ body: file }));
    const answer = httpClient.defaults.adapter as AxiosAdapter;
    // The first request waits 30 ms and the second none, so the answer for EUR arrives after the
    // one for JPY.
    const waits = [30, 0];
    httpClient.defaults.adapter = async (config) => {
      await new Promise((resolve) => setTimeout(resolve, waits.shift()));
      return answer(config);
    };
    const choices = [ExchangeRateStore.changeExchangeRate('EUR'), ExchangeRateStore.changeExchangeRate('JPY')];
    // The overtaken choice reports false although its request succeeded, and its late answer must
    // not replace JPY.
    expect(await Promise.all(choices)).toEqual([false, true]);
    await settled();
    expect(state().exchangeRate.currency).toBe('JPY');
  });

  test('a failure or a missing rate leaves the one before, and the next choice works', async () => {
    // Answers go by the number of the request: the first is lost, the second has a rate of 0,
    // which counts as missing, and the third is complete. A fourth request would be lost again, so
    // JPY must come from the rates that the third one brought.
    const answers: TestAnswer[] = ['lost', { body: [rate('EUR', 0)] }, { body: file }];
    new TestServer((_request, index) => answers[index] ?? 'lost');
    expect(await ExchangeRateStore.changeExchangeRate('EUR')).toBe(false);
    expect(await ExchangeRateStore.changeExchangeRate('EUR')).toBe(false);
    expect(state().exchangeRate).toEqual({ currency: 'USD', exchangeRate: 1 });
    expect(await ExchangeRateStore.changeExchangeRate('EUR')).toBe(true);
    expect(await ExchangeRateStore.changeExchangeRate('JPY')).toBe(true);
  });

  test('a rate of the last run makes room for that of today, however often asking fails, and for those to come', async () => {
    // Plays the part of an earlier run that stored a rate of 0.5. The null beside it checks that a
    // broken entry doesn't spoil the others.
    await AsyncStorage.setItem('key_exchange_rate_data', JSON.stringify({ data: [rate('EUR', 0.5), null] }));
    const answers: TestAnswer[] = ['lost', 'lost', { body: file }];
    new TestServer((_request, index) => answers[index] ?? { body: [rate('EUR', 0.95)] });
    // The clock must be fake before the choice is made, so that the timers it starts can be moved
    // on by hand.
    jest.useFakeTimers();
    expect(await ExchangeRateStore.changeExchangeRate('EUR')).toBe(true);
    expect(state().exchangeRate.exchangeRate).toBe(0.5);
    // Ten seconds are enough for the two lost requests to be repeated and for the third to bring
    // 0.9.
    await jest.advanceTimersByTimeAsync(10_000);
    expect(state().exchangeRate.exchangeRate).toBe(0.9);
    // Requests after the third answer with 0.95, so this value shows that the rate is still
    // renewed within an hour.
    await jest.advanceTimersByTimeAsync(3_600_000);
    expect(state().exchangeRate.exchangeRate).toBe(0.95);
    jest.useRealTimers();
  });

  test('the way back to dollars needs nobody', async () => {
    new TestServer(() => ({ body: file }));
    await ExchangeRateStore.changeExchangeRate('EUR');
    // From here each request is lost, so the success below can't come from an answer.
    new TestServer(() => 'lost');
    expect(await ExchangeRateStore.changeExchangeRate('USD')).toBe(true);
    expect(state().exchangeRate).toEqual({ currency: 'USD', exchangeRate: 1 });
  });
});

describe('selected pairs', () => {
  // Builds a market as the server sends it: 'BTC/USD' gives base BTC and quote USD. The price
  // precision of 3 turns up in the state as plain precision.
  const market = (symbol: string) => {
    const [base, quote] = symbol.split('/');
    return { symbol, base, quote, display_name: symbol, display_symbol: 'X_Y', precision: { price: 3 } };
  };
  // The keys are pieces of request addresses. The server below looks a list up by the first key
  // that the address contains, and reads this object at each request, so a list replaced later is
  // served from then on.
  const lists: Record<string, unknown[]> = {
    spot_markets_us: [market('BTC/USD'), market('ETH/USD')],
    future_markets: [market('ETH.PERP/USDT')],
    swap_markets: [market('ETH.SWAP/USDT')],
  };

  test('the last choice is found in the list of markets, an unknown pair changes nothing', async () => {
    new TestServer(({ url }) => {
      const list = Object.entries(lists).find(([name]) => url?.includes(name));
      return { body: { code: 0, data: list?.[1] ?? [] } };
    });
    initExchangeSymbolInfo();
    await settled();
    // No market list is loaded yet, so the pair is still BTC/USDT. The list that comes next has no
    // such pair, and BTC/USD takes its place.
    expect(state().exchangeSymbolInfo.symbol).toBe('BTC/USDT');
    ExchangeSymbolCache.init();
    await settled();
    expect(state().exchangeSymbolInfo).toMatchObject({ symbol: 'BTC/USD', precision: 3 });

    changeExchangeSymbolInfo({ base: 'ETH', quote: 'USD' });
    // No list has XYZ/USD, so ETH/USD stays in the state, but XYZ is remembered as the latest
    // choice and taken once a list contains it.
    changeExchangeSymbolInfo({ base: 'XYZ', quote: 'USD' });
    expect(state().exchangeSymbolInfo.symbol).toBe('ETH/USD');
    // The search goes on for the latest chosen pair only.
    lists.spot_markets_us = [market('BTC/USD'), market('ETH/USD'), market('XYZ/USD')];
    // Stopping and starting makes the cache ask again, which brings the list with XYZ/USD.
    ExchangeSymbolCache.stop();
    ExchangeSymbolCache.start();
    await settled();
    expect(state().exchangeSymbolInfo.symbol).toBe('XYZ/USD');
    // The two pairs come from different lists, future_markets and swap_markets, and both must be
    // found.
    for (const base of ['ETH.PERP', 'ETH.SWAP']) {
      changeFutureSymbolInfo({ base, quote: 'USDT' });
      expect(state().futureSymbolInfo.symbol).toBe(`${base}/USDT`);
    }
    expect(JSON.parse((await AsyncStorage.getItem('key_selected_future_exchange_pair')) ?? '')).toEqual({
      base: 'ETH.SWAP',
      quote: 'USDT',
    });
    // The map's keys join base and quote with an underscore, unlike the symbol with its slash.
    expect(ExchangeSymbolCache.future.getCachedSymbolData()?.symbolMap.has('ETH.PERP_USDT')).toBe(true);
    // Each pair is missing in all lists but one.
    const found = ['ETH.PERP', 'ETH.SWAP', 'ETH'].map((base) =>
      firstValueFrom(ExchangeSymbolCache.future.getSymbol(base, 'USDT')),
    );
    // A pair that is in none of the lists yields undefined instead of leaving the caller waiting.
    expect((await Promise.all(found)).map((record) => record?.base)).toEqual(['ETH.PERP', 'ETH.SWAP', undefined]);
    ExchangeSymbolCache.stop();
  });
});

describe('followed experts', () => {
  test('are known after a start too: their list comes behind the first frame, when it is known who is signed in', async () => {
    new TestServer(({ url }) => ({
      body: { code: 0, data: url?.includes('publishers') ? [{ user_id: 'a' }] : [{ publisher: 'a' }] },
    }));
    dispatchAccount(TYPE_ACCOUNT_INIT, { userId: 'ann', app: EConfigVersion.v2 });
    // Only the experts are asked for here. The mark on 'a' shows that the user's own list arrives
    // without a call to initMyFollowedList.
    initTradePublisherList();
    await settled();
    expect(state().tradeFollow).toMatchObject({ publisherList: [{ user_id: 'a', followed: true }] });
  });

  const followed = () =>
    state()
      .tradeFollow.publisherList.filter((each) => each.followed)
      .map((each) => each.user_id);

  test('each expert is marked, whichever list comes first; signing out forgets them', async () => {
    new TestServer(({ url }) => ({
      body: {
        code: 0,
        data: url?.includes('publishers') ? [{ user_id: 'a' }, { user_id: 'b' }] : [{ publisher: 'b' }],
      },
    }));
    // Here the followed list comes before there are experts to mark, so the mark has to be set
    // when the experts arrive.
    initMyFollowedList();
    await settled();
    initTradePublisherList();
    await settled();
    expect(followed()).toEqual(['b']);

    // An answer without data must neither empty the list of experts nor remove their marks.
    new TestServer(() => ({ body: {} }));
    initTradePublisherList();
    await settled();
    expect(followed()).toEqual(['b']);

    addFollowedPublisher('a');
    const { tradeFollow } = state();
    addFollowedPublisher('a');
    // toBe compares identity: following the same expert twice must leave the very same state
    // object.
    expect(state().tradeFollow).toBe(tradeFollow);
    removeFollowedPublisher('b');
    expect(followed()).toEqual(['a']);
    await settled();
    expect(await AsyncStorage.getItem('cache_follow_subscriptions')).toBe('{"data":["a"]}');
    clearMyFollowedList();
    await settled();
    expect(followed()).toEqual([]);
    expect(await AsyncStorage.getItem('cache_follow_subscriptions')).toBe('{"data":[]}');
  });

  test('a list that was on its way as somebody was followed doesn’t undo it', async () => {
    let followedByNow: string[] = [];
    new TestServer(() => ({ body: { code: 0, data: followedByNow.map((publisher) => ({ publisher })) } }));
    const answer = httpClient.defaults.adapter as AxiosAdapter;
    httpClient.defaults.adapter = async (config) => {
      // The answer is made first and then held back for 20 ms. The list asked for at 0 ms is
      // therefore empty and arrives at about 20 ms, after 'a' was followed at 10 ms, and it must
      // not wipe him out.
      const response = await answer(config);
      await new Promise((resolve) => setTimeout(resolve, 20));
      return response;
    };
    initMyFollowedList();
    await new Promise((resolve) => setTimeout(resolve, 10));
    followedByNow = ['a'];
    addFollowedPublisher('a');
    await new Promise((resolve) => setTimeout(resolve, 60));
    expect(state().tradeFollow.followedList).toEqual(['a']);
    clearMyFollowedList();
  });
});
