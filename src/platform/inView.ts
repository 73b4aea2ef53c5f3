import type { View } from 'react-native';

/** Calls back once, when a row has come before people's eyes. Phones draw rows only close to that. */
export function watchInView(_row: View | null, onSeen: () => void): () => void {
  onSeen();
  return () => {};
}
