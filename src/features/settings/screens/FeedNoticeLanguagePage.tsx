/*
 * Offers the same list of languages as the page for the app's language, but with a setting of its
 * own behind it: useNoticeLanguage supplies the marked row, and changeFeedNoticeLang receives the
 * key of the pressed one.
 */
import { AppLangConfig } from '@/core/i18n/AppLangConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { changeFeedNoticeLang } from '@/core/settings/displaySettings';
import { useNoticeLanguage } from '@/core/settings/noticeLanguage';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';

/** Page for the language of announcements, which can differ from that of the app. */
export default function FeedNoticeLanguagePage() {
  const $st = useStr();
  return (
    <SettingsPage title={$st('setting_notice_language')}>
      <ChoiceRows<string>
        items={AppLangConfig.getSupportLanguageItems()}
        chosen={useNoticeLanguage()}
        onChoose={changeFeedNoticeLang}
      />
    </SettingsPage>
  );
}
