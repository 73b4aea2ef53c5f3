import { useLocale } from '../i18n/useTranslators';
import { useAppSelector } from '../store/AppState';

/** Language that the user chose for announcements, or else the app's language. */
export function useNoticeLanguage(): string {
  const locale = useLocale();
  return useAppSelector(({ feedNoticeLang }) => feedNoticeLang) || locale;
}
