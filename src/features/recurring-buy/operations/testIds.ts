/** Test ids of the sheets that change a running bot. */
export const operationIds = {
  amount: 'recurring-change-amount',
  limit: 'recurring-change-limit',
  /** Number of buys that the balance lasts for. */
  times: 'recurring-change-times',
  /** Warning that other bots leave this one nothing of the balance. */
  warning: 'recurring-change-warning',
  average: 'recurring-change-average',
};
