/** Of the sheets that change a running bot. */
export const operationIds = {
  amount: 'recurring-change-amount',
  limit: 'recurring-change-limit',
  /** For how many buys the balance lasts. */
  times: 'recurring-change-times',
  average: 'recurring-change-average',
};
