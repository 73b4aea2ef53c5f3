let wish: MediaQueryList | undefined;

/** Whether the user has asked the system for less movement. */
export function isMotionReduced(): boolean {
  wish ??= matchMedia('(prefers-reduced-motion: reduce)');
  return wish.matches;
}
