import { AccessibilityInfo, type ViewInstance } from 'react-native';

/** What had the keyboard's focus. A phone's screen reader finds its way back by itself. */
export type Focused = object | null;

export const focusedNow = (): Focused => null;

/** Puts the screen reader into a layer that has just opened. */
export function focusInside(layer: ViewInstance | null): void {
  if (layer) AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
}

/** Gives the focus back to the first of these that can take it. */
export function focusAgain(_candidates: readonly Focused[]): void {}

/** Remembers where the keyboard is, and answers how it comes back there. */
export const keepPlace = (): (() => void) => () => {};

/** Phones scroll what is being edited into view by themselves. */
export function showFocused(): void {}
