/*
 * Compares the platform once, at load; at most one of the three is true.
 */
import { Platform } from 'react-native';

export const isAndroid = Platform.OS === 'android';
export const isIos = Platform.OS === 'ios';
export const isBrowser = Platform.OS === 'web';
