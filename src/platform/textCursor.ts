import type { TextInputInstance } from 'react-native';

/** Phones keep the cursor of a text that is corrected by themselves. */
export const keepCursor = (_field: unknown, _correct: (text: string) => string): void => {};

export const focusField = (field: TextInputInstance): void => field.focus();

/** Phones select the text of a field by themselves, as its `selectTextOnFocus` says. */
export const selectFocused = (_field: unknown): void => {};
