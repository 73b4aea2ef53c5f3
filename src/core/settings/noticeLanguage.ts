import { useLocale } from '../i18n/useTranslators';
import { useAppSelector } from '../store/AppState';

/** The language in which people want announcements, or that of the app. */
export function useNoticeLanguage(): string {
  const locale = useLocale();
  return useAppSelector(({ feedNoticeLang }) => feedNoticeLang) || locale;
}
