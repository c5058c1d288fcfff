import { StyleSheet } from 'react-native';
import FloatingCartStyles from './FloatingCartStyles';
import ListScreenStyles from './ListScreenStyles';
import Shades from './Shades';

/** For lists of records under a title row, with a round button that adds one. */
const orderListStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Shades.timeline },
  header: { ...ListScreenStyles.header, gap: 10 },
  floatingButton: { ...FloatingCartStyles.shoppingCart, ...FloatingCartStyles.shoppingCartContainer },
});

export default orderListStyles;
