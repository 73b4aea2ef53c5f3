export const listIds = {
  /** The footer of a list whose last load failed: a tap tries again. */
  retry: 'list-retry',
  empty: 'list-empty',
  outdated: 'list-outdated',
  loading: 'list-loading',
  noMore: 'list-no-more',
  toTop: 'list-to-top',
};
