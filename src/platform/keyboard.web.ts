import { readPoint } from './deviceLocale';

/** The shorter side of the smallest tablets, in points. */
const TABLET_WIDTH = 600;

/**
 * Whether people's keys surely have this sign. Those of a computer, which has a mouse, have them all, and so have an iPad's,
 * whether it has a keyboard or shows one. An iPhone's number keys have but one, that of its region, which no page is told.
 */
export const hasPointKey = (point: string): boolean =>
  matchMedia('(pointer: fine)').matches ||
  (/Android/.test(navigator.userAgent) ? readPoint() === point : Math.min(screen.width, screen.height) >= TABLET_WIDTH);

/** Less than this is a browser's bar that comes and goes. */
const LEAST_HEIGHT = 120;

/** Tells where the keyboard's upper edge stands, from the top of the page; null once it has gone. */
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
