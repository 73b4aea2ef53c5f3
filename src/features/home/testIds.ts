export const homeIds = {
  search: 'home-search',
  scan: 'home-scan',
  support: 'home-support',
  /** Guide card by the step that it invites to: "login", "kyc" or "deposit". */
  guide: (type: string) => `home-guide-${type}`,
  /** Button of a guide card by its place: "left", "right" or "center". */
  guideButton: (place: string) => `home-guide-button-${place}`,
  contact: 'home-contact',
  total: 'home-total',
  eye: 'home-eye',
  chart: 'home-chart',
  entry: (name: string) => `home-entry-${name}`,
  newTag: 'home-new-tag',
  banner: (id: string) => `home-banner-${id}`,
  announcement: 'home-announcement',
  announcements: 'home-announcements',
  post: 'home-post',
  signIn: 'home-sign-in',
  signUp: 'home-sign-up',
  /** Tab of a list of posts: "follow", "find" or "notice". */
  feed: (type: string) => `home-feed-${type}`,
};
