/** Of the sheets that change a running bot. */
export const operationIds = {
  amount: 'recurring-change-amount',
  limit: 'recurring-change-limit',
  /** For how many buys the balance lasts. */
  times: 'recurring-change-times',
  /** That other bots leave it nothing. */
  warning: 'recurring-change-warning',
  average: 'recurring-change-average',
};
