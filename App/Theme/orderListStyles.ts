import { StyleSheet } from 'react-native';
import Shades from './Shades';
import { floatingCart, headerRow } from './screenParts';

/** For lists of records under a title row, with a round button that adds one. */
const orderListStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Shades.timeline },
  header: { ...headerRow, gap: 10 },
  floatingButton: { ...floatingCart.shoppingCart, ...floatingCart.shoppingCartContainer },
});

export default orderListStyles;
