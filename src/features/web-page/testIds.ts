/**
 * Test ids of the arrows that lead through visited pages.
 */
export const webPageIds = {
  back: 'web-page-back',
  forward: 'web-page-forward',
};
