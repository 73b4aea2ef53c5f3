/*
 * Completes a theme for the components: `createThemeData` gets the colours from `ZorvikTheme` and
 * derives the kit's colours, the shared styles and the error colour from them. All of it is
 * computed at once, so another name or another `reversed` needs a new call.
 */
import { AppConstants } from '../constants/AppConstants';
import { type ThemeName, type ThemeObject, TICKER_COLOR_RED, ZorvikTheme } from './ZorvikTheme';

/** The colours that dialogs and loading layers of the component kit need. */
export function convertToPaperTheme(theme: ThemeObject) {
  return {
    mode: 'exact' as const,
    roundness: 5,
    dark: theme.isDark,
    colors: {
      primary: theme.colorPrimary,
      accent: theme.colorPrimary,
      background: theme.c_FFFFFF_1,
      surface: theme.c_FFFFFF_1,
      onSurface: theme.c_FFFFFF_1,
      error: theme.warning,
      text: theme.c_292C33_1,
      notification: theme.c_292C33_1,
      disabled: theme.c_AEB2BD_1,
      placeholder: theme.c_AEB2BD_1,
      backdrop: '#00000059',
    },
  };
}

/**
 * `as const` keeps the literal types that React Native's style types ask for; a plain `string`
 * would be refused.
 */
const sharedStyles = (theme: ThemeObject) => ({
  flex1: { flex: 1 },
  text: { fontSize: 12, color: theme.colorText },
  textAccent: { fontSize: 15, color: theme.colorTextAccent },
  settingItem: {
    height: 55,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    paddingHorizontal: 20,
    backgroundColor: theme.colorBackground,
  },
  text11: { fontSize: 11, color: theme.colorText },
  text12: { fontSize: 12, color: theme.colorText },
});

export interface Theme extends ThemeObject {
  /** Colour for texts that say what is wrong. `warning` is made for borders, and too pale for small letters. */
  errorText: string;
  themeShape: ReturnType<typeof convertToPaperTheme>;
  style: ReturnType<typeof sharedStyles>;
}

export function createThemeData(name: ThemeName, reversed: boolean): Theme {
  const theme = ZorvikTheme(name, reversed, AppConstants.os);
  // Neither colour depends on `reversed`, so errors look the same when red means a rise.
  const errorText = theme.isLight ? TICKER_COLOR_RED : theme.red;
  return { ...theme, errorText, themeShape: convertToPaperTheme(theme), style: sharedStyles(theme) };
}
