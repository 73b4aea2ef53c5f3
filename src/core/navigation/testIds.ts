export const navigationIds = {
  start: 'start-view',
  tab: (name: string) => `tab-${name}`,
  /** On a tab that has something new. */
  tabDot: 'tab-dot',
  comingSoon: 'coming-soon',
  back: 'navigation-back',
};
