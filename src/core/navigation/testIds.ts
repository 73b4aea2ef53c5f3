export const navigationIds = {
  start: 'start-view',
  tab: (name: string) => `tab-${name}`,
  comingSoon: 'coming-soon',
  back: 'navigation-back',
};
