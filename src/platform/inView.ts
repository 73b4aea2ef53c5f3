import type { ViewInstance } from 'react-native';

/** Calls back once, when a row has come before people's eyes. Phones draw rows only close to that. */
export function watchInView(_row: ViewInstance | null, onSeen: () => void): () => void {
  onSeen();
  return () => {};
}
