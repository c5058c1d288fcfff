/*
 * Spacings, bar heights and image sizes as plain numbers, some of them chosen by platform or
 * worked out from the window when the module loads.
 */
import { Dimensions, StyleSheet } from 'react-native';
import { isIos } from '@/Platform/platform';

/**
 * The smaller side becomes screenWidth, but scannerRectWidth takes the width as reported: 375
 * gives 337.5, cut to 337.
 */
const { width, height } = Dimensions.get('window');

/** Measured once, for the phone held upright: turning it afterwards changes nothing. */
const Metrics = {
  hairlineWidth: StyleSheet.hairlineWidth,
  marginHorizontal: 10,
  marginVertical: 10,
  section: 25,
  baseMargin: 10,
  doubleBaseMargin: 20,
  smallMargin: 5,
  doubleSection: 50,
  horizontalLineHeight: 1,
  screenWidth: Math.min(width, height),
  screenHeight: Math.max(width, height),
  scannerRectWidth: Math.trunc(0.9 * width),
  navBarHeight: isIos ? 64 : 54,
  searchBarHeight: isIos ? 44 : 34,
  buttonRadius: 4,
  workSubtitlePaddingTop: 22,
  workSubtitlePaddingLeft: 27,
  gridItemsSize: 65,
  icons: { tiny: 15, small: 20, medium: 30, large: 45, xl: 50 },
  images: { small: 20, medium: 40, large: 60, logo: 200 },
};

export default Metrics;
