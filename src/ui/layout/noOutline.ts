/** For what has the keyboard's focus and shows it otherwise: browsers draw their own ring at any width but a solid one. */
export const noOutline = { outlineStyle: 'solid', outlineWidth: 0 } as const;
