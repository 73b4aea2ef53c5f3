/**
 * Says of a button that it can't be pressed now, though it keeps the focus: to disable it would take that away. Where it is
 * disabled for another reason by then, that is left alone.
 */
export function markWaiting(button: unknown, isWaiting: boolean): void {
  if (!(button instanceof HTMLElement)) return;
  if (isWaiting) button.setAttribute('aria-disabled', 'true');
  else if (!button.hasAttribute('disabled')) button.removeAttribute('aria-disabled');
}
