export const arbitrageIds = {
  /** A contract in the list of funding rates, by its coin. */
  funding: (base: string) => `arbitrage-funding-${base}`,
  sort: (key: string) => `arbitrage-sort-${key}`,
  period: 'arbitrage-period',
  leverage: 'arbitrage-leverage',
  form: (orderType: string) => `arbitrage-form-${orderType}`,
  coin: 'arbitrage-coin',
  investCoin: 'arbitrage-invest-coin',
  invest: 'arbitrage-invest',
  gapLimit: 'arbitrage-gap-limit',
  gapNow: 'arbitrage-gap-now',
  /** Price gap at which a bot trades, on the card of a bot that is changing its position. */
  limitNow: 'arbitrage-limit-now',
  changeGap: 'arbitrage-change-gap',
  interrupt: 'arbitrage-interrupt',
  margin: 'arbitrage-margin',
  invested: 'arbitrage-invested',
  /** Total profit or loss of a bot. */
  total: 'arbitrage-total',
  anyGap: 'arbitrage-any-gap',
  nextFunding: 'arbitrage-next-funding',
  liquidation: 'arbitrage-liquidation',
  yearly: (days: number) => `arbitrage-yearly-${days}`,
  riskPlan: 'arbitrage-risk-plan',
  joinPlan: 'arbitrage-join-plan',
  overview: 'arbitrage-overview',
  closed: 'arbitrage-closed',
  /** A stable coin to choose. */
  stableCoin: (coin: string) => `arbitrage-stable-${coin}`,
};
