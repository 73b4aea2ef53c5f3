/**
 * Test IDs for the release notes, the download button and the view that tells the app is current.
 */
export const versionIds = {
  notes: 'version-notes',
  download: 'version-download',
  latest: 'version-latest',
};
