import { applyMiddleware, combineReducers, legacy_createStore, type Reducer } from 'redux';
import { combineEpics, createEpicMiddleware } from 'redux-observable';
import { accountInfoSlice } from '@/core/account/accountInfoSlice';
import { kycDataMiddleware, kycDataSlice } from '@/core/account/kycDataSlice';
import { appConfigSlice, globalConfigSlice, ipLimitsSlice, tradeConfigSlice } from '@/core/config/configFiles';
import { ipLocaleSlice } from '@/core/config/ipLocale';
import { swapConfigSlice } from '@/core/config/swapConfig';
import { exchangeRateSlice } from '@/core/exchangeRate/exchangeRateSlice';
import { tradeFollowSlice } from '@/core/follow/tradeFollowSlice';
import { LocaleDataStore } from '@/core/i18n/localeSlice';
import { exchangeSymbolInfoSlice, futureSymbolInfoSlice } from '@/core/market/selectedPairs';
import {
  botBtnSettingSlice,
  defaultAreaSettingSlice,
  feedNoticeLangSlice,
  indicatorSettingSlice,
  klineIntervalSlice,
  tickerPriceTypeSlice,
} from '@/core/settings/displaySettings';
import { type AppAction, type AppStore, type RootState, type Slice, sliceEffects } from '@/core/store/AppState';
import { themeSlice } from '@/core/theme/themeSlice';

const slices: { [K in keyof RootState]: Slice<RootState[K]> } = {
  localeData: LocaleDataStore.slice,
  exchangeRate: exchangeRateSlice,
  accountInfo: accountInfoSlice,
  globalConfig: globalConfigSlice,
  appConfig: appConfigSlice,
  theme: themeSlice,
  klineInterval: klineIntervalSlice,
  defaultAreaSetting: defaultAreaSettingSlice,
  indicatorSetting: indicatorSettingSlice,
  botButtonType: botBtnSettingSlice,
  exchangeSymbolInfo: exchangeSymbolInfoSlice,
  futureSymbolInfo: futureSymbolInfoSlice,
  tickerPriceType: tickerPriceTypeSlice,
  tradeFollow: tradeFollowSlice,
  swapConfig: swapConfigSlice,
  feedNoticeLang: feedNoticeLangSlice,
  tradeConfig: tradeConfigSlice,
  ipLimits: ipLimitsSlice,
  ipLocale: ipLocaleSlice,
  kycData: kycDataSlice,
};

const epics = combineEpics(LocaleDataStore.epic);

/** Makes the store and starts its epics: called once in a run. */
export function getStore(): AppStore {
  const reducers = Object.fromEntries(Object.entries(slices).map(([key, slice]) => [key, slice.reducer]));
  const epicMiddleware = createEpicMiddleware<AppAction, AppAction, RootState>();
  const store = legacy_createStore(
    combineReducers(reducers) as unknown as Reducer<RootState, AppAction>,
    applyMiddleware(epicMiddleware, kycDataMiddleware, sliceEffects(slices)),
  );
  epicMiddleware.run(epics);
  return store;
}
