/**
 * Keeps the test ids of the header controls in one place.
 */
export const headerIds = {
  back: 'header-back',
  close: 'header-close',
  search: 'header-search',
  searchField: 'header-search-field',
  cancelSearch: 'header-search-cancel',
};
