/** Coins that a recurring buy can pay with. */
export const RECURRING_QUOTES = ['USD', 'USDT'] as const;
export type RecurringQuote = (typeof RECURRING_QUOTES)[number];

export const recurringQuote = (quote: string): RecurringQuote | undefined =>
  RECURRING_QUOTES.find((each) => each === quote);
