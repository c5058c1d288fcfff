import { StyleSheet } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';
import { productBlock } from './screenParts';

/** For the product cards of a draft. */
const ProductCardStyles = StyleSheet.create({
  ...productBlock,
  /** Hangs off the card's corner: the card must not clip it. */
  removeButton: { position: 'absolute', top: -20, right: -15 },
  fixedRemoveButton: { position: 'absolute', top: 5, right: 5, zIndex: 1 },
  darkLabel: { fontSize: Fonts.size.small, color: Colors.charcoal },
  darkValue: { fontSize: Fonts.size.small, color: Colors.content },
});

export default ProductCardStyles;
