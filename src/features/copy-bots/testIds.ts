export const copyIds = {
  /** On HOME: "copy" or "rank". */
  tab: (name: string) => `copy.tab.${name}`,
  period: (name: string) => `copy.period.${name}`,
  /** In the list and in the ranking. */
  card: (id: string) => `copy.card.${id}`,
  comment: 'copy.comment',
  footer: 'copy.footer',
  rank: (id: string) => `copy.rank.${id}`,
  /** Leads to the page of an expert. */
  maker: 'copy.maker',
  /** "trades" or "total". */
  return: (name: string) => `copy.return.${name}`,
  pageTab: (name: string) => `copy.page.${name}`,
  ended: 'copy.ended',
  stopToo: 'copy.stop-too',
  copies: 'copy.copies',
  /** Over so many days; 0 for all. */
  returns: (days: number) => `copy.returns.${days}`,
  settings: 'copy.settings',
  custom: 'copy.custom',
  days: 'copy.days',
  day: 'copy.day',
  allDays: 'copy.all-days',
  /** Of a day's page. */
  dayFigures: 'copy.day-figures',
  pair: 'copy.pair',
  summary: 'copy.summary',
  add: 'copy.add',
  copy: 'copy.copy',
  payWith: (coin: string) => `copy.pay-with.${coin}`,
  /** What another coin brings, and that it has been changed without a copy. */
  brings: 'copy.brings',
  changed: 'copy.changed',
  holds: 'copy.holds',
  copier: 'copy.copier',
  allCopiers: 'copy.all-copiers',
  share: 'copy.share',
  /** On a post about the bot. */
  overview: 'copy.overview',
  ofCoin: 'copy.of-coin',
  release: 'copy.release',
  history: 'copy.history',
  tier: 'copy.tier',
  priceLimit: 'copy.price-limit',
};
