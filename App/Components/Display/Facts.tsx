import { isValidElement, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Fonts, Texts } from '@/Theme/Themes';
import { withUnits } from './withUnits';

/** What is missing is left out; a fact without a value stays. */
export type Fact = readonly [label: string, value: ReactNode] | false | null | undefined | '' | 0;

/** A longer label stands out by itself: on a small phone it would leave the values of all others no room. */
const mostLetters = 8;

/** The values begin below each other, behind the longest label. */
function widthOfLabels(facts: readonly Fact[]) {
  const letters = facts.map((fact) => (fact ? fact[0].length : 0)).filter((count) => count <= mostLetters);
  return Math.max(0, ...letters) * Fonts.size.small + 8;
}

/** What is known of a record or of one of its lines, a row for each. */
export function Facts({ facts }: { facts: readonly Fact[] }) {
  const minWidth = widthOfLabels(facts);
  return (
    <View style={styles.facts}>
      {facts.map(
        (fact, index) =>
          !!fact && (
            <View key={`${index} ${fact[0]}`} style={styles.row}>
              <Text style={[styles.label, { minWidth }]}>{fact[0]}</Text>
              {isValidElement(fact[1]) ? fact[1] : <Text style={styles.value}>{withUnits(fact[1])}</Text>}
            </View>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 6 },
  row: { flexDirection: 'row' },
  label: { ...Texts.quietParagraph, flexShrink: 0 },
  // Browsers don't break a long number unless it may be narrower than itself.
  value: { ...Texts.paragraph, flex: 1, minWidth: 0 },
});
