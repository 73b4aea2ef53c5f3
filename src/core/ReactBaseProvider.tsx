import type { ReactNode } from 'react';
import { type DateFormatter, DateFormatterContext } from './i18n/DateFormatter';
import type { LocaleData } from './i18n/localeSlice';
import { LocaleContext } from './i18n/useTranslators';
import type { Theme } from './theme/createThemeData';
import { ThemeContext } from './theme/useTheme';

interface Props {
  locale: LocaleData;
  theme: Theme;
  dateFormatter: DateFormatter;
  children: ReactNode;
}

/** Gives language, theme and date formats to everything below. Each root of the app draws it once. */
export function ReactBaseProvider({ locale, theme, dateFormatter, children }: Props) {
  return (
    <LocaleContext value={locale}>
      <ThemeContext value={theme}>
        <DateFormatterContext value={dateFormatter}>{children}</DateFormatterContext>
      </ThemeContext>
    </LocaleContext>
  );
}
