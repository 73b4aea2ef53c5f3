export const fundingIds = {
  /** Of the history. */
  channel: 'funding.channel',
  status: 'funding.status',
  move: (id: string) => `funding.move.${id}`,
  sendProof: 'funding.sendProof',
  /** Of the withdrawal. */
  amount: 'funding.amount',
  bank: (id: string) => `funding.bank.${id}`,
  newBank: 'funding.newBank',
  field: (name: string) => `funding.field.${name}`,
  withdraw: 'funding.withdraw',
  done: 'funding.done',
  back: 'funding.back',
};
