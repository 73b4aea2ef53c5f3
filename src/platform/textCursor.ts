import type { TextInputInstance } from 'react-native';

/** Does nothing on phones: they keep the cursor in a text that is corrected. */
export const keepCursor = (_field: unknown, _correct: (text: string) => string): void => {};

export const focusField = (field: TextInputInstance): void => field.focus();

/** Does nothing on phones: they select a field's text by themselves, as its `selectTextOnFocus` says. */
export const selectFocused = (_field: unknown): void => {};
