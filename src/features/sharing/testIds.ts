export const sharingIds = {
  /** The picture that is on screen. */
  poster: 'share-poster',
  figure: 'share-figure',
  qrCode: 'share-qr-code',
  /** One of the figures to choose from, counted from 0. */
  choice: (position: number) => `share-choice-${position}`,
  withName: 'share-with-name',
  save: 'share-save',
  send: 'share-send',
  link: 'share-link',
  /** Where the code or the link couldn't be read. */
  retry: 'share-retry',
} as const;
