import { StyleSheet, Text, View } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';

/** Stands in the place of a page that the user's role may not see. */
export function NoAccess() {
  return (
    <View style={styles.page}>
      <Text style={styles.text}>您无权查看此页面</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.snow },
  text: Texts.name,
});
