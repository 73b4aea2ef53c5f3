export const usdWithdrawIds = {
  amount: 'usdWithdraw.amount',
  /** A known account, or "new". */
  bank: (id: string) => `usdWithdraw.bank.${id}`,
  /** Of a new account. */
  field: (name: string) => `usdWithdraw.field.${name}`,
  /** Leads to the deposits, which tell when their dollars may leave. */
  deposits: 'usdWithdraw.deposits',
  submit: 'usdWithdraw.submit',
  history: 'usdWithdraw.history',
  done: 'usdWithdraw.done',
};
