/**
 * Where the focus goes the browser scrolls, also in boxes that people can't scroll: of two pages side by side, part of
 * each would stay in sight.
 */
export function keepPagesStill(): void {
  const stay = ({ target }: Event) => {
    if (!(target instanceof HTMLDivElement) || target.scrollLeft === 0) return;
    if (getComputedStyle(target).overflowX === 'hidden') target.scrollLeft = 0;
  };
  document.addEventListener('scroll', stay, { capture: true, passive: true });
}
