/*
 * Shows the contacts and addresses of a customer on one scrolling page. The order of the addresses
 * carries meaning, so making one the default is done by sending a new order. In an approval the
 * cards are told so and the button is left out.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import { TextButton } from '@/Components/TextButton';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { Fonts, Texts } from '@/Theme/Themes';
import { AddressCard } from '../AddressCard';
import { ContactCard } from '../ContactCard';
import { batchSortAddresses } from '../contactQueries';
import type { Props } from './customerTabs';

/** Whom to call, and where the goods go. The first address is the default one. */
export const CustomerPeople = withData(
  [batchSortAddresses, props<Props>()],
  function CustomerPeople({ customer, isAuditing = false, ...change }) {
    const { addresses, contacts } = customer;
    // One submit serves all the buttons, so `submitting` disables every one of them and two orders
    // cannot cross.
    const { submit: putFirst, submitting } = useSubmit({
      doubt: false,
      send: (id: string) => {
        // The full order is sent, not just the moved id: with 1, 2, 3 and a press on 3 it is 3, 1,
        // 2. The filter keeps the id from appearing twice.
        const others = addresses.map((each) => each.id).filter((other) => other !== id);
        return change.batchSortAddresses({ variables: { input: { ids: [id, ...others] } } });
      },
    });

    return (
      <ScrollView contentContainerStyle={styles.page}>
        <Text style={styles.section}>{`联系人 ( ${contacts.length} )`}</Text>
        {contacts.map((each) => (
          <ContactCard key={each.id} contact={each} isAuditing={isAuditing} />
        ))}
        <Text style={styles.section}>{`地址 ( ${addresses.length} )`}</Text>
        {addresses.map((each, rank) => (
          <AddressCard key={each.id} address={each} isDefault={rank === 0} isAuditing={isAuditing}>
            {rank > 0 && !isAuditing && (
              <TextButton
                title="设为默认"
                fontSize={Fonts.size.small}
                disabled={submitting}
                onPress={sends('batchSortAddresses', () => putFirst(each.id))}
              />
            )}
          </AddressCard>
        ))}
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  page: { paddingHorizontal: 10, paddingBottom: 35 },
  section: { ...Texts.quiet, marginTop: 14, marginBottom: 8, marginHorizontal: 5 },
});
