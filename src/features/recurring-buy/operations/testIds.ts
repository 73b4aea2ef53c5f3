/** Of the sheets that change a running bot. */
export const operationIds = {
  amount: 'recurring-change-amount',
  limit: 'recurring-change-limit',
  /** For how many buys the balance lasts. */
  times: 'recurring-change-times',
  /** The warning that other bots leave this one nothing of the balance. */
  warning: 'recurring-change-warning',
  average: 'recurring-change-average',
};
