export const navigationIds = {
  start: 'start-view',
  /** Button shown in place of an app that couldn't be drawn. */
  restart: 'restart',
  tab: (name: string) => `tab-${name}`,
  /** Dot on a tab that has something new. */
  tabDot: 'tab-dot',
  /** Notice above the bar of tabs while no prices come. */
  pricesStopped: 'prices-stopped',
  comingSoon: 'coming-soon',
  back: 'navigation-back',
};
