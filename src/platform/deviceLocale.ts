/*
 * Takes language and region from the first locale that the system lists.
 */
import { getLocales } from 'expo-localization';

export function readLocale() {
  const [first] = getLocales();
  return { language: first.languageTag, region: first.regionCode ?? '' };
}
