import { AccessibilityInfo, TextInput, type ViewInstance } from 'react-native';

/** What had the keyboard's focus. A phone's screen reader finds its way back by itself. */
export type Focused = object | null;

export const focusedNow = (): Focused => null;

/** Puts the screen reader into a layer that has just opened. */
export function focusInside(layer: ViewInstance | null): void {
  if (layer) AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
}

/** Time for a page to slide in, and for readers to find a place of their own. */
const ARRIVING = 600;

/** Puts the screen reader on what tells of a new page, unless somebody writes by then. */
export function focusFirst(view: ViewInstance | null, _before: Focused): () => void {
  const timer = setTimeout(() => {
    if (!TextInput.State.currentlyFocusedInput()) focusInside(view);
  }, ARRIVING);
  return () => clearTimeout(timer);
}

/** Moves the focus to one of the main pages, unless it is there already. */
export function focusMainPage(_page: ViewInstance | null): (() => void) | undefined {
  return undefined;
}

/** Hands the focus on from a button that goes. */
export function leaveFocus(_button: ViewInstance | null): void {}

/** Gives the focus back to the first of these that can take it. */
export function focusAgain(_candidates: readonly Focused[]): void {}

/** Moves the focus to the place on a page that somebody has come back to. */
export function focusPlace(_page: ViewInstance | null, _place: Focused): void {}

/** For the blur of a field: phones tell it only of those that people have left. */
export const whenLeft = (_blur: { target: unknown }, tell: () => void): void => tell();

/** Phones scroll what is being edited into view by themselves. */
export function showFocused(): void {}
