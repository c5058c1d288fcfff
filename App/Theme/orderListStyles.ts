import { StyleSheet } from 'react-native';
import Colors from './Colors';
import { floatingCart, headerRow } from './screenParts';

/** For lists of records under a title row, with a round button that adds one and a bar for what is done to several. */
const orderListStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#F2F5F8' },
  header: { ...headerRow, gap: 10 },
  bottomBar: { width: '100%', flexDirection: 'row', gap: 10, padding: 10, backgroundColor: Colors.snow },
  floatingButton: { ...floatingCart.shoppingCart, ...floatingCart.shoppingCartContainer },
});

export default orderListStyles;
