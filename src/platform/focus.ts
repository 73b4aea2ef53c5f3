import { AccessibilityInfo, type View } from 'react-native';

/** What had the keyboard's focus. A phone's screen reader finds its way back by itself. */
export type Focused = object | null;

export const focusedNow = (): Focused => null;

/** Puts the screen reader into a layer that has just opened. */
export function focusInside(layer: View | null): void {
  if (layer) AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
}

/** Gives the focus back to the first of these that can take it. */
export function focusAgain(_candidates: readonly Focused[]): void {}

/** Remembers where the keyboard is, and answers how it comes back there. */
export const keepPlace = (): (() => void) => () => {};

let hasReader = false;
const take = (isOn: boolean) => {
  hasReader = isOn;
};
void AccessibilityInfo.isScreenReaderEnabled().then(take);
AccessibilityInfo.addEventListener('screenReaderChanged', take);

/** Whether it may be read out just now: it shouldn't move by itself then. Phones only tell that a screen reader is on. */
export const isBeingRead = (_view: View | null): boolean => hasReader;

/** Phones scroll what is being edited into view by themselves. */
export function showFocused(): void {}
