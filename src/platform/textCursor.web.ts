import type { TextInput } from 'react-native';

const elementOf = (field: TextInput): HTMLInputElement | undefined => {
  const element: unknown = field;
  return element instanceof HTMLInputElement ? element : undefined;
};

/** Keeps the cursor in its place when a text is corrected as it is typed: the browser would put it at the end. */
export function keepCursor(field: TextInput, correct: (text: string) => string): void {
  const element = elementOf(field);
  if (!element) return;
  const place = correct(element.value.slice(0, element.selectionStart ?? undefined)).length;
  // The corrected text stands in the field once the edit has been handled.
  queueMicrotask(() => element.setSelectionRange(place, place));
}

/** Gives a field the focus without scrolling to it, which would move a page that is still sliding in. */
export const focusField = (field: TextInput): void => elementOf(field)?.focus({ preventScroll: true });

/**
 * Selects the text of a field that has got the focus, once the press has placed the cursor. A user who types sooner
 * replaces the text as well, and doesn't lose the first digit to a late selection.
 */
export function selectFocused(field: unknown): void {
  if (!(field instanceof HTMLInputElement)) return;
  const select = () => {
    clearTimeout(timer);
    field.removeEventListener('keydown', select);
    if (document.activeElement === field) field.select();
  };
  const timer = setTimeout(select);
  field.addEventListener('keydown', select);
}
