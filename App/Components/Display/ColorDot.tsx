import { StyleSheet, View } from 'react-native';

/** The colour with which a record is marked. */
export const ColorDot = ({ color }: { color: string | null | undefined }) =>
  color ? <View style={[styles.dot, { backgroundColor: color }]} /> : null;

const styles = StyleSheet.create({ dot: { width: 18, height: 18, borderRadius: 9 } });
