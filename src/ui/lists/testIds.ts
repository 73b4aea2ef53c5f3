export const listIds = {
  /** The footer of a list whose last load failed: a tap tries again. */
  retry: 'list-retry',
  /** In place of what is gone since a new version of the app came out. */
  reload: 'list-reload',
  empty: 'list-empty',
  outdated: 'list-outdated',
  loading: 'list-loading',
  noMore: 'list-no-more',
  toTop: 'list-to-top',
};
