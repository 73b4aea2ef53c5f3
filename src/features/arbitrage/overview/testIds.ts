export const arbitrageOverviewIds = {
  tab: (type: string) => `arbitrage-overview-${type}`,
  invested: 'arbitrage-overview-invested',
  dayProfit: 'arbitrage-overview-day-profit',
  /** Profit of the chosen period, or of the day that the user touches. */
  profit: 'arbitrage-overview-profit',
  running: 'arbitrage-overview-running',
  rates: 'arbitrage-overview-rates',
  allRates: 'arbitrage-overview-all-rates',
};
