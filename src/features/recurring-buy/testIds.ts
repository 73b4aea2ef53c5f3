export const recurringIds = {
  /** A field of the form, by its name. */
  field: (name: string) => `recurring-form-${name}`,
  start: 'recurring-start',
  startNow: 'recurring-start-now',
  startLater: 'recurring-start-later',
  /** An hour on the wheel that sets a time, by its text: "09". */
  hour: (hour: string) => `recurring-hour-${hour}`,
  minute: (minute: string) => `recurring-minute-${minute}`,
  /** Times of the coming buys. */
  plan: 'recurring-plan',
  limit: 'recurring-limit',
  staking: 'recurring-staking',
  policy: 'recurring-policy',
  /** Help when the balance is too low for a buy. */
  help: 'recurring-help',
  /** Number of buys, on a card. */
  count: 'recurring-count',
  nextBuy: 'recurring-next-buy',
  /** Hint that the bot is paused; a press resumes it. */
  paused: 'recurring-paused',
  /** Hint that the price is above the bot's limit. */
  aboveLimit: 'recurring-above-limit',
  shortBalance: 'recurring-short-balance',
  /** Hint that the balance pays the next buy, but not many more. */
  lowBalance: 'recurring-low-balance',
};
