import type { ViewInstance } from 'react-native';

export type Focused = object | null;

/** Nothing has it while the page itself does. */
export const focusedNow = (): Focused => (document.activeElement === document.body ? null : document.activeElement);

/** Moves the keyboard's focus to a layer's dialog, unless one of its inputs has taken it already. */
export function focusInside(layer: ViewInstance | null): void {
  if (!(layer instanceof HTMLElement) || layer.contains(document.activeElement)) return;
  layer.querySelector<HTMLElement>('[role$="dialog"]')?.focus({ preventScroll: true });
}

/** Gives the focus back to the first of these that can take it, unless something else has it by now. */
export function focusAgain(candidates: readonly Focused[]): void {
  const holder = document.activeElement;
  if (holder && holder !== document.body && !holder.closest('[inert]')) return;
  for (const element of candidates) {
    if (!(element instanceof HTMLElement) || !element.isConnected || element.closest('[inert]')) continue;
    element.focus({ preventScroll: true });
    return;
  }
}

/**
 * Remembers where the keyboard is, and answers how it comes back there. A tap leaves the focus, too: that isn't meant. Nor
 * are fields: a phone would open its keyboard for them.
 */
export function keepPlace(): () => void {
  const place = document.querySelector<HTMLElement>(':focus-visible:not(input, textarea)');
  return () => place?.focus({ preventScroll: true });
}

/** Scrolls what is being edited into view: the browser has done so before the page made room for the keyboard. */
export const showFocused = (): void => document.activeElement?.scrollIntoView({ block: 'nearest' });
