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
