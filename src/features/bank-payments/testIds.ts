export const bankPaymentIds = {
  amount: 'bankPayment.amount',
  /** Key of the keypad: a digit, "." or "del". */
  key: (key: string) => `bankPayment.key.${key}`,
  error: 'bankPayment.error',
  deposit: 'bankPayment.deposit',
  history: 'bankPayment.history',
  /** Notice in place of a form whose channels are closed. */
  closed: 'bankPayment.closed',
};
