/*
 * Styles for a list with a row of types above it and an add bar at the bottom edge. The bar is
 * positioned absolutely, so it takes no room in the layout and lies over what is beneath.
 */
import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import Colors from './Colors';
import Fonts from './Fonts';
import Metrics from './Metrics';
import { screen } from './screenParts';

/** For screens that list a draft's products over a bar that adds one more. */
const ProductListScreenStyles = StyleSheet.create({
  container: screen,
  newList: { flex: 1, padding: Metrics.marginHorizontal },
  list: { flex: 1 },
  typeSelector: { height: 40, flexDirection: 'row', backgroundColor: Colors.snow },
  type: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  active: { borderBottomColor: Colors.primary },
  textActive: { color: Colors.primary },
  addProductWrap: { width: '100%' },
  addProduct: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    height: ifIphoneX(68, 48),
    paddingBottom: ifIphoneX(20, 0),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.snow,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.06)',
  },
  addProductIcon: { marginRight: 6 },
  addProductText: { fontSize: Fonts.size.medium, color: Colors.primary },
});

/**
 * An unchosen type has a transparent line of 2, so active only colours it and nothing shifts. The
 * bar's 68 less 20 of padding leaves the same 48 as the bar without padding.
 */
export default ProductListScreenStyles;
