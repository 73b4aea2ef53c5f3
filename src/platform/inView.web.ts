import type { ViewInstance } from 'react-native';

/** The browser keeps all rows of a list. */
export function watchInView(row: ViewInstance | null, onSeen: () => void): () => void {
  const stop = followInView(row, (isSeen) => {
    if (!isSeen) return;
    stop();
    onSeen();
  });
  return stop;
}

/** A browser tells a list nothing when a row merely moves, because others have gone. */
export const WATCHES_ROWS = true;

/** Tells whenever a row comes before people's eyes, or leaves. */
export function followInView(row: ViewInstance | null, tell: (isSeen: boolean) => void): () => void {
  if (!(row instanceof HTMLElement)) return () => {};
  const watching = new IntersectionObserver((entries) => {
    const latest = entries.at(-1);
    if (latest) tell(latest.isIntersecting);
  });
  watching.observe(row);
  return () => watching.disconnect();
}
