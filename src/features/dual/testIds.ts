export const dualIds = {
  /** A row of the page of what earns, or of the page of dual investments. */
  entry: (name: string) => `dual.entry.${name}`,
  group: (base: string, side: string) => `dual.group.${base}.${side}`,
  day: (index: number) => `dual.day.${index}`,
  product: (id: string) => `dual.product.${id}`,
  /** Any of them, by its place in the list. */
  productAt: (index: number) => `dual.productAt.${index}`,
  invest: 'dual.invest',
  amount: 'dual.amount',
  continue: 'dual.continue',
  above: 'dual.above',
  below: 'dual.below',
  order: (id: string) => `dual.order.${id}`,
  orderState: 'dual.orderState',
  collect: 'dual.collect',
  callOff: 'dual.callOff',
  brought: 'dual.brought',
  chart: 'dual.chart',
  chooseDays: 'dual.chooseDays',
  chooseStrike: 'dual.chooseStrike',
  search: 'dual.search',
  history: 'dual.history',
};
