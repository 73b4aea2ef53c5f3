import { getLocales } from 'expo-localization';

export function readLocale() {
  const [first] = getLocales();
  return { language: first.languageTag, region: first.regionCode ?? '' };
}

/** What the phone writes between whole numbers and decimals, whatever the language of the app. */
export const readPoint = (): string => getLocales()[0].decimalSeparator ?? '.';
