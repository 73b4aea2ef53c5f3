export const bankPaymentIds = {
  amount: 'bankPayment.amount',
  /** A digit, "." or "del". */
  key: (key: string) => `bankPayment.key.${key}`,
  error: 'bankPayment.error',
  deposit: 'bankPayment.deposit',
  history: 'bankPayment.history',
  /** In place of a form whose way has closed. */
  closed: 'bankPayment.closed',
};
