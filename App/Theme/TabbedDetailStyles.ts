/*
 * Styles for a page with a tab bar and a row of link buttons, which share the width equally
 * through flex.
 */
import { StyleSheet } from 'react-native';
import Colors from './Colors';
import FormScreenStyles from './FormScreenStyles';
import Shades from './Shades';

/** For detail pages whose content lies under tabs. */
const TabbedDetailStyles = {
  ...StyleSheet.create({
    container: FormScreenStyles.container,
    tabBar: { backgroundColor: Colors.snow },
    tabContent: { flex: 1 },
  }),

  header: StyleSheet.create({
    buttons: {
      flexDirection: 'row',
      paddingVertical: 8,
      paddingHorizontal: 12,
      backgroundColor: Colors.snow,
    },
    linkWrap: {
      flex: 1,
      height: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: Shades.azure,
    },
    link: { flexShrink: 1, fontSize: 14, color: Colors.snow },
    linkDivision: { position: 'absolute', right: 0, width: 1, height: 16, backgroundColor: Colors.snow },
  }),
};

/**
 * linkDivision is positioned absolutely, so it takes no width from the link; centred in 44, its 16
 * leave 14 above and below.
 */
export default TabbedDetailStyles;
