import { StyleSheet } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';
import { headerRow, headerSides } from './screenParts';

/** For the title rows above the filters of a list. */
const ListHeaderStyles = StyleSheet.create({
  container: { backgroundColor: Colors.snow },
  header: { ...headerRow, justifyContent: 'space-between' },
  rightText: { fontSize: Fonts.size.medium, color: Colors.primary },
  linkTo: { flexDirection: 'row', alignItems: 'center' },
  ...headerSides,
});

export default ListHeaderStyles;
