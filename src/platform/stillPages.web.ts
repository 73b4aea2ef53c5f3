/**
 * Undoes the browser's scrolling in boxes that the user can't scroll. A browser scrolls to wherever the focus goes: of
 * two pages side by side, part of each would stay in sight.
 */
export function keepPagesStill(): void {
  const stay = ({ target }: Event) => {
    if (!(target instanceof HTMLDivElement) || target.scrollLeft === 0) return;
    if (getComputedStyle(target).overflowX === 'hidden') target.scrollLeft = 0;
  };
  document.addEventListener('scroll', stay, { capture: true, passive: true });
}
