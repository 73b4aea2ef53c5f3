const regionOf = (language: string): string => {
  try {
    return new Intl.Locale(language).region ?? '';
  } catch {
    // Some browsers have names such as "en-US@posix".
    return '';
  }
};

/** Reads the browser's language by itself: `expo-localization` also tries out how numbers look, which delays the start. */
export function readLocale() {
  const { language } = navigator;
  return { language, region: regionOf(language) };
}
