import type { ViewInstance } from 'react-native';

/** Calls back once a row has come into sight. Browsers keep all rows of a list drawn, so each row is watched. */
export function watchInView(row: ViewInstance | null, onSeen: () => void): () => void {
  const stop = followInView(row, (isSeen) => {
    if (!isSeen) return;
    stop();
    onSeen();
  });
  return stop;
}

/**
 * Whether a list has to watch each row by itself: a browser doesn't tell a list when a row moves because others have
 * gone.
 */
export const WATCHES_ROWS = true;

/** Calls back whenever a row comes into sight or leaves it. */
export function followInView(row: ViewInstance | null, tell: (isSeen: boolean) => void): () => void {
  if (!(row instanceof HTMLElement)) return () => {};
  const watching = new IntersectionObserver((entries) => {
    const latest = entries.at(-1);
    if (latest) tell(latest.isIntersecting);
  });
  watching.observe(row);
  return () => watching.disconnect();
}
