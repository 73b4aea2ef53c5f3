export const arbitrageDetailIds = {
  tab: (name: string) => `arbitrage-tab-${name}`,
  incomes: 'arbitrage-incomes',
  /** All rows of one type of income. */
  income: (type: string) => `arbitrage-income-${type}`,
  parameters: 'arbitrage-parameters',
  parameter: (name: string) => `arbitrage-parameter-${name}`,
};
