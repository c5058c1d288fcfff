/*
 * Draws a touchable head for a customer: name, sellers and badges on the left, a hint and an arrow
 * on the right. It keeps no state and leaves it to `onPress` what a touch opens.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { RecordTitle } from '@/Components/Display/RecordCard';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { customerLevel } from '@/Utilities/optionConstants';

type Props = { customer: CustomerFragment; onPress: () => void };

/** Who the customer is, in sight on all pages. A touch tells the rest. */
export function CustomerHead({ customer, onPress }: Props) {
  // Undefined when no option has the customer's level, hence the optional access to its label
  // below.
  const level = customerLevel.find(({ value }) => value === customer.level);
  // Two sellers 甲 and 乙 give 甲、乙. Without any this is an empty string, and `!!` below turns it
  // into `false`, since React Native does not accept a bare string inside a `View`.
  const sellers = customer.connectors.map(({ name }) => name).join('、');
  return (
    <Touchable onPress={onPress} style={styles.head}>
      <View style={styles.texts}>
        <RecordTitle whole>{customer.name}</RecordTitle>
        {!!sellers && <Text style={styles.sellers}>对接人 {sellers}</Text>}
        <Badges
          badges={[
            [level?.label, 'blue'],
            [typeToLabel(customer.customerTypeLabel), 'orange'],
            ...customer.tags.map(({ name }) => [name] as const),
          ]}
        />
      </View>
      <Text style={styles.more}>全部资料</Text>
      <Icon name="ios-arrow-forward" size={16} color={Colors.primary} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  texts: { flex: 1, gap: 6 },
  sellers: Texts.quiet,
  more: { ...Texts.link, marginLeft: 6 },
});
