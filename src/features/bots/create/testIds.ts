export const createBotIds = {
  /** Entry in the catalogue of new bots, by its name. */
  line: (name: string) => `create-bot-line-${name}`,
  /** Shows all groups of the catalogue of new bots at once. */
  menu: 'create-bot-menu',
  pair: 'create-bot-pair',
  price: 'create-bot-price',
  chart: 'create-bot-chart',
  tutorial: 'create-bot-tutorial',
  video: 'create-bot-video',
  /** How often the bot trades, in seconds. */
  period: (seconds: number) => `create-bot-period-${seconds}`,
  submit: 'create-bot-submit',
};
