import { StyleSheet, Text, View } from 'react-native';

type Props = { text: string; color: string };

/** One sign in the corner of a roll's tile, such as "剪" on one that was cut. */
export const TileMark = ({ text, color }: Props) => (
  <View style={[styles.mark, { backgroundColor: color }]}>
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  mark: {
    position: 'absolute',
    top: -4,
    right: -3,
    width: 15,
    height: 15,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  text: { fontSize: 10, lineHeight: 14, color: 'white' },
});
