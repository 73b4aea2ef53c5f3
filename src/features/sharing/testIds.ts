export const sharingIds = {
  /** The picture that is on the screen. */
  poster: 'share-poster',
  figure: 'share-figure',
  qrCode: 'share-qr-code',
  /** A figure to choose, by its place from 0. */
  choice: (position: number) => `share-choice-${position}`,
  withName: 'share-with-name',
  save: 'share-save',
  send: 'share-send',
  /** Button for a messenger, by its name. */
  messenger: (name: string) => `share-to-${name}`,
  link: 'share-link',
  /** A setting of a bot that can be shared, by its place from 0. */
  param: (position: number) => `share-param-${position}`,
  paramsPicture: 'share-params-picture',
  paramsLink: 'share-params-link',
  /** Button that tries again if the code or the link couldn't be read. */
  retry: 'share-retry',
} as const;
