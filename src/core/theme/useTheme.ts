import { createContext, useContext } from 'react';
import { createThemeData, type Theme } from './createThemeData';
import { ThemeName } from './ZorvikTheme';

export const ThemeContext = createContext<Theme>(createThemeData(ThemeName.light, false));

export const useTheme = (): Theme => useContext(ThemeContext);

const sheets = new WeakMap<Theme, WeakMap<WeakKey, unknown>>();

/**
 * Styles that a factory makes of the current theme. They are made once for each theme, however many components use
 * them. Define the factory outside the component: one inside would make new styles at each draw.
 */
export function useStyle<S>(factory: (theme: Theme) => S): S {
  return styleOf(factory, useTheme());
}

export function styleOf<S>(factory: (theme: Theme) => S, theme: Theme): S {
  let ofTheme = sheets.get(theme);
  if (!ofTheme) {
    ofTheme = new WeakMap();
    sheets.set(theme, ofTheme);
  }
  if (!ofTheme.has(factory)) ofTheme.set(factory, factory(theme));
  return ofTheme.get(factory) as S;
}
