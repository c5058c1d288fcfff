import { StyleSheet } from 'react-native';
import { headerRow, headerSides, screen } from './screenParts';

/** For list screens with a search bar in a header of their own. */
const ListScreenStyles = StyleSheet.create({
  container: screen,
  header: headerRow,
  ...headerSides,
  searchBarWrap: { flex: 1 },
  linkTo: { flexDirection: 'row', alignItems: 'center' },
});

export default ListScreenStyles;
