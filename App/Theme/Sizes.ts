import { Dimensions, PixelRatio, StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isAndroid } from '@/Platform/platform';

const { width, height } = Dimensions.get('window');

/** The newer screens are drawn on a canvas of 375 × 677 and scaled to the phone. */
export const rem = Number((width / 375).toFixed(6));

const Sizes = {
  rem,
  scale: rem,
  heightScale: height / 677,
  width: Math.trunc(0.99 * width),
  height: Math.trunc(0.99 * height),
  pixelRatio: PixelRatio.get(),
  borderWidth: StyleSheet.hairlineWidth,
  ifIphoneX,
  headHeight: isAndroid
    ? { height: 45 }
    : ifIphoneX({ height: 98, paddingTop: 44 }, { height: 74, paddingTop: 20 }),
};

export default Sizes;
