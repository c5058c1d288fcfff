/*
 * Keeps the button's place on the screen apart from its look, so a screen can use them on two
 * nested views or merge them into one.
 */
import { StyleSheet } from 'react-native';
import Colors from './Colors';

/** For screens with a round button over their list. */
const FloatingCartStyles = StyleSheet.create({
  shoppingCartContainer: { position: 'absolute', right: 20, bottom: 70, zIndex: 10 },
  shoppingCart: {
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
    boxShadow: '0 4px 10px rgba(16, 142, 233, 0.35)',
  },
});

export default FloatingCartStyles;
