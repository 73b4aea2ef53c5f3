/*
 * Prepares the app's state at start in two steps. initSlices publishes the store through AppState
 * and then restores the settings kept on the device, while askForConfiguration sets off the
 * loading of shared configuration and waits for none of it. The second step reads the language
 * from the state, so it has to run after the first.
 */
import { AccountManager } from '@/core/account/AccountManager';
import { AppAdStore } from '@/core/config/appBanners';
import { CloudStats } from '@/core/config/CloudStats';
import {
  initAppConfigReducer,
  initGlobalConfigReducer,
  initIpLimits,
  initTradeConfigReducer,
} from '@/core/config/configFiles';
import { initZorvikAppAdData } from '@/core/config/homeGuide';
import { initIPLocaleData } from '@/core/config/ipLocale';
import { initSwapConfig } from '@/core/config/swapConfig';
import { ExchangeRateStore } from '@/core/exchangeRate/exchangeRateSlice';
import { initTradePublisherList } from '@/core/follow/tradeFollowSlice';
import { initLanguage } from '@/core/i18n/language';
import { updateLocaleMessagesFromRemote } from '@/core/i18n/localeSlice';
import { initExchangeSymbolInfo, initFutureSymbolInfo } from '@/core/market/selectedPairs';
import {
  initBotCreateBtnSetting,
  initDefaultAreaSetting,
  initFeedNoticeLang,
  initIndicatorSetting,
  initKlineInterval,
  initTickerPriceType,
} from '@/core/settings/displaySettings';
import { AppState, type AppStore } from '@/core/store/AppState';
import { initThemeData } from '@/core/theme/themeSlice';
import { startServerTime } from '@/lib/common/serverTime';

/**
 * Restores what this device has stored. The order counts: first theme and language, then the account, then what depends
 * on the account.
 */
export function initSlices(store: AppStore): void {
  // None of the calls below is handed the store, so it has to be in AppState before the first of
  // them runs.
  AppState.store = store;
  initThemeData();
  initLanguage();
  AccountManager.shared.initAccountInfo();
  initDefaultAreaSetting();
  initIndicatorSetting();
  initBotCreateBtnSetting();
  initExchangeSymbolInfo();
  initFutureSymbolInfo();
  initTickerPriceType();
  initKlineInterval();
  initFeedNoticeLang();
}

/** Loads the configuration that holds for all users. The first frame does without it. */
export function askForConfiguration(): void {
  startServerTime();
  initGlobalConfigReducer();
  initAppConfigReducer();
  // The promise is dropped on purpose, so slow exchange rates don't hold up the calls below.
  void ExchangeRateStore.init();
  initTradePublisherList();
  initSwapConfig();
  initTradeConfigReducer();
  initIpLimits();
  initIPLocaleData();
  AppAdStore.init();
  initZorvikAppAdData();
  // Takes the locale as it is at this moment, which is why initLanguage must have run before.
  updateLocaleMessagesFromRemote(AppState.getState().localeData.locale);
  CloudStats.shared.init();
}
