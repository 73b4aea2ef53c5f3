export const arbitrageOverviewIds = {
  tab: (type: string) => `arbitrage-overview-${type}`,
  invested: 'arbitrage-overview-invested',
  dayProfit: 'arbitrage-overview-day-profit',
  /** Of the chosen period, or of the day under the finger. */
  profit: 'arbitrage-overview-profit',
  running: 'arbitrage-overview-running',
  rates: 'arbitrage-overview-rates',
  allRates: 'arbitrage-overview-all-rates',
};
