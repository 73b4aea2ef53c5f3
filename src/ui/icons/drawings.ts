/*
 * Holds the app's icons as SVG path data, from which the type of valid icon names is derived. Icon
 * looks a drawing up by name, settles its colour and passes it to Drawn, which paints the surface
 * first, then the line, then the mark. Outlines used by several icons are plain strings, joined
 * with further pieces or with the results of the shape helpers. A joined piece has to begin with
 * an absolute `M`, or it would start from wherever the previous piece ended.
 */
import type { ThemeColor } from '@/core/theme/ZorvikTheme';
import { box, circle, dot } from './shapes';

/**
 * An icon of the app, on a grid of 24 with one round line. `line` is drawn as lines and `fill` as a surface, both in
 * the icon's colour. `mark` is a white line over the surface. `tint` names the theme colour for an icon without a given
 * colour.
 */
export interface Drawing {
  /**
   * Drawn sets the stroke width, which is at least 1.6 grid units and grows for small icons: at
   * size 12 it is 1.25 * 24 / 12 = 2.5. Half of that lies outside the path, so lines need some
   * room at the edge of the grid.
   */
  line?: string;
  /**
   * May be combined with `line`, as in `circle_selected2`, where a small disc sits within a ring.
   */
  fill?: string;
  /**
   * Keeps its white whatever colour the icon is given, so it needs a `fill` beneath it to stand
   * out.
   */
  mark?: string;
  /**
   * Used only when the caller gives no colour: `checkSolid` then takes the theme's `green`, while
   * `back`, having no tint, takes `accent`.
   */
  tint?: ThemeColor;
}

/**
 * Reaches from 3 to 21 on both axes. The lines of `globe` end exactly on it, so another radius
 * would need new numbers there too.
 */
const RING = circle(12, 12, 9);
/**
 * Five points, mirrored around x = 12. `starSolid` uses it for both line and surface, because a
 * surface alone would lack the outer half of the stroke and look smaller than `star`.
 */
const STAR = 'M12 3.6l2.6 5.3 5.8.8-4.2 4.1 1 5.8-5.2-2.7-5.2 2.7 1-5.8-4.2-4.1 5.8-.8z';
/**
 * The body spans 4.5 to 19.5 at its foot, with a short separate stroke below it. `bellOff` adds a
 * diagonal from 4,4 to 20,20 across it.
 */
const PLAIN_BELL = 'M6 16.5V11a6 6 0 0 1 12 0v5.5l1.5 1.5h-15zM10 20.8h4';
/**
 * The shoulders are a half circle: the ends are 15 apart and the radius is 7.5, so the top lies at
 * 20.5 - 7.5 = 13. The head ends at 8 + 4 = 12, which leaves a gap of one unit between the two.
 */
const PERSON = `${circle(12, 8, 4)}M4.5 20.5a7.5 7.5 0 0 1 15 0`;
/**
 * Runs from the top at 12,3 to the tip at 12,21. `shieldCheck` brings its own tick, 7 units wide,
 * instead of the shared one of 8.4.
 */
const SHIELD = 'M12 3l7.5 2.8v5.7c0 4.5-3 7.8-7.5 9.5-4.5-1.7-7.5-5-7.5-9.5V5.8z';
/**
 * The body ends at y = 17.5 and the tail goes down to 21. The text lines of `chat` are placed for
 * this body, at 9.5 and 13.
 */
const BUBBLE = 'M5.5 4.5h13a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H12l-4.5 3.5v-3.5h-2a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2z';
/**
 * Closing the first part draws the slanted edge from 19,8.5 to 14,3.5; the second part adds the
 * fold beneath it. The text lines of `document` begin at 13, clear of the fold.
 */
const PAPER = 'M14 3.5H7a2 2 0 0 0-2 2v13a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-10zM14 3.5v5h5';
/**
 * The bow in `lock` starts and ends at y = 10.5, the same number as here, so the two have to move
 * together.
 */
const LOCK_BODY = box(5, 10.5, 14, 10, 2);
/**
 * An open tray from 4 to 20, with its floor at y = 20. The arrows of `download` and `upload` reach
 * down to 15, so they stay clear of the floor.
 */
const TRAY = 'M4 15.5V18a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-2.5';
/**
 * Runs from x = 7.8 to 16.2, centred on 12, to suit the round and square grounds alike. In
 * `success` it belongs to the line and takes the icon's colour; in `checkSolid` and `ic_selected`
 * it is the white mark.
 */
const TICK = 'M7.8 12.3l2.9 2.9 5.5-5.9';

/**
 * `satisfies` checks each entry against Drawing, so a misspelled field or an unknown tint fails to
 * compile, yet the exact keys are kept. Annotating the constant as a record of strings would turn
 * IconName into plain `string`.
 */
const table = {
  // Navigation
  back: { line: 'M15 4.5L7.5 12l7.5 7.5' },
  arrowLeft: { line: 'M20 12H4.5M10.5 5.5L4 12l6.5 6.5' },
  arrowRight: { line: 'M4 12h15.5M13.5 5.5L20 12l-6.5 6.5' },
  arrowUp: { line: 'M12 20V4.5M5.5 10.5L12 4l6.5 6.5' },
  arrowDown: { line: 'M12 4v15.5M5.5 13.5L12 20l6.5-6.5' },
  arrowUpRight: { line: 'M6.5 17.5L17.5 6.5M8.5 6.5h9v9' },
  chevronLeft: { line: 'M14.5 6.5L9 12l5.5 5.5' },
  chevronRight: { line: 'M9.5 6.5L15 12l-5.5 5.5' },
  chevronUp: { line: 'M6.5 14.5L12 9l5.5 5.5' },
  chevronDown: { line: 'M6.5 9.5L12 15l5.5-5.5' },
  arrowDownSolid: { fill: 'M12.7 15.7l4.9-5.9c.5-.6.1-1.6-.7-1.6H7.1c-.8 0-1.2 1-.7 1.6l4.9 5.9c.4.4 1 .4 1.4 0z' },
  close: { line: 'M5.5 5.5l13 13M18.5 5.5l-13 13' },
  menu: { line: 'M4 6.5h16M4 12h16M4 17.5h16' },
  more: { fill: circle(5.5, 12, 1.5) + circle(12, 12, 1.5) + circle(18.5, 12, 1.5) },
  home: { line: 'M4 10.8L12 4l8 6.8V18a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2zM9.5 20v-5.5h5V20' },
  expand: { line: 'M14 4h6v6M20 4l-6.5 6.5M10 20H4v-6M4 20l6.5-6.5' },

  // Actions
  search: { line: `${circle(11, 11, 7)}M16.2 16.2L20.5 20.5` },
  filter: { line: 'M4 5h16l-6.2 7.5v5l-3.6 2v-7z' },
  sliders: { line: `M4 8h7M17 8h3M4 16h3M13 16h7${circle(14, 8, 2.5)}${circle(10, 16, 2.5)}` },
  sort: { line: 'M8 5v14M4.5 15.5L8 19l3.5-3.5M16 19V5M12.5 8.5L16 5l3.5 3.5' },
  scan: {
    line: 'M4 8.5V6a2 2 0 0 1 2-2h2.5M15.5 4H18a2 2 0 0 1 2 2v2.5M20 15.5V18a2 2 0 0 1-2 2h-2.5M8.5 20H6a2 2 0 0 1-2-2v-2.5M4 12h16',
  },
  qrCode: {
    line: `${box(4, 4, 6, 6, 1)}${box(14, 4, 6, 6, 1)}${box(4, 14, 6, 6, 1)}M14 14v2.5M17 14h3M14 20h2.5M17 17v0M20 17v3`,
  },
  share: {
    line: `M12 15V4M8 7.5L12 3.5l4 4M8 10.5H6.5a2 2 0 0 0-2 2v6a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2v-6a2 2 0 0 0-2-2H16`,
  },
  copy: { line: `${box(8.5, 8.5, 11.5, 11.5, 2)}M15.5 5.5V6a2 2 0 0 0-2-2H6a2 2 0 0 0-2 2v7.5a2 2 0 0 0 2 2h-.5` },
  edit: { line: 'M4.5 19.5l1-4L16 5a2.1 2.1 0 0 1 3 3L8.5 18.5zM14 7l3 3' },
  trash: {
    line: 'M4.5 6.5h15M9 6.5V5a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 15 5v1.5M6.5 6.5l.8 12a2 2 0 0 0 2 2h5.4a2 2 0 0 0 2-2l.8-12M10 10.5v6M14 10.5v6',
  },
  backspace: { line: 'M9 5.5h10a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H9L3 12zM11.5 9.7l4.6 4.6M16.1 9.7l-4.6 4.6' },
  plus: { line: 'M12 5v14M5 12h14' },
  minus: { line: 'M5 12h14' },
  check: { line: 'M5 12.5l4.5 4.5L19 7' },
  refresh: { line: 'M19.5 12a7.5 7.5 0 1 1-2.2-5.3L19.5 9M19.5 4.5V9H15' },
  download: { line: `M12 4v11M7.5 10.5L12 15l4.5-4.5${TRAY}` },
  upload: { line: `M12 15V4M7.5 8.5L12 4l4.5 4.5${TRAY}` },
  link: {
    line: 'M10 14a4 4 0 0 0 5.7 0l3.2-3.2a4 4 0 0 0-5.7-5.7l-1 1M14 10a4 4 0 0 0-5.7 0l-3.2 3.2a4 4 0 0 0 5.7 5.7l1-1',
  },
  openLink: { line: 'M13.5 4.5h6v6M19.5 4.5L11 13M10 5.5H6.5a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V14' },
  camera: {
    line: `M4 8.5a2 2 0 0 1 2-2h2L9.5 4h5L16 6.5h2a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z${circle(12, 12.5, 3.5)}`,
  },
  picture: { line: `${box(4, 4, 16, 16, 2)}${circle(9, 9, 1.5)}M4.5 17.5L9.5 13l3 2.5 3.5-3.5 4 4` },
  swap: { line: 'M4 8.5h15M15.5 5L19 8.5 15.5 12M20 15.5H5M8.5 12L5 15.5 8.5 19' },
  swapVertical: { line: 'M8.5 20V5M5 8.5L8.5 5 12 8.5M15.5 4v15M12 15.5l3.5 3.5 3.5-3.5' },
  play: { line: 'M7.5 5.2v13.6c0 .8.8 1.2 1.5.8l10-6.8c.6-.4.6-1.2 0-1.6L9 4.4c-.7-.4-1.5 0-1.5.8z' },
  pause: { line: 'M8.5 5v14M15.5 5v14' },
  stop: { line: box(6, 6, 12, 12, 2) },
  pin: { line: 'M9 4h6l-.8 6 3.3 3.5h-11L9.8 10zM12 13.5V20.5' },
  flashlight: { line: 'M13.5 3.5L5.5 13.5H12l-1.5 7 8-10H12z' },

  // Display
  eye: { line: `M2.8 12C4.8 8 8 5.8 12 5.8s7.2 2.2 9.2 6.2c-2 4-5.2 6.2-9.2 6.2S4.8 16 2.8 12z${circle(12, 12, 3)}` },
  eyeOff: { line: 'M3 9.5c2 3.2 5.2 5 9 5s7-1.8 9-5M12 14.5v3.5M6.5 13.2L4.8 16M17.5 13.2l1.7 2.8' },
  bulb: { line: 'M9 16.5c0-1.8-3-3.2-3-6.7a6 6 0 0 1 12 0c0 3.5-3 4.9-3 6.7zM9.5 20h5' },
  sun: {
    line: `${circle(12, 12, 4)}M12 3v1.5M12 19.5V21M3 12h1.5M19.5 12H21M5.6 5.6l1.1 1.1M17.3 17.3l1.1 1.1M5.6 18.4l1.1-1.1M17.3 6.7l1.1-1.1`,
  },
  moon: { line: 'M20 13.8A8.3 8.3 0 0 1 10.2 4a8.3 8.3 0 1 0 9.8 9.8z' },
  globe: { line: `${RING}M3 12h18M12 3c2.5 2.5 3.8 5.5 3.8 9s-1.3 6.5-3.8 9c-2.5-2.5-3.8-5.5-3.8-9S9.5 5.5 12 3z` },

  // States
  info: { line: `${RING}M12 11.3v5${dot(12, 7.9)}` },
  question: { line: `${RING}M9.5 9.7a2.5 2.5 0 1 1 3.6 2.2c-.7.4-1.1.9-1.1 1.6${dot(12, 16.7)}` },
  warning: {
    line: `M10.3 4.5L3.2 17a2 2 0 0 0 1.7 3h14.2a2 2 0 0 0 1.7-3L13.7 4.5a2 2 0 0 0-3.4 0zM12 9.5v4${dot(12, 16.8)}`,
  },
  success: { line: `${RING}${TICK}` },
  failure: { line: `${RING}M9 9l6 6M15 9l-6 6` },
  warningSolid: { fill: circle(12, 12, 9.5), mark: `M12 7v6${dot(12, 16.6)}`, tint: 'warning' },
  checkSolid: { fill: circle(12, 12, 9.5), mark: TICK, tint: 'green' },
  failureSolid: { fill: circle(12, 12, 9.5), mark: 'M9 9l6 6M15 9l-6 6', tint: 'red' },
  clearSolid: { fill: circle(12, 12, 9.5), mark: 'M9 9l6 6M15 9l-6 6', tint: 'colorText' },
  star: { line: STAR },
  starSolid: { line: STAR, fill: STAR, tint: 'colorFavor' },
  like: { line: 'M12 19.8C7 16 3.8 13 3.8 9.3A4.3 4.3 0 0 1 12 7.5a4.3 4.3 0 0 1 8.2 1.8c0 3.7-3.2 6.7-8.2 10.5z' },
  likeSolid: {
    fill: 'M12 20.6C6.5 16.5 3 13.4 3 9.3A5.1 5.1 0 0 1 12 6.2a5.1 5.1 0 0 1 9 3.1c0 4.1-3.5 7.2-9 11.3z',
    tint: 'primary',
  },
  bell: { line: PLAIN_BELL },
  bellOff: { line: `${PLAIN_BELL}M4 4l16 16` },
  clock: { line: `${RING}M12 7v5l3.5 2` },
  calendar: { line: `${box(4, 5, 16, 15, 2)}M4 10h16M8.5 3v4M15.5 3v4` },
  lock: { line: `${LOCK_BODY}M8 10.5V8a4 4 0 0 1 8 0v2.5M12 14.5v2` },
  key: { line: `${circle(8, 15.5, 4)}M11 12.7L19.5 4.5M16 8l2.5 2.5` },
  shield: { line: SHIELD },
  shieldCheck: { line: `${SHIELD}M8.5 11.8l2.5 2.5 4.5-4.8` },

  // Choices
  ic_selected: { fill: box(3, 3, 18, 18, 4), mark: TICK, tint: 'primary' },
  ic_unselected: { line: box(3.8, 3.8, 16.4, 16.4, 3.2), tint: 'colorText' },
  ic_check_circle2: { fill: circle(12, 12, 9.5), mark: TICK, tint: 'primary' },
  circle_selected2: { line: circle(12, 12, 8.7), fill: circle(12, 12, 4.8), tint: 'primary' },
  ic_uncheck: { line: circle(12, 12, 8.7), tint: 'colorText' },

  // Money
  wallet: {
    line: `M18 8V6a2 2 0 0 0-2-2H6a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-8a2 2 0 0 0-2-2H6a2 2 0 0 1-2-2${dot(16, 14)}`,
  },
  card: { line: `${box(3, 5, 18, 14, 2)}M3 9.5h18M6.5 15h3.5` },
  bank: { line: 'M4 9.5L12 4l8 5.5zM6 9.5V17M10 9.5V17M14 9.5V17M18 9.5V17M4 20h16' },
  dollar: {
    line: `${RING}M15 9.3c-.4-1.1-1.5-1.7-3-1.7-1.7 0-2.9.8-2.9 2.1 0 3 6 1.5 6 4.6 0 1.3-1.3 2.1-3.1 2.1-1.6 0-2.8-.7-3.1-1.8M12 6v1.6M12 16.4V18`,
  },
  coins: { line: `${circle(9, 9, 5.5)}M17 9.8a5.5 5.5 0 1 1-7.2 7.2` },
  candles: { line: `M7 4v3M7 15v3${box(4.5, 7, 5, 8, 1)}M17 6v3M17 17v3${box(14.5, 9, 5, 8, 1)}` },
  lineChart: { line: 'M4 4v14a2 2 0 0 0 2 2h14M8 14.5l3.5-4 3 2.5L20 7' },
  pieChart: { line: 'M11 4a8.5 8.5 0 1 0 9 9h-9zM14.5 3.5a7 7 0 0 1 6 6h-6z' },
  trendUp: { line: 'M3.5 16.5L9 11l4 4 7.5-7.5M15 7.5h5.5V13' },
  trendDown: { line: 'M3.5 7.5L9 13l4-4 7.5 7.5M15 16.5h5.5V11' },
  flame: {
    fill: 'M12.6 2.5c.5 3.4-.6 5-2.3 6.9-.6-.9-.9-1.7-1-2.7C6.6 8.9 5 11.4 5 14.4 5 18.3 8.1 21.5 12 21.5s7-3.200 7-7.100c0-4.600-2.600-8.900-6.400-11.900z',
    tint: 'primary',
  },
  percent: { line: `M18.5 5.5l-13 13${circle(7.5, 7.5, 2.5)}${circle(16.5, 16.5, 2.5)}` },
  gift: {
    line: `${box(4, 8.5, 16, 4, 1)}M5.5 12.5V18a2 2 0 0 0 2 2h9a2 2 0 0 0 2-2v-5.5M12 8.5V20M12 8.5C9.5 8.5 7.5 7.8 7.5 6a2 2 0 0 1 2-2c1.7 0 2.5 2 2.5 4.5zM12 8.5c2.5 0 4.5-.7 4.5-2.5a2 2 0 0 0-2-2c-1.7 0-2.5 2-2.5 4.5z`,
  },
  receipt: { line: 'M5.5 4v16.5l2.2-1.5 2.1 1.5 2.2-1.5 2.2 1.5 2.1-1.5 2.2 1.5V4zM9 9h6M9 13h6' },

  // Bots
  bot: { line: `${box(4, 8, 16, 11.5, 3)}M12 8V4.5${dot(12, 4)}M9 12.5v1.5M15 12.5v1.5M2 12.5v3M22 12.5v3` },
  grid: { line: 'M4 6h16M4 10h16M4 14h16M4 18h16M7 18l4-8 3 4 4-8' },
  infinity: {
    line: 'M12 12c-1.7-2.7-3.3-4-5.2-4a4 4 0 0 0 0 8c1.9 0 3.5-1.3 5.2-4 1.7-2.7 3.3-4 5.2-4a4 4 0 0 1 0 8c-1.9 0-3.5-1.3-5.2-4z',
  },
  steps: { line: 'M4 5h4.5v5H13v5h4.5v4.5H21' },
  recurring: { line: 'M4.5 11V9a3 3 0 0 1 3-3H19M16 3l3 3-3 3M19.5 13v2a3 3 0 0 1-3 3H5M8 21l-3-3 3-3' },
  layers: { line: 'M12 4l8.5 4.5L12 13 3.5 8.5zM3.5 12.5L12 17l8.5-4.5M3.5 16.5L12 21l8.5-4.5' },

  // Users, contact and documents
  user: { line: PERSON },
  users: {
    line: `${circle(9, 8, 3.5)}M2.5 19.5a6.5 6.5 0 0 1 13 0M15.5 4.8a3.5 3.5 0 0 1 0 6.4M18 14a6.5 6.5 0 0 1 3.5 5.5`,
  },
  idCard: { line: `${box(3, 5, 18, 14, 2)}${circle(8.5, 10.5, 2)}M5.5 16a3 3 0 0 1 6 0M14.5 10h3.5M14.5 14h3.5` },
  phone: { line: `${box(7, 3, 10, 18, 2)}M11 18h2` },
  mail: { line: `${box(3.5, 5, 17, 14, 2)}M4 7l8 6 8-6` },
  headset: {
    line: `M4 14v-2a8 8 0 0 1 16 0v2M20 17v.5a3 3 0 0 1-3 3h-4${box(3.5, 13, 4, 6, 1.5)}${box(16.5, 13, 4, 6, 1.5)}`,
  },
  chat: { line: `${BUBBLE}M8 9.5h8M8 13h5` },
  comment: { line: BUBBLE },
  document: { line: `${PAPER}M8.5 13h7M8.5 16.5h5` },
  book: { line: 'M12 6.5C10 5 7.5 4.5 4 4.5v13.5c3.5 0 6 .5 8 2 2-1.5 4.5-2 8-2V4.5c-3.5 0-6 .5-8 2zM12 6.5V20' },
  settings: {
    line: `M10.3 3.5h3.4l.6 2.6 1.9 1.1 2.5-.8 1.7 2.9-1.9 1.8v2.2l1.9 1.8-1.7 2.9-2.5-.8-1.9 1.1-.6 2.6h-3.4l-.6-2.6-1.9-1.1-2.5.8-1.7-2.9 1.9-1.8v-2.2L3.6 9.3l1.7-2.9 2.5.8 1.9-1.1z${circle(12, 12, 2.8)}`,
  },
} satisfies Record<string, Drawing>;

/**
 * Follows the table by itself: a new entry is a valid name at once, and removing one makes typed
 * uses of its name fail to compile.
 */
export type IconName = keyof typeof table;

/**
 * The same object under a wider type, so that optional fields such as `tint` can be read on
 * entries that don't have them. Readonly stops entries from being replaced in typed code, but it
 * doesn't freeze anything at run time.
 */
export const drawings: Readonly<Record<IconName, Drawing>> = table;
