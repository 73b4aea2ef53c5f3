/**
 * Hands the app's background, its light or dark scheme and its language to the page's own
 * elements.
 */
export function paintSystem(background: string, dark: boolean): void {
  const { style } = document.documentElement;
  style.colorScheme = dark ? 'dark' : 'light';
  style.backgroundColor = background;
  document.body.style.backgroundColor = background;
}

export const setSystemLanguage = (locale: string): void => {
  document.documentElement.lang = locale;
};
