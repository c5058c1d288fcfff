import { commonColors } from './commonColors';

/** The tones of a few lists and badges, whatever its name says: a new screen takes `Colors`. */
const NewColors = {
  ...commonColors,
  primary: '#4A90E2',
  background: '#F8F8F8',
  description: '#707070',
  redDot: '#FF7052',
  rightArrow: '#ceceda',
  sectionBackground: '#F9F9F9',
  content: '#222222',
  warn: '#D0021B',
  tabDesc: '#9FB0C5',
  itemDesc: '#9B9B9B',
  section: '#B2B2BE',
  lightDesc: '#BFBFBF',
  tips: '#5f5f5f',
};

export default NewColors;
