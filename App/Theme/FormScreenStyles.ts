import { StyleSheet } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';
import Metrics from './Metrics';
import { commentInput, floatingCart, headerRow, headerSides, productBlock, screen } from './screenParts';

/** For form and detail screens. */
const FormScreenStyles = {
  ...StyleSheet.create({
    container: screen,
    headerView: { ...headerRow, zIndex: 1 },
    ...headerSides,
    commentInput,
    ...floatingCart,
  }),
  productItem: StyleSheet.create({
    ...productBlock,
    productButton: {
      height: 32,
      paddingHorizontal: 14,
      borderRadius: 16,
      justifyContent: 'center',
      backgroundColor: Colors.primary,
    },
    productButtonText: { fontSize: Fonts.size.small, color: Colors.snow },
    productEditButton: { padding: 6 },
    footer: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      marginTop: 10,
      paddingTop: 10,
      borderTopWidth: Metrics.hairlineWidth,
      borderTopColor: Colors.darkBorder,
    },
    footerDivition: {
      width: Metrics.hairlineWidth,
      height: 16,
      marginHorizontal: 12,
      backgroundColor: Colors.steel,
    },
    itemEmpty: { width: '50%' },
  }),
};

export default FormScreenStyles;
