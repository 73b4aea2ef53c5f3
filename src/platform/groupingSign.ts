import { getLocales } from 'expo-localization';

/** Sign between thousands in the device's region, whatever the language of the app. */
export const readGroupingSign = (): string => getLocales()[0].digitGroupingSeparator ?? '';
