export const recurringIds = {
  /** A field of the form, by its name. */
  field: (name: string) => `recurring-form-${name}`,
  start: 'recurring-start',
  startNow: 'recurring-start-now',
  startLater: 'recurring-start-later',
  /** Of the wheels that set a time, by what they show: "09". */
  hour: (hour: string) => `recurring-hour-${hour}`,
  minute: (minute: string) => `recurring-minute-${minute}`,
  /** When the buys will come. */
  plan: 'recurring-plan',
  limit: 'recurring-limit',
  staking: 'recurring-staking',
  policy: 'recurring-policy',
  /** Offers a way out when the balance is too low for a buy. */
  help: 'recurring-help',
  /** Of a card. */
  count: 'recurring-count',
  nextBuy: 'recurring-next-buy',
  /** Says that the bot rests; a press lets it go on. */
  paused: 'recurring-paused',
  /** Says that the price is too high for its limit. */
  aboveLimit: 'recurring-above-limit',
  shortBalance: 'recurring-short-balance',
  /** It pays the next buy, and not many more. */
  lowBalance: 'recurring-low-balance',
};
