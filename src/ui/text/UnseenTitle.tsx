import { View } from 'react-native';

/** For screen readers: the heading of a page that shows none. What is transparent or without a size isn't read. */
export const UnseenTitle = ({ text }: { text: string }) => (
  <View accessible role="heading" aria-label={text} style={{ position: 'absolute', width: 1, height: 1 }} />
);
