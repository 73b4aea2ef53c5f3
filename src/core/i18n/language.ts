import { refreshKycData } from '../account/kycData';
import { AppConstants } from '../constants/AppConstants';
import { ExchangeRateStore } from '../exchangeRate/exchangeRateSlice';
import { reportBy } from '../reports/reportBy';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AppLangConfig } from './AppLangConfig';
import { LocaleDataStore } from './localeSlice';

function speak(locale: string): void {
  // Set first: the hosts and the usual currency depend on it.
  AppConstants.locale = locale;
  LocaleDataStore.availableActions.updateAppLanguage(locale);
}

/** Sets the language that the user chose in an earlier run. English needs no change. */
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
  // The service writes some texts of the identity verification in the app's language.
  refreshKycData();
}
