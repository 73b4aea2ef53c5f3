import type { ViewInstance } from 'react-native';

/** Calls back once a row has come into sight. Phones draw a row only shortly before that, so it is called at once. */
export function watchInView(_row: ViewInstance | null, onSeen: () => void): () => void {
  onSeen();
  return () => {};
}

/** Whether a list has to watch each row by itself: on phones the system tells lists which rows are in sight. */
export const WATCHES_ROWS: boolean = false;

/** Does nothing on phones, where lists know which rows are in sight. */
export function followInView(_row: ViewInstance | null, _tell: (isSeen: boolean) => void): () => void {
  return () => {};
}
