import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';

/** Says what to scan while nothing has been. */
export const ScanHint = ({ children }: { children: string }) => <Text style={styles.hint}>{children}</Text>;

const styles = StyleSheet.create({
  hint: { marginTop: 72, textAlign: 'center', fontSize: Fonts.size.regular, color: Colors.label },
});
