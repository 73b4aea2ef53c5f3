/*
 * Offers the supported languages and marks the current locale. A press hands the key to
 * changeLanguage; the page keeps no copy of the choice, so the mark moves when the locale does.
 */
import { AppLangConfig } from '@/core/i18n/AppLangConfig';
import { changeLanguage } from '@/core/i18n/language';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';

export default function LanguageSetting() {
  const $st = useStr();
  return (
    <SettingsPage title={$st('setting_language')}>
      <ChoiceRows items={AppLangConfig.getSupportLanguageItems()} chosen={useLocale()} onChoose={changeLanguage} />
    </SettingsPage>
  );
}
