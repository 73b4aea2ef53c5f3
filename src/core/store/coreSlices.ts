import { accountInfoSlice } from '../account/accountInfoSlice';
import { AppAdStore } from '../config/appBanners';
import { appConfigSlice, globalConfigSlice, ipLimitsSlice, tradeConfigSlice } from '../config/configFiles';
import { homeGuideSlice } from '../config/homeGuide';
import { ipLocaleSlice } from '../config/ipLocale';
import { swapConfigSlice } from '../config/swapConfig';
import { exchangeRateSlice } from '../exchangeRate/exchangeRateSlice';
import { tradeFollowSlice } from '../follow/tradeFollowSlice';
import { LocaleDataStore } from '../i18n/localeSlice';
import { exchangeSymbolInfoSlice, futureSymbolInfoSlice } from '../market/selectedPairs';
import {
  botBtnSettingSlice,
  defaultAreaSettingSlice,
  feedNoticeLangSlice,
  indicatorSettingSlice,
  klineIntervalSlice,
  tickerPriceTypeSlice,
} from '../settings/displaySettings';
import { themeSlice } from '../theme/themeSlice';
import type { RootState, Slice } from './AppState';

/** Slices of the store that every screen can read. */
export const coreSlices = {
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
  zorvikAppAdData: homeGuideSlice,
  appAd: AppAdStore.slice,
} satisfies { [K in keyof RootState]?: Slice<RootState[K]> };
