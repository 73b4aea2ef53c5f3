export const fundingIds = {
  amount: 'funding.amount',
  bank: (id: string) => `funding.bank.${id}`,
  field: (name: string) => `funding.field.${name}`,
  withdraw: 'funding.withdraw',
  history: 'funding.history',
  done: 'funding.done',
};
