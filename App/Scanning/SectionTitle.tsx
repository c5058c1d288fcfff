/*
 * Draws the title of a section in quiet text, marked as a header for screen readers.
 */
import { StyleSheet, Text } from 'react-native';
import { Texts } from '@/Theme/Themes';

export function SectionTitle({ children }: { children: string }) {
  return (
    <Text accessibilityRole="header" style={styles.title}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: { ...Texts.quiet, paddingHorizontal: 15, paddingTop: 16, paddingBottom: 8 },
});
