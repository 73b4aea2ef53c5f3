export const navigationIds = {
  start: 'start-view',
  /** In place of an app that couldn't be drawn. */
  restart: 'restart',
  tab: (name: string) => `tab-${name}`,
  /** On a tab that has something new. */
  tabDot: 'tab-dot',
  /** Over the bar of the tabs, while no prices come. */
  pricesStopped: 'prices-stopped',
  comingSoon: 'coming-soon',
  back: 'navigation-back',
};
