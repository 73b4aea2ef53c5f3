/**
 * Style for elements that show the keyboard's focus in their own way. Browsers only leave out their own ring for a
 * solid outline without a width.
 */
export const noOutline = { outlineStyle: 'solid', outlineWidth: 0 } as const;
