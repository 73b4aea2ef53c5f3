/** Whether this is an iPhone or an iPad. An iPad calls itself a Mac, but has a touch screen. */
const isAppleTouch = (): boolean => /^(iP|Mac)/.test(navigator.platform) && navigator.maxTouchPoints > 1;

/**
 * Keeps the browser from moving pages as the focus moves. A browser scrolls to wherever the focus goes, also in boxes
 * that the user can't scroll: of two pages side by side, part of each would stay in sight. iPhones and iPads enlarge the
 * page for a field with small letters, and leave it enlarged.
 */
export function keepPagesStill(): void {
  // Fingers can still enlarge the page there. On Android, the same words would forbid that.
  if (isAppleTouch()) {
    const tag = document.querySelector<HTMLMetaElement>('meta[name="viewport"]');
    if (tag) tag.content += ', maximum-scale=1';
  }
  const stay = ({ target }: Event) => {
    if (!(target instanceof HTMLDivElement) || target.scrollLeft === 0) return;
    if (getComputedStyle(target).overflowX === 'hidden') target.scrollLeft = 0;
  };
  document.addEventListener('scroll', stay, { capture: true, passive: true });
}
