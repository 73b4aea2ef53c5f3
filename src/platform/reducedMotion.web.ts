let wish: MediaQueryList | undefined;

/** Whether people have asked their system for less movement. */
export function isMotionReduced(): boolean {
  wish ??= matchMedia('(prefers-reduced-motion: reduce)');
  return wish.matches;
}
