/*
 * Runs the real store against stored values and a test server, and checks what ends up in the
 * state and in storage. Each test begins anew, puts its starting values into AsyncStorage or sets
 * the server's answer, calls an init or change function and then waits with settled(), because
 * reading, loading and writing go on after those functions have returned. Expectations placed
 * before that wait see only what changed synchronously.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { AppAdStore } from '@/core/config/appBanners';
import { initGlobalConfigReducer } from '@/core/config/configFiles';
import { initZorvikAppAdData } from '@/core/config/homeGuide';
import { initIPLocaleData } from '@/core/config/ipLocale';
import { initSwapConfig } from '@/core/config/swapConfig';
import { dateFormatterOf } from '@/core/i18n/DateFormatter';
import { changeLanguage, initLanguage } from '@/core/i18n/language';
import { LocaleDataStore, updateLocaleMessagesFromRemote } from '@/core/i18n/localeSlice';
import { $st, keyFrom, tellRefusal, translateServerError } from '@/core/i18n/translate';
import { ChartStyleEnum } from '@/core/settings/chartVocabulary';
import {
  changeIndicatorSetting,
  defaultIndicatorSetting,
  initDefaultAreaSetting,
  initIndicatorSetting,
  initKlineInterval,
  initTickerPriceType,
} from '@/core/settings/displaySettings';
import { AppState, dispatch } from '@/core/store/AppState';
import { initThemeData, setTheme } from '@/core/theme/themeSlice';
import { TYPE_UPDATE_HOME_NOTIFICATION } from '@/features/home/homePageDataSlice';
import { settled, type TestAnswer, TestServer } from '@/lib/common/testing';
import { getStore } from './store';
import { startAnew, state } from './testing';

beforeEach(startAnew);

describe('settings', () => {
  it('start from what is stored, completed and checked', async () => {
    await AsyncStorage.multiSet([
      ['key_indicator_setting', '{"main":3,"chartStyle":0}'],
      ['key_ticker_price_type', 'damaged'],
      ['key_kline_interval', 'damaged'],
      ['key_default_area_setting', '{"default1":"1m"}'],
      ['key_setting_theme_name', 'dark'],
      ['key_setting_theme_ticker_reversed', 'true'],
    ]);
    // The interval before anything is read differs from the one that replaces a damaged value: 15m
    // at first, 1h once the stored text has been found unusable.
    expect(state().klineInterval).toBe('15m');
    initIndicatorSetting();
    initTickerPriceType();
    initKlineInterval();
    initDefaultAreaSetting();
    initThemeData();
    await settled();
    expect(state()).toMatchObject({ klineInterval: '1h', tickerPriceType: 'quote' });
    // Only default1 was stored. The other three are filled in from the defaults, so a setting
    // saved with fewer members still gives a complete object.
    expect(state().defaultAreaSetting).toEqual({ default1: '1m', default2: '4h', default3: '1d', default4: '7d' });
    expect(state().indicatorSetting).toEqual({ ...defaultIndicatorSetting, main: 3, chartStyle: ChartStyleEnum.none });
    expect(state().theme).toMatchObject({ name: 'dark', reversed: true, bg: '#0C0D0F' });
  });

  it('are stored when they change, and only then', async () => {
    const write = jest.spyOn(AsyncStorage, 'setItem');
    // Writes recorded before this point would otherwise count in the last expectation, which
    // compares the whole list of written keys.
    write.mockClear();
    const { bollParams, ...incomplete } = defaultIndicatorSetting;
    changeIndicatorSetting({ ...incomplete, main: 2 } as typeof defaultIndicatorSetting);
    expect(state().indicatorSetting.bollParams).toEqual(bollParams);
    // Handing back the setting that is already in the state must not write again, and neither must
    // the theme call below. One key in the final list proves both.
    changeIndicatorSetting(state().indicatorSetting);
    setTheme('light');
    await settled();
    expect(write.mock.calls.map(([key]) => key)).toEqual(['key_indicator_setting']);
  });
});

describe('configuration files', () => {
  // The first column only names the case. The refused one is valid JSON, so parsing alone is not
  // enough: a body with an error code must not replace the configuration either.
  it.each<[string, TestAnswer]>([
    ['missing', { status: 404 }],
    ['empty', { body: '' }],
    ['no JSON', { body: '<html>' }],
    ['refused', { body: { code: 5, message: 'no' } }],
    ['out of reach', 'lost'],
  ])('leave the last good copy in place when the file is %s', async (_, answer) => {
    // The stored copy wraps the configuration in a data member, while the server sends it bare.
    await AsyncStorage.setItem('GLOBAL_CONFIG', '{"data":{"fees":{"spot":{"fee":"0.1"}}}}');
    new TestServer(() => answer);
    initGlobalConfigReducer();
    await settled();
    expect(state().globalConfig.fees?.spot?.fee).toBe('0.1');
    expect(await AsyncStorage.getItem('GLOBAL_CONFIG')).toContain('0.1');
  });

  it('replace the stored copy as a whole', async () => {
    await AsyncStorage.setItem('GLOBAL_CONFIG', '{"data":{"fees":{},"share":{}}}');
    new TestServer(() => ({ body: { taxes: { taxesYear: 2026 } } }));
    initGlobalConfigReducer();
    await settled();
    // Neither fees nor share survives, although the new file says nothing about them: the copy is
    // replaced, not merged.
    expect(state().globalConfig).toEqual({ taxes: { taxesYear: 2026 } });
  });

  it('lose what cannot be read and keep the rest, also from the copy of the last run', async () => {
    // The number 5 becomes the text '5'. Of the three extra entries, the one without symbols and
    // the null are dropped, and the third keeps BTC/USD but loses the object beside it.
    const damaged = {
      fees: { spot: { fee: 5, extra: [{ fee: '0%' }, null, { fee: '0%', symbols: ['BTC/USD', {}] }] } },
    };
    const known = { fees: { spot: { fee: '5', extra: [{ fee: '0%', symbols: ['BTC/USD'] }] } } };
    await AsyncStorage.setItem('GLOBAL_CONFIG', JSON.stringify({ data: damaged }));
    // With the server out of reach, the first result can come only from the stored copy, which
    // shows that it is checked like a fresh file. In the second round errorMap disappears as a
    // whole, while trade stays as an empty object without its bots.
    new TestServer(() => 'lost');
    initGlobalConfigReducer();
    await settled();
    expect(state().globalConfig).toEqual(known);
    new TestServer(() => ({ body: { ...damaged, errorMap: 'none', trade: { bots: null } } }));
    initGlobalConfigReducer();
    await settled();
    expect(state().globalConfig).toEqual({ ...known, trade: {} });
  });

  it('change only what the swap file holds', async () => {
    new TestServer(() => ({ body: { swapUSDTConfig: { minQuantity: 1, maxQuantity: 2 } } }));
    initSwapConfig();
    await settled();
    // The file has no coin list, so the two entries come from the state before. The empty objects
    // check just their number, as toMatchObject compares the length of arrays.
    expect(state().swapConfig).toMatchObject({ swapUSDTConfig: { maxQuantity: 2 }, swapCoinList: [{}, {}] });
  });

  it('tell the banners of the last run until the file has come, and when the user closed them', async () => {
    await AsyncStorage.setItem('key_app_new_ad_type_list_us', '[{"id":1}]');
    new TestServer(() => ({ body: {} }));
    AppAdStore.availableActions.closeAd();
    const { closeAdTimestamp } = state().appAd;
    await settled();
    // A new store over the same storage plays a restart. The closing time has to come back from
    // storage, and so does the banner list, since the file brings none. The old list is then
    // removed from storage but stays in the state for this run.
    AppState.store = getStore();
    AppAdStore.init();
    await settled();
    expect(state().appAd).toEqual({ adList: [{ id: 1 }], closeAdTimestamp });
    expect(await AsyncStorage.getItem('key_app_new_ad_type_list_us')).toBeNull();
  });

  it('bring the cards for new users, without what cannot be read', async () => {
    // The params are no object, so they alone are dropped and the action stays usable. The card
    // that is just a number is dropped whole.
    const right = { title: 'Go', action: { type: 'router', page_name: 'SignUp', params: 'none' } };
    new TestServer(() => ({ body: { home_banner_sign: { default: { desc: 'Welcome', right } }, home_banner_kyc: 5 } }));
    initZorvikAppAdData();
    await settled();
    expect(state().zorvikAppAdData).toEqual({
      home_banner_sign: {
        default: { desc: 'Welcome', right: { title: 'Go', action: { type: 'router', page_name: 'SignUp' } } },
      },
    });
  });

  it('hold the place of the client', async () => {
    new TestServer(() => ({ body: { code: 0, data: { country_code: 'US' } } }));
    initIPLocaleData();
    await settled();
    expect(state().ipLocale).toEqual({ data: { country_code: 'US' } });
  });
});

it('what HOME was told changes member by member', () => {
  // The second update does not mention unread, and the count of 2 has to remain.
  dispatch(TYPE_UPDATE_HOME_NOTIFICATION, { unread: 2 });
  dispatch(TYPE_UPDATE_HOME_NOTIFICATION, { isInitial: true });
  expect(state().homePageData).toEqual({ isInitial: true, unread: 2 });
});

describe('texts', () => {
  it('take remote ones over the built-in ones, but only for the language that is still chosen', async () => {
    new TestServer(() => ({
      body: { upAt: 1, messages: { coming_soon: 'Soon, {app_name}!', 'errorCode:-7': 'Seven {n}' } },
    }));
    // The language is still English here, so the texts that arrive for Korean are ignored and the
    // built-in one stays.
    updateLocaleMessagesFromRemote('ko');
    await settled();
    expect($st('coming_soon')).toBe('Coming soon');
    LocaleDataStore.availableActions.updateAppLanguage('en');
    await settled();
    // The app's own name wins over an app_name that the caller passes.
    expect($st('coming_soon', { app_name: 'other' })).toBe('Soon, Zorvik US!');
    const { localeData } = state();
    updateLocaleMessagesFromRemote('en');
    await settled();
    // The same answer a second time must leave the very same object in the state, so that
    // components selecting it are not drawn again.
    expect(state().localeData).toBe(localeData);
    // Code -7 has a remote text, which wins over the server's. Code -8 has none, so the server's
    // text is used; tellRefusal adds the code and swaps a technical message for a general
    // sentence.
    expect(translateServerError(-7, 'server text', { n: 1 })).toBe('Seven 1');
    expect(translateServerError(-8, 'server text', undefined)).toBe('server text');
    expect(tellRefusal(-8, 'This pair is closed')).toBe('This pair is closed. Code for support: -8');
    expect(tellRefusal(-8, 'qv_order: KeyError')).toMatch(/^That didn't work\..* support this code: -8$/);
    expect($st(keyFrom('no_such_key'))).toBe('no_such_key');
  });
});

describe('the language', () => {
  afterEach(async () => {
    changeLanguage('en');
    await settled();
  });

  it('is the last that was chosen, and outlives a restart', async () => {
    new TestServer(() => ({ status: 404 }));
    // Both changes are under way at once. The later one has to win, whichever finishes loading
    // first.
    changeLanguage('ko');
    changeLanguage('ja');
    await settled();
    expect([state().localeData.locale, $st('tabBar_market')]).toEqual(['ja', 'マーケット']);
    expect(await AsyncStorage.getItem('key_setting_language')).toBe('ja');

    changeLanguage('en');
    await settled();
    expect($st('tabBar_market')).toBe('Markets');
    // Written straight to storage, past changeLanguage, so that initLanguage finds it as it would
    // after a restart.
    await AsyncStorage.setItem('key_setting_language', 'zh-CN');
    initLanguage();
    await settled();
    expect($st('tabBar_market')).toBe('行情');
    // Depending on the time zone, time 0 falls in 1969 or 1970, and the pattern accepts both.
    expect(dateFormatterOf(state().localeData.locale).year_day(0)).toMatch(/^19\d\d-/);
  });
});
