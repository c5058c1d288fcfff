/*
 * Draws a fixed row with a spinner and a short text while more of a list is loading; it takes no
 * props and keeps no state.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Theme/Themes';

export function ListLoadingMoreView() {
  return (
    <View style={styles.row}>
      <ActivityIndicator size="small" color={Colors.primary} />
      <Text style={styles.text}>正在加载更多...</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { marginLeft: 10, color: Colors.description },
});
