/** The whole theme in one import: its names are what screens everywhere are styled with. */
export { default as ApplicationStyles } from './ApplicationStyles';
export { default as ColorSet } from './ColorSet';
export { default as Colors } from './Colors';
export { default as Fonts } from './Fonts';
export { default as Metrics } from './Metrics';
export { default as NewColors } from './NewColors';
export { default as Shades } from './Shades';
export { default as Sizes } from './Sizes';
export { default as Texts } from './Texts';
