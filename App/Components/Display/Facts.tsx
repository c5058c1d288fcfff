import { isValidElement, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Texts } from '@/Theme/Themes';

/** What is missing is left out; a fact without a value stays. */
export type Fact = readonly [label: string, value: ReactNode] | false | null | undefined | '' | 0;

/** What is known of a record or of one of its lines, a row for each. */
export const Facts = ({ facts }: { facts: readonly Fact[] }) => (
  <View style={styles.facts}>
    {facts.map(
      (fact, index) =>
        !!fact && (
          <View key={`${index} ${fact[0]}`} style={styles.row}>
            <Text style={styles.label}>{fact[0]}</Text>
            {isValidElement(fact[1]) ? fact[1] : <Text style={styles.value}>{fact[1]}</Text>}
          </View>
        ),
    )}
  </View>
);

const styles = StyleSheet.create({
  facts: { gap: 6 },
  row: { flexDirection: 'row' },
  // The values of most rows begin below each other.
  label: { ...Texts.quietParagraph, flexShrink: 0, minWidth: 78 },
  // Browsers don't break a long number unless it may be narrower than itself.
  value: { ...Texts.paragraph, flex: 1, minWidth: 0 },
});
