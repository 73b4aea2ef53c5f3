import { View } from 'react-native';

/**
 * Heading for screen readers on a page without a visible one. It is neither transparent nor without a size: they
 * wouldn't read it then.
 */
export const UnseenTitle = ({ text }: { text: string }) => (
  <View accessible role="heading" aria-label={text} style={{ position: 'absolute', width: 1, height: 1 }} />
);
