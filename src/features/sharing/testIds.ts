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
  /** By its name. */
  messenger: (name: string) => `share-to-${name}`,
  link: 'share-link',
  /** What can be told of a bot, counted from 0. */
  param: (position: number) => `share-param-${position}`,
  paramsPicture: 'share-params-picture',
  paramsLink: 'share-params-link',
  /** Where the code or the link couldn't be read. */
  retry: 'share-retry',
} as const;
