import { setBackgroundColorAsync } from 'expo-system-ui';
import { StatusBar } from 'react-native';

/** Colours what lies around the app: the clock and signs above it, and what shows while the phone turns. */
export function paintSystem(background: string, dark: boolean): void {
  StatusBar.setBarStyle(dark ? 'light-content' : 'dark-content');
  setBackgroundColorAsync(background).catch(() => {});
}

export const setSystemLanguage = (_locale: string): void => {};
