export const listIds = {
  /** Footer of a list whose last load failed. A tap tries again. */
  retry: 'list-retry',
  /** Button that loads a new version of the app, when a part of this one is gone from the server. */
  reload: 'list-reload',
  empty: 'list-empty',
  outdated: 'list-outdated',
  loading: 'list-loading',
  noMore: 'list-no-more',
  toTop: 'list-to-top',
};
