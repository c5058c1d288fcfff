import { StyleSheet } from 'react-native';
import { floatingCart, headerRow } from './screenParts';

/** For lists of records under a title row, with a round button that adds one. */
const orderListStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#F2F5F8' },
  header: { ...headerRow, gap: 10 },
  floatingButton: { ...floatingCart.shoppingCart, ...floatingCart.shoppingCartContainer },
});

export default orderListStyles;
