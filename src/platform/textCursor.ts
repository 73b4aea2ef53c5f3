import type { TextInputInstance } from 'react-native';

/** Where the cursor of a field stands; a phone tells it too late to be of use within an edit. */
export const readCursor = (_field: TextInputInstance): number | undefined => undefined;

export const placeCursor = (field: TextInputInstance, position: number): void => field.setSelection(position, position);

export const focusField = (field: TextInputInstance): void => field.focus();

/** Phones select the text of a field by themselves, as its `selectTextOnFocus` says. */
export const selectFocused = (_field: unknown): void => {};
