export const copyIds = {
  /** A tab on HOME: "copy" or "rank". */
  tab: (name: string) => `copy.tab.${name}`,
  period: (name: string) => `copy.period.${name}`,
  /** Card of a bot in a list. */
  card: (id: string) => `copy.card.${id}`,
  comment: 'copy.comment',
  footer: 'copy.footer',
  rank: (id: string) => `copy.rank.${id}`,
  /** Link to the page of a bot's owner. */
  maker: 'copy.maker',
  /** A return by its name: "trades" or "total". */
  return: (name: string) => `copy.return.${name}`,
  pageTab: (name: string) => `copy.page.${name}`,
  ended: 'copy.ended',
  stopToo: 'copy.stop-too',
  copies: 'copy.copies',
  banner: 'copy.banner',
  /** Return over a number of days; 0 for the whole life of the bot. */
  returns: (days: number) => `copy.returns.${days}`,
  settings: 'copy.settings',
  custom: 'copy.custom',
  days: 'copy.days',
  day: 'copy.day',
  allDays: 'copy.all-days',
  dayFigures: 'copy.day-figures',
  pair: 'copy.pair',
  summary: 'copy.summary',
  add: 'copy.add',
  copy: 'copy.copy',
  payWith: (coin: string) => `copy.pay-with.${coin}`,
  /**
   * What the user's coin brings when it is changed into the bot's coin. `changed` tells that it was changed, but no
   * copy has started.
   */
  brings: 'copy.brings',
  changed: 'copy.changed',
  holds: 'copy.holds',
  copier: 'copy.copier',
  allCopiers: 'copy.all-copiers',
  share: 'copy.share',
  /** Part of a post that shows its bot. */
  overview: 'copy.overview',
  ofCoin: 'copy.of-coin',
  release: 'copy.release',
  history: 'copy.history',
  tier: 'copy.tier',
  priceLimit: 'copy.price-limit',
};
