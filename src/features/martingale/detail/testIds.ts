export const martingaleDetailIds = {
  tab: (name: string) => `martingale-detail-${name}`,
  /** Text that tells what the bot waits for or is about to do, or how it ended. */
  state: 'martingale-state',
  /** The number of the current round. */
  round: 'martingale-round',
  tip: 'martingale-round-tip',
  renew: 'martingale-renew',
  averagePrice: 'martingale-average-price',
  ladder: 'martingale-ladder',
  /** A line of the ladder by its kind: "buy", "sale", "bought" or "price". The highest price comes first. */
  line: (kind: string) => `martingale-line-${kind}`,
  rounds: 'martingale-rounds',
  roundRow: (number: number) => `martingale-round-${number}`,
  total: 'martingale-total',
  investments: 'martingale-investments',
  parameters: 'martingale-parameters',
  parameter: (name: string) => `martingale-parameter-${name}`,
  stop: 'martingale-stop',
};
