/** The interface icons: 24 × 24, drawn with one round pen. */

const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

/**
 * Runs clockwise from the end of the top left corner, with sides shortened by the corner radius at
 * both ends. For box(4, 4, 6, 6, 1) it starts at (5, 4), goes 4 right, turns with an arc of radius
 * 1, and so on. Width and height must be at least 2 * r, or the sides would run backwards.
 */
const box = (x: number, y: number, w: number, h: number, r = 2) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}` +
  `h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}z`;

/**
 * Gives M3 12, then two half arcs 18 across and back. A single arc cannot draw a full circle,
 * because SVG drops an arc that ends where it starts.
 */
const ring = circle(12, 12, 9);
/**
 * Four open brackets at the corners of the square from 4 to 20; scan adds a line through the
 * middle.
 */
const corners =
  'M4 8V6a2 2 0 0 1 2-2h2M16 4h2a2 2 0 0 1 2 2v2M20 16v2a2 2 0 0 1-2 2h-2M8 20H6a2 2 0 0 1-2-2v-2';
/**
 * The second stroke is the fold, which meets the ends of the slanted edge at (13.5, 3.5) and (19,
 * 9).
 */
const page = 'M13.5 3.5H7a2 2 0 0 0-2 2v13a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V9zM13.5 3.5V9H19';
/**
 * This and the paths down to the camera are constants because the table below lists them twice,
 * under a short name and under an ios name, and both must draw the same.
 */
const back = 'M15.5 4.5 8 12l7.5 7.5';
/**
 * Mirrors back about x 12: 15.5 becomes 8.5 and 8 becomes 16.
 */
const forward = 'M8.5 4.5 16 12l-7.5 7.5';
const up = 'M4.5 15.5 12 8l7.5 7.5';
/**
 * Mirrors up about y 12, so the two can replace one another without a jump.
 */
const down = 'M4.5 8.5 12 16l7.5-7.5';
const close = 'M6 6l12 12M18 6 6 18';
/**
 * Paths can be joined as strings because the ring closes with z and the next part begins with an
 * absolute M.
 */
const closeCircle = `${ring}M9 9l6 6M15 9l-6 6`;
const plusCircle = `${ring}M12 8v8M8 12h8`;
/**
 * The sides lean in by .8 over a height of 12, from x 6 and 18 at the lid to 6.8 and 17.2.
 */
const trash =
  'M4 6.5h16M9 6.5v-1a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2v1M6 6.5l.8 12a2 2 0 0 0 2 1.9h6.4a2 2 0 0 0 2-1.9l.8-12M10 10.5v6M14 10.5v6';
/**
 * The lens is appended as a circle of its own, placed at y 12.8 because the raised top makes the
 * body taller above.
 */
const camera = `M8 6.5l1.2-1.7a1.5 1.5 0 0 1 1.2-.6h3.2a1.5 1.5 0 0 1 1.2.6L16 6.5h2a2.5 2.5 0 0 1 2.5 2.5v8a2.5 2.5 0 0 1-2.5 2.5H6A2.5 2.5 0 0 1 3.5 17V9A2.5 2.5 0 0 1 6 6.5z${circle(12, 12.8, 3.5)}`;

/**
 * These paths are meant for a stroke without fill: many are open lines, which a fill would close
 * into solid shapes. Parts such as h.01 depend on round caps to appear as dots. A new key here
 * becomes a valid icon name through the type at the end.
 */
export const outlines = {
  back,
  forward,
  up,
  down,
  close,
  closeCircle,
  plusCircle,
  trash,
  camera,
  plus: 'M12 5v14M5 12h14',
  minus: 'M5 12h14',
  minusCircle: `${ring}M8 12h8`,
  tick: 'M4.5 12.5l5 5L19.5 7',
  tickCircle: `${ring}M8 12.3l2.8 2.8L16 9.5`,
  circle: ring,
  arrow: 'M4.5 12h15M13.5 6l6 6-6 6',
  scan: `${corners}M4 12h16`,
  qrCode: `${box(4, 4, 6, 6, 1)}${box(14, 4, 6, 6, 1)}${box(4, 14, 6, 6, 1)}M14 14h2.5v2.5M20 14v2M14 20h2M19.5 20h.5v-1`,
  barcode: 'M4 5.5v13M7 5.5v13M10.5 5.5v13M13 5.5v13M17 5.5v13M20 5.5v13',
  search: `${circle(10.8, 10.8, 6.8)}M15.8 15.8 20.5 20.5`,
  menu: 'M4 6.5h16M4 12h16M4 17.5h16',
  list: 'M9 6.5h11M9 12h11M9 17.5h11M4.5 6.5h.01M4.5 12h.01M4.5 17.5h.01',
  grid: `${box(4, 4, 6.5, 6.5, 1.5)}${box(13.5, 4, 6.5, 6.5, 1.5)}${box(4, 13.5, 6.5, 6.5, 1.5)}${box(13.5, 13.5, 6.5, 6.5, 1.5)}`,
  filter: 'M4 5h16l-6.2 7.4v4.9L10.2 19v-6.6z',
  sort: 'M8 5v14M4.5 8.5 8 5l3.5 3.5M16 19V5M12.5 15.5 16 19l3.5-3.5',
  swap: 'M4.5 8.5h15M15.5 4.5l4 4-4 4M19.5 15.5h-15M8.5 11.5l-4 4 4 4',
  refresh: 'M19.5 12a7.5 7.5 0 1 1-2.3-5.4l2.3 2.2M19.5 4.5v4.3h-4.3',
  calendar: `${box(4, 5.5, 16, 14.5)}M4 10h16M8.5 3.5v4M15.5 3.5v4M8 14h.01M12 14h.01M16 14h.01`,
  clock: `${ring}M12 7v5l3.5 2`,
  photo: `${box(3.5, 4.5, 17, 15)}${circle(8.5, 9.5, 1.5)}M4 17l4.5-4 3.5 3 3.5-4 5 4.5`,
  phone:
    'M8.3 4H6a2 2 0 0 0-2 2.2A15.3 15.3 0 0 0 17.8 20a2 2 0 0 0 2.2-2v-2.3a1.5 1.5 0 0 0-1-1.4l-2.7-1a1.5 1.5 0 0 0-1.7.5l-.9 1.2a12 12 0 0 1-4.7-4.7l1.2-.9a1.5 1.5 0 0 0 .5-1.7l-1-2.7A1.5 1.5 0 0 0 8.3 4z',
  message:
    'M6 5h12a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-6.5L7 20.5V17H6a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2zM8 9.5h8M8 12.8h5',
  bell: 'M6 16.5V11a6 6 0 0 1 12 0v5.5M4 16.5h16M10 19.5a2.1 2.1 0 0 0 4 0M12 5V3.5',
  lock: `${box(5, 10.5, 14, 10)}M8 10.5V8a4 4 0 0 1 8 0v2.5M12 14.5v2`,
  unlock: `${box(5, 10.5, 14, 10)}M8 10.5V8a4 4 0 0 1 7.7-1.5M12 14.5v2`,
  fingerprint:
    'M6.5 18.5c1-2 1.3-4 1.3-6.3a4.2 4.2 0 0 1 8.4 0c0 2.8-.3 5.2-1.2 7.8M12 12.2c0 3.2-.6 5.8-1.9 8.3M4 15c.4-1 .6-1.9.6-2.9a7.4 7.4 0 0 1 12-5.8M19.2 9.8c.4 2.5.2 5-.4 7.4',
  printer: `M7 8.5V4h10v4.5M7 16.5H5.5a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2h13a2 2 0 0 1 2 2v4a2 2 0 0 1-2 2H17M7 13.5h10V20H7zM17 11h.01`,
  device: `${box(6.5, 3, 11, 18, 2)}M10 17.8h4M9.5 6.5h5v5h-5z`,
  wifi: 'M3 9.5a13 13 0 0 1 18 0M6.2 13a8.3 8.3 0 0 1 11.6 0M9.3 16.3a3.9 3.9 0 0 1 5.4 0M12 19.3h.01',
  bluetooth: 'M7 8l10 8-5 4V4l5 4L7 16',
  torch: 'M8 3.5h8v3.5l-1.5 3v9a1.5 1.5 0 0 1-1.5 1.5h-2A1.5 1.5 0 0 1 9.5 19v-9L8 7zM8 7h8M12 12v2',
  keyboard: `${box(3, 6, 18, 12)}M7 10h.01M10.3 10h.01M13.7 10h.01M17 10h.01M8 14h8`,
  edit: 'M14.5 6.5l3 3M5 19l.8-3.8L16 5a1.4 1.4 0 0 1 2 0l1 1a1.4 1.4 0 0 1 0 2L8.8 18.2z',
  copy: `${box(8.5, 8.5, 11.5, 11.5)}M15.5 8.5V6a2 2 0 0 0-2-2H6a2 2 0 0 0-2 2v7.5a2 2 0 0 0 2 2h2.5`,
  share:
    'M12 15V3.5M8 7.3l4-3.8 4 3.8M6.5 11H6a2 2 0 0 0-2 2v5.5a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2V13a2 2 0 0 0-2-2h-.5',
  download: 'M12 4v11M8 11.2l4 3.8 4-3.8M4.5 16.5V18a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2v-1.5',
  upload: 'M12 15V4M8 7.8 12 4l4 3.8M4.5 16.5V18a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2v-1.5',
  link: 'M10 14a3.8 3.8 0 0 0 5.4 0l3.4-3.4a3.8 3.8 0 0 0-5.4-5.4l-1 1M14 10a3.8 3.8 0 0 0-5.4 0l-3.4 3.4a3.8 3.8 0 0 0 5.4 5.4l1-1',
  eye: `M2.8 12S6 5.8 12 5.8 21.2 12 21.2 12 18 18.2 12 18.2 2.8 12 2.8 12z${circle(12, 12, 2.8)}`,
  eyeOff:
    'M9.5 6.2A9 9 0 0 1 12 5.8c6 0 9.2 6.2 9.2 6.2a15 15 0 0 1-2.7 3.4M6.3 7.6A15.5 15.5 0 0 0 2.8 12S6 18.2 12 18.2a9 9 0 0 0 4.3-1.1M4 4l16 16',
  info: `${ring}M12 11v5M12 7.8h.01`,
  alert: `${ring}M12 7.5V13M12 16.2h.01`,
  help: `${ring}M9.5 9.7a2.6 2.6 0 1 1 3.8 2.3c-.8.4-1.3 1-1.3 1.8M12 16.5h.01`,
  location: `M12 21s-7-6-7-11.2a7 7 0 0 1 14 0C19 15 12 21 12 21z${circle(12, 9.8, 2.6)}`,
  user: `${circle(12, 8, 4)}M4.5 20c.7-3.8 3.7-6 7.5-6s6.8 2.2 7.5 6`,
  users: `${circle(9.5, 8.2, 3.7)}M3 19.5c.5-3.5 3-5.5 6.5-5.5s6 2 6.5 5.5M15.5 4.8a3.7 3.7 0 0 1 0 6.8M18 14.6c1.7.8 2.7 2.5 3 4.9`,
  settings: `${circle(12, 12, 3)}M12 3.2l1.3 2.5 2.7.9 2.6-1.1 1 1.7-1.4 2.3.5 2.5-.5 2.5 1.4 2.3-1 1.7-2.6-1.1-2.7.9-1.3 2.5h0l-1.3-2.5-2.7-.9-2.6 1.1-1-1.7 1.4-2.3-.5-2.5.5-2.5-1.4-2.3 1-1.7 2.6 1.1 2.7-.9z`,
  cart: `M3 4h2.2l2.3 11.2h10.3L20 7.5H6${circle(9, 19, 1.3)}${circle(16.5, 19, 1.3)}`,
  tag: `M4 5.5A1.5 1.5 0 0 1 5.5 4h6l8.3 8.3a1.5 1.5 0 0 1 0 2.1l-5.4 5.4a1.5 1.5 0 0 1-2.1 0L4 11.5z${circle(8.3, 8.3, 1.1)}`,
  star: 'M12 3.8l2.5 5.2 5.7.8-4.1 4 1 5.7-5.1-2.7-5.1 2.7 1-5.7-4.1-4 5.7-.8z',
  document: `${page}M8.5 13h7M8.5 16.5h5`,
  money: `${ring}M8.5 7.5 12 12l3.5-4.5M8.8 12.5h6.4M8.8 15.3h6.4M12 12v5.5`,
  package: 'M12 3.5l8 4.3v8.4l-8 4.3-8-4.3V7.8zM4 7.8l8 4.2 8-4.2M12 12v8.5M8 5.7l8 4.2',
  truck: `M3 6h11v11H9.5M5.5 17H3V6M14 10h3.8l3.2 3.5V17h-1.5M15.5 17H14${circle(7.5, 17.5, 1.9)}${circle(17.5, 17.5, 1.9)}`,
  roll: 'M5 8.5C5 6.6 6.3 5 8 5h9.5C16 5 15 6.6 15 8.5S16 12 17.5 12 20 10.4 20 8.5 19 5 17.5 5M5 8.5V19h10V8.5M17.5 8.5h.01M5 15.5h10',
  scissors: `${circle(6.5, 6.8, 2.5)}${circle(6.5, 17.2, 2.5)}M8.7 8.2 20 16.5M8.7 15.8 20 7.5`,
  warehouse: 'M3.5 20V9.2L12 4l8.5 5.2V20M7.5 20v-8h9v8M7.5 16h9',
  factory: 'M4 20V9.5l5 3v-3l5 3V4.5h4L19 20zM8 16h.01M12 16h.01M15.5 16h.01',
  sound: 'M4 9.5v5h3.5L12 18.5v-13L7.5 9.5zM15.5 9a4.3 4.3 0 0 1 0 6M18 6.5a8 8 0 0 1 0 11',
  soundOff: 'M4 9.5v5h3.5L12 18.5v-13L7.5 9.5zM16 9.5l5 5M21 9.5l-5 5',
  rotate: 'M4.5 12a7.5 7.5 0 1 0 2.3-5.4L4.5 8.8M4.5 4.5v4.3h4.3',
  logout: 'M13.5 4H7a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h6.5M10 12h10.5M16.5 8l4 4-4 4',
  empty:
    'M4 13l2.6-7a1.5 1.5 0 0 1 1.4-1h8a1.5 1.5 0 0 1 1.4 1l2.6 7v5a1.5 1.5 0 0 1-1.5 1.5h-13A1.5 1.5 0 0 1 4 18zM4 13h4.5l1.3 2.5h4.4l1.3-2.5H20',

  // The names that headers, fields and filter bars ask for.
  'ios-arrow-back-outline': back,
  'ios-arrow-forward': forward,
  'ios-arrow-up': up,
  'ios-arrow-down': down,
  'ios-close': close,
  'ios-close-circle-outline': closeCircle,
  'ios-add-circle-outline': plusCircle,
  'ios-trash-outline': trash,
  'ios-camera': camera,
};

/**
 * The circle runs anticlockwise, while the signs joined to it below run clockwise. Under SVG's
 * default nonzero fill rule the two directions cancel out, so the sign becomes a hole that shows
 * the ground. A sign drawn anticlockwise would vanish into the disc.
 */
const disc = circle(12, 12, 10);
/**
 * A triangle pointing down, 11 wide at y 9.5 with its tip at (12, 15.5), shared by two names.
 */
const dropdown = 'M6.5 9.5h11L12 15.5z';

/**
 * These are closed shapes meant for a fill, so lines are drawn as areas: the bar of alertDisc is a
 * rectangle 2.2 wide and 7 high. A path from the outlines would not work here, since an open line
 * has no area.
 */
export const solids = {
  dropdown,
  'md-arrow-dropdown': dropdown,
  more: `${circle(5, 12, 1.7)}${circle(12, 12, 1.7)}${circle(19, 12, 1.7)}`,
  tickDisc: `${disc}M6.9 12.4l1.5-1.5 2.4 2.4 4.9-4.9 1.5 1.5-6.4 6.4z`,
  alertDisc: `${disc}M10.9 6.5h2.2v7h-2.2zM10.9 15.3h2.2v2.2h-2.2z`,
  closeDisc: `${disc}M8.2 6.8 12 10.6l3.8-3.8 1.4 1.4L13.4 12l3.8 3.8-1.4 1.4L12 13.4l-3.8 3.8-1.4-1.4L10.6 12 6.8 8.2z`,
  starFull: 'M12 2.8l2.8 5.8 6.4.9-4.6 4.5 1.1 6.3-5.7-3-5.7 3 1.1-6.3L2.8 9.5l6.4-.9z',
};

/**
 * The two tables have no key in common, so a name alone tells whether to stroke or to fill. New
 * names must keep them apart.
 */
export type IconName = keyof typeof outlines | keyof typeof solids;
