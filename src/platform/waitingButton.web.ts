/** Says of a button whether it can be pressed, and leaves it the focus: to disable it would take that away. */
export function markWaiting(button: unknown, isWaiting: boolean): void {
  if (!(button instanceof HTMLElement)) return;
  if (isWaiting) button.setAttribute('aria-disabled', 'true');
  else button.removeAttribute('aria-disabled');
}
