/*
 * Lists the contacts of a factory as cards beneath a navigation bar. They are read from the
 * factory's own query, not from one for contacts, so that query also stands for the state of the
 * list. Without a factory `allRows` gets undefined for the rows.
 */
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { ContactCard } from '@/Screens/Customers/ContactCard';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { fetchFactoryById } from '../factoryQueries';

/** Whom to call at a factory. */
export const FactoryContacts = withData([fetchFactoryById], function FactoryContacts({ factory: query }) {
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="工厂联系人" />
      <PaginatedList
        {...allRows(query, query.factory?.contacts)}
        renderItem={(contact) => (
          <View style={{ marginTop: 10, marginHorizontal: 10 }}>
            <ContactCard contact={contact} of="Factory" />
          </View>
        )}
      />
    </View>
  );
});
