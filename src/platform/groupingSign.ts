import { getLocales } from 'expo-localization';

/** What people's region writes between thousands, whatever the language of the app. */
export const readGroupingSign = (): string => getLocales()[0].digitGroupingSeparator ?? '';
