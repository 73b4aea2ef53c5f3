/** Least height of a keyboard: a smaller change is a browser's bar that comes or goes. */
const LEAST_HEIGHT = 120;

/**
 * Calls back with the height of the keyboard's upper edge, measured from the top of the page; with null once the
 * keyboard has gone.
 */
export function watchKeyboard(onMove: (top: number | null) => void): () => void {
  const seen = window.visualViewport;
  if (!seen) return () => {};
  const report = () => {
    const top = seen.offsetTop + seen.height;
    onMove(seen.scale === 1 && window.innerHeight - top > LEAST_HEIGHT ? top : null);
  };
  report();
  seen.addEventListener('resize', report);
  seen.addEventListener('scroll', report);
  return () => {
    seen.removeEventListener('resize', report);
    seen.removeEventListener('scroll', report);
  };
}
