import type { ViewInstance } from 'react-native';

/** The browser keeps all rows of a list. */
export function watchInView(row: ViewInstance | null, onSeen: () => void): () => void {
  if (!(row instanceof HTMLElement)) return () => {};
  const watching = new IntersectionObserver((entries) => {
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
    watching.disconnect();
    onSeen();
  });
  watching.observe(row);
  return () => watching.disconnect();
}
