/*
 * Style sheets and option objects that headers and header buttons share. The sheets are created
 * once, when the module loads. The object exported at the end gathers them under one name, built
 * from two small helpers that several headers spread.
 */
import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import Colors from './Colors';
import Fonts from './Fonts';
import Metrics from './Metrics';
import NewColors from './NewColors';

/**
 * Elevation draws the shadow on Android, shadowOpacity on iOS, so both must be zero for a header
 * without a shadow on either.
 */
const flat = { elevation: 0, shadowOpacity: 0 };

/**
 * Leaves out headerStyle, which the two headers that spread this add with their own background.
 */
const coloured = {
  headerTitleStyle: { textAlign: 'center', color: Colors.snow },
  headerTintColor: Colors.snow,
} as const;

/**
 * The fixed height of 90 includes the top padding: with 32 there are 58 left for the row, with 16
 * there are 74. A dot is round because its radius is half its side, as 11 is of 22, so change the
 * two together. noticeDotView has only a minimum width and grows with its number.
 */
const tabHeaderStyles = StyleSheet.create({
  header: {
    width: '100%',
    height: 90,
    paddingTop: ifIphoneX(32, 16),
    paddingHorizontal: Metrics.marginHorizontal,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.06)',
    zIndex: 1,
  },
  headerTitleView: { flex: 1, justifyContent: 'center' },
  headerTitle: { fontSize: Fonts.size.h4, fontWeight: 'bold', color: Colors.black },
  centerHeaderTitle: {
    flex: 1,
    fontSize: Fonts.size.h4,
    fontWeight: 'bold',
    color: Colors.black,
    textAlign: 'center',
  },
  headerAvatar: { width: 25, height: 25 },
  dotView: {
    position: 'absolute',
    right: 1,
    top: 10,
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.redDot,
  },
  dotNumber: { color: 'white', fontSize: 12 },
  noticeDotViewNoText: {
    position: 'absolute',
    right: 7,
    top: 5,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: NewColors.redDot,
  },
  noticeDotView: {
    position: 'absolute',
    left: 17,
    top: 9,
    minWidth: 16,
    paddingHorizontal: 5,
    borderRadius: 8,
    alignItems: 'center',
    backgroundColor: NewColors.redDot,
  },
  noticeDotText: { fontSize: 12, color: Colors.snow },
});

/**
 * Both buttons take their side margin from Metrics.marginVertical, so a change to that vertical
 * spacing also moves them sideways.
 */
const ApplicationStyles = {
  TabBarStyles: {},
  tabHeaderStyles,
  stackHeaderStyles: {
    headerStyle: { backgroundColor: 'white', ...flat },
    headerTitleStyle: { textAlign: 'center', fontSize: 15, color: Colors.black, fontWeight: 'normal' },
    headerTintColor: Colors.primary,
  } as const,
  primaryHeaderStyles: { ...coloured, headerStyle: { backgroundColor: Colors.primary, ...flat } },
  activeHeaderStyles: { ...coloured, headerStyle: { backgroundColor: Colors.fire, ...flat } },
  rightButton: StyleSheet.create({
    container: { marginRight: Metrics.marginVertical },
    text: { color: Colors.primary, fontSize: 14 },
  }),
  leftButton: StyleSheet.create({
    container: { marginLeft: Metrics.marginVertical },
    text: { color: Colors.primary },
  }),
};

export default ApplicationStyles;
