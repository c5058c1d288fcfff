import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/** Status bars of iPhones without a notch are 20 high. */
const hasNotch = Platform.OS === 'ios' && (initialWindowMetrics?.insets.top ?? 0) > 20;

/** The first value on an iPhone with a notch, the second on every other device. */
export function ifIphoneX<T, U>(notched: T, other: U): T | U {
  return hasNotch ? notched : other;
}
