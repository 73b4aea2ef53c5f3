/**
 * The line icons: one grid of 24, one stroke. A name ending in "Solid" is filled, and what is cut out of it shows the
 * ground behind.
 */
export const ICON_PATHS = {
  back: 'M15 5l-7 7 7 7',
  chevronRight: 'M9 5l7 7-7 7',
  chevronDown: 'M5 9l7 7 7-7',
  chevronUp: 'M5 15l7-7 7 7',
  arrowLeft: 'M20 12H4M10.5 5.5 4 12l6.5 6.5',
  close: 'M6 6l12 12M18 6 6 18',
  check: 'M5 12.5l4.5 4.5L19 7.5',
  plus: 'M12 5v14M5 12h14',
  minus: 'M5 12h14',
  search: 'M11 4a7 7 0 1 0 0 14 7 7 0 0 0 0-14zM16 16l4.5 4.5',
  question: 'M9.2 9.3a2.9 2.9 0 1 1 4.3 2.6c-1 .55-1.5 1.1-1.5 2.1M12 17v.1',
  info: 'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zM12 11v5M12 8v.1',
  warning: 'M12 4 2.8 19.5h18.4zM12 10v4.5M12 17v.1',
  bulb: 'M9 16.5c0-1.8-3-3.2-3-6.7a6 6 0 0 1 12 0c0 3.5-3 4.9-3 6.7zM9.5 20h5',
  link: 'M10 14l4-4M8.5 10.5 6 13a3.5 3.5 0 0 0 5 5l2.5-2.5M15.5 13.5 18 11a3.5 3.5 0 0 0-5-5l-2.5 2.5',
  camera: 'M4 8h3.5L9 5.5h6L16.5 8H20v11H4zM12 10a3.2 3.2 0 1 0 0 6.4 3.2 3.2 0 0 0 0-6.4z',
  picture: 'M4 5h16v14H4zM4 16l4.5-4.5 4 4 2.5-2.5 5 5M15 8.5v.1',
  scan: 'M4 8.5V4h4.5M15.5 4H20v4.5M20 15.5V20h-4.5M8.5 20H4v-4.5M4 12h16',
  clearSolid:
    'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18zM8.3 9.36 9.36 8.3 12 10.94l2.64-2.64 1.06 1.06L13.06 12l2.64 2.64-1.06 1.06L12 13.06 9.36 15.7 8.3 14.64 10.94 12z',
  checkSolid: 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18zM7.5 12.2l1.1-1.1 2.4 2.4 4.9-4.9 1.1 1.1-6 6z',
  arrowDownSolid: 'M6 9h12l-6 7z',
} as const;

/**
 * Separate from the IconName of the drawings, which is the one Icon accepts: `share` is valid
 * there but not here. In `checkSolid` and `clearSolid` the circle runs anticlockwise and the inner
 * shape clockwise. Under SVG's default nonzero fill rule the two directions cancel out, which
 * leaves the hole. Drawing an inner shape the other way round would fill it in, so keep the
 * directions opposite when editing or adding such an icon.
 */
export type IconName = keyof typeof ICON_PATHS;
