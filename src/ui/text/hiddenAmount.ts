/** Stands for amounts that people hide from others who see their screen. */
export const HIDDEN_AMOUNT = '***';
