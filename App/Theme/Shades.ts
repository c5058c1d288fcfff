/** What several screens share beside the three palettes, most of it named after what it is for. */
const Shades = {
  // Texts, from dark to light
  ink: '#151620',
  night: '#2B2B37',
  graphite: '#333333',
  iron: '#424242',
  strip: '#444444',
  lead: '#525252',
  explanation: '#59616F',
  rollQuantity: '#5B5E64',
  granite: '#666666',
  slate: '#6B6F76',
  stone: '#8A8E96',
  ash: '#999999',
  smoke: '#A0A2A5',
  hint: '#BBBBBB',
  chevron: '#C7C7CC',

  // What can be touched, what is chosen, and figures
  azure: '#4A9BFF',
  sky: '#57A2FF',
  toggle: '#3B95FF',
  sheetButton: '#3A74FE',
  activeTab: '#1D73F6',
  dashboardFigure: '#2F80ED',
  trend: '#508FFC',
  yardFigure: '#0096F7',

  // How something stands; the light ones lie behind it
  done: '#00A51F',
  pending: '#FF7E00',
  lightOrange: '#FFF7EB',
  urgent: '#E44D56',
  flaw: '#F5675C',
  mistake: '#F5222D',
  danger: '#FF5139',
  lightRed: '#FFF0F0',
  lightBlue: '#E5F2FF',
  faintBlue: '#ECF5FF',
  past: '#8B969F',
  tag: '#8CA1BA',

  // Grounds
  page: '#F0F4F9',
  timeline: '#F2F5F8',
  box: '#F6F7F9',
  control: '#EEF0F3',
  darkNotice: '#556171',

  // Lines and bars
  headerLine: '#F5F5F5',
  rowLine: '#EEF1F3',
  listLine: '#E6EBF0',
  timelineLine: '#E3E7EB',
  track: '#E8EAEB',
  sheetLine: '#DFDFDF',

  // What lies over a screen or a picture
  shade: 'rgba(0, 0, 0, 0.2)',
  dimmed: 'rgba(0, 0, 0, 0.5)',
  darkened: 'rgba(0, 0, 0, 0.6)',
  toast: 'rgba(20, 24, 32, 0.85)',
  paleText: 'rgba(255, 255, 255, 0.85)',
  paleTag: 'rgba(255, 255, 255, 0.25)',
};

export default Shades;
