import { AccountManager } from '@/core/account/AccountManager';
import { AppAdStore } from '@/core/config/appBanners';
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

/** Brings every slice to its starting state. The order counts: the look first, the account before what hangs on it. */
export function initSlices(store: AppStore): void {
  AppState.store = store;
  initThemeData();
  initGlobalConfigReducer();
  initAppConfigReducer();
  AccountManager.shared.initAccountInfo();
  initDefaultAreaSetting();
  initIndicatorSetting();
  initBotCreateBtnSetting();
  void ExchangeRateStore.init();
  initExchangeSymbolInfo();
  initFutureSymbolInfo();
  initTickerPriceType();
  initKlineInterval();
  initTradePublisherList();
  initSwapConfig();
  initFeedNoticeLang();
  initTradeConfigReducer();
  initIpLimits();
  initIPLocaleData();
  AppAdStore.init();
  initZorvikAppAdData();
  updateLocaleMessagesFromRemote(store.getState().localeData.locale);
}
