import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';

/** Stands in a list that the user fills, and says how he begins. */
export const ListHint = ({ children }: { children: string }) => <Text style={styles.hint}>{children}</Text>;

const styles = StyleSheet.create({
  hint: { marginTop: 80, fontSize: Fonts.size.regular, textAlign: 'center', color: Colors.label },
});
