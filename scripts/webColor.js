import normalize from '@react-native/normalize-colors';

/**
 * Stands in for a package of 23 KB on web pages. Navigators ask a colour for two things here: its transparency, and the
 * same colour with another transparency.
 */
export default function Color(color) {
  const rgba = normalize(color) ?? 0;
  const byte = (place) => (rgba >>> (8 * place)) & 255;
  return {
    alpha: (next) =>
      next === undefined ? byte(0) / 255 : { toString: () => `rgba(${byte(3)}, ${byte(2)}, ${byte(1)}, ${next})` },
  };
}
