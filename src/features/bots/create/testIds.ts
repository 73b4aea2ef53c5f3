export const createBotIds = {
  /** An entry of the catalogue, by its name. */
  line: (name: string) => `create-bot-line-${name}`,
  /** Shows all groups of the catalogue at once. */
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
