import type { TextInput } from 'react-native';

const elementOf = (field: TextInput): HTMLInputElement | undefined => {
  const element: unknown = field;
  return element instanceof HTMLInputElement ? element : undefined;
};

export const readCursor = (field: TextInput): number | undefined => elementOf(field)?.selectionStart ?? undefined;

export const placeCursor = (field: TextInput, position: number): void =>
  elementOf(field)?.setSelectionRange(position, position);

/** A page that is still sliding in must not be scrolled to the field. */
export const focusField = (field: TextInput): void => elementOf(field)?.focus({ preventScroll: true });

/**
 * Selects the text of a field that has got the focus, once the press that gave it has placed its cursor. Who types
 * sooner replaces the text as well, and doesn't lose the first digit to a selection that comes late.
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
