import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';

export function SectionTitle({ children }: { children: string }) {
  return (
    <Text accessibilityRole="header" style={styles.title}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: {
    paddingHorizontal: 15,
    paddingTop: 16,
    paddingBottom: 8,
    fontSize: Fonts.size.small,
    color: Colors.description,
  },
});
