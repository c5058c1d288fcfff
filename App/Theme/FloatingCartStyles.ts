import { StyleSheet } from 'react-native';
import { floatingCart } from './screenParts';

/** For screens that place the floating cart button themselves. */
const FloatingCartStyles = StyleSheet.create(floatingCart);

export default FloatingCartStyles;
