export const fundIds = {
  entry: 'fund.entry',
  coin: (coin: string) => `fund.coin.${coin}`,
  closed: 'fund.closed',
  total: 'fund.total',
  profit: 'fund.profit',
  invest: 'fund.invest',
  redeem: 'fund.redeem',
  waiting: 'fund.waiting',
  collect: 'fund.collect',
  tab: (name: string) => `fund.tab.${name}`,
  /** An interest, or something that was put in or taken out, from the newest on. */
  row: (index: number) => `fund.row.${index}`,
  next: 'fund.next',
};
