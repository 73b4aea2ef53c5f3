/** Shown instead of amounts, when the user hides them from others who see the screen. */
export const HIDDEN_AMOUNT = '***';
