import type { ViewInstance } from 'react-native';

/** Calls back once, when a row has come before people's eyes. Phones draw rows only close to that. */
export function watchInView(_row: ViewInstance | null, onSeen: () => void): () => void {
  onSeen();
  return () => {};
}

/** Whether each row has to be watched for itself: phones tell their lists what is on screen. */
export const WATCHES_ROWS: boolean = false;

/** Tells whenever a row comes before people's eyes, or leaves. */
export function followInView(_row: ViewInstance | null, _tell: (isSeen: boolean) => void): () => void {
  return () => {};
}
