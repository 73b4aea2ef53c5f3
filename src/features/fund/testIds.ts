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
  /** Row of an interest, or of coins that were put in or taken out, counted from the newest. */
  row: (index: number) => `fund.row.${index}`,
  next: 'fund.next',
};
