import { commonColors } from './commonColors';

/** The palette of nearly all screens, also of new ones. */
const Colors = {
  ...commonColors,
  primary: '#108EE9',
  designPrimary: '#4FA7FB',
  background: '#F5F5F9',
  description: '#6f7070',
  redDot: '#FF3B30',
  rightArrow: '#AFB4C0',
  sectionBackground: '#FAFAFC',
  content: '#232323',
  lightGreen: '#A9D260',
  lightYellow: '#f1c367',
  negative: '#2FB536',
};

export default Colors;
