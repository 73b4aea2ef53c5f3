import { refreshKycData } from '../account/kycData';
import { AppConstants } from '../constants/AppConstants';
import { ExchangeRateStore } from '../exchangeRate/exchangeRateSlice';
import { reportBy } from '../reports/reportBy';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AppLangConfig } from './AppLangConfig';
import { LocaleDataStore } from './localeSlice';

function speak(locale: string): void {
  // Hosts and the usual currency follow it: it comes first.
  AppConstants.locale = locale;
  LocaleDataStore.availableActions.updateAppLanguage(locale);
}

/** The language that people chose before; English needs nothing. */
export function initLanguage(): void {
  LocalStorageManager.get(LocalStorageKey.KEY_SETTING_LANGUAGE).subscribe((stored) => {
    const known = AppLangConfig.getSupportLanguageItems().find(({ key }) => key === stored);
    if (known && known.key !== AppConstants.locale) speak(known.key);
  });
}

export function changeLanguage(locale: string): void {
  const before = AppConstants.locale;
  reportBy((utils) => utils.reportLanguageChange(before, locale));
  speak(locale);
  ExchangeRateStore.onAppLocalChanged();
  // Its texts come from the service.
  refreshKycData();
}
