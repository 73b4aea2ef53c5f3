import { setBackgroundColorAsync } from 'expo-system-ui';

/** Colours what lies behind the app: seen while the phone turns and while the keyboard moves. */
export function paintSystem(background: string, _dark: boolean): void {
  setBackgroundColorAsync(background).catch(() => {});
}

export const setSystemLanguage = (_locale: string): void => {};
