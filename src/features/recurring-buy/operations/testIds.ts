/** Test ids of the sheets that change a running bot. */
export const operationIds = {
  amount: 'recurring-change-amount',
  limit: 'recurring-change-limit',
  /** Number of buys that the balance lasts for. */
  times: 'recurring-change-times',
  /** Warning that other bots leave too little of the balance for this one. */
  warning: 'recurring-change-warning',
  average: 'recurring-change-average',
};
