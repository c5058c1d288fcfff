/** What `Colors` lacks, above all the tone of titles on cards and sheets. */
const ColorSet = {
  label: '#7C7D8F',
  border: '#F4F5F7',
  deepBorder: '#CECED0',
  greyContent: '#1F212B',
  blackContent: '#010101',
  title: '#12161F',
  leftIconColor: '#62676D',
  primary: '#2C8DFF',
  primaryTap: '#62AAFF',
  snow: 'white',
  darkBackground: '#292A3B',
};

export default ColorSet;
