/** Tells screen readers whether a button can be pressed. Disabling the button would take the focus from it. */
export function markWaiting(button: unknown, isWaiting: boolean): void {
  if (!(button instanceof HTMLElement)) return;
  if (isWaiting) button.setAttribute('aria-disabled', 'true');
  else button.removeAttribute('aria-disabled');
}
