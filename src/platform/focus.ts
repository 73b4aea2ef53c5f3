import { AccessibilityInfo, TextInput, type ViewInstance } from 'react-native';

/**
 * Element that had the keyboard's focus. Phones don't use it: their screen readers find their way back by themselves.
 */
export type Focused = object | null;

export const focusedNow = (): Focused => null;

/** Whether the keyboard has led the focus to a row of a long list. Phones show no such focus. */
export const isRowFocused = (): boolean => false;

/** Puts the screen reader into a layer that has just opened. */
export function focusInside(layer: ViewInstance | null): void {
  if (layer) AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
}

/** Time (ms) for a page to slide in, and for a screen reader to find a place of its own. */
const ARRIVING = 600;

/**
 * Puts the screen reader on a view that announces something new, such as the title of a page, unless the user is typing
 * by then.
 */
export function focusFirst(view: ViewInstance | null, _before: Focused): () => void {
  const timer = setTimeout(() => {
    if (!TextInput.State.currentlyFocusedInput()) focusInside(view);
  }, ARRIVING);
  return () => clearTimeout(timer);
}

/** Moves the focus to one of the main pages in a browser, unless the focus is there already. Does nothing on phones. */
export function focusMainPage(_page: ViewInstance | null): (() => void) | undefined {
  return undefined;
}

/** Gives the focus back to the first candidate that can take it. Does nothing on phones. */
export function focusAgain(_candidates: readonly Focused[]): void {}

/**
 * Moves the focus to the element that the user pressed last on a page, when they come back to that page. Does nothing
 * on phones.
 */
export function focusPlace(_page: ViewInstance | null, _place: Focused): void {}

/** Calls `tell` when the user has left a field: phones report the blur of a field only then. */
export const whenLeft = (_blur: { target: unknown }, tell: () => void): void => tell();

/** Does nothing on phones: they scroll what is being edited into view by themselves. */
export function showFocused(): void {}
