export const usdWithdrawIds = {
  amount: 'usdWithdraw.amount',
  /** Bank account by its id, or "new". */
  bank: (id: string) => `usdWithdraw.bank.${id}`,
  /** Field for a new bank account, by its name. */
  field: (name: string) => `usdWithdraw.field.${name}`,
  /** Leads to the deposits, which tell when their dollars may leave. */
  deposits: 'usdWithdraw.deposits',
  submit: 'usdWithdraw.submit',
  history: 'usdWithdraw.history',
  done: 'usdWithdraw.done',
};
