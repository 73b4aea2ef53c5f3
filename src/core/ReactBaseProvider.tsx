import type { ReactNode } from 'react';
import { RawIntlProvider } from 'react-intl';
import type { Messages } from '@/locales/en';
import { type DateFormatter, DateFormatterContext } from './i18n/DateFormatter';
import { intlFor } from './i18n/translate';
import { LocaleContext } from './i18n/useTranslators';
import type { Theme } from './theme/createThemeData';
import { ThemeContext } from './theme/useTheme';

interface Props {
  locale: { locale: string; messages: Messages };
  theme: Theme;
  dateFormatter: DateFormatter;
  children: ReactNode;
}

/** Language, theme and dates for everything below. Each root of the app draws it once. */
export function ReactBaseProvider({ locale, theme, dateFormatter, children }: Props) {
  return (
    <RawIntlProvider value={intlFor(locale.locale, locale.messages)}>
      <LocaleContext value={locale.locale}>
        <ThemeContext value={theme}>
          <DateFormatterContext value={dateFormatter}>{children}</DateFormatterContext>
        </ThemeContext>
      </LocaleContext>
    </RawIntlProvider>
  );
}
