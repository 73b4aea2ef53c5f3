export const arbitrageDetailIds = {
  tab: (name: string) => `arbitrage-tab-${name}`,
  incomes: 'arbitrage-incomes',
  /** Rows of payments of one type. */
  income: (type: string) => `arbitrage-income-${type}`,
  parameters: 'arbitrage-parameters',
  parameter: (name: string) => `arbitrage-parameter-${name}`,
};
