/*
 * Draws the areas as tabs to swipe between, and under each tab a list with one card for each place
 * of that area. A card shows the label and value pairs that its place brings along, so the caller
 * decides what is told of a place. Pressing a card hands the whole place back through `onPress`.
 * The query serves twice: for the notice when there are no areas, and for the list on a page.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { MissingRecord } from '@/Components/MissingRecord';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { Touchable } from '@/Components/Touchable';
import { Colors, Texts } from '@/Theme/Themes';

type Place = {
  id: string;
  name: string;
  rows: readonly (readonly [label: string, value: string | number])[];
};

type Props = {
  /** Absent until they are there: then the query tells why. */
  areas?: readonly { id: string; name: string; places: readonly Place[] }[];
  query: Parameters<typeof MissingRecord>[0]['query'];
  onPress: (place: Place) => void;
};

/** The areas of a warehouse side by side, each with the places in it. */
export function PlaceTabs({ areas, query, onPress }: Props) {
  // An empty array ends here too, so the tabs below have at least one page.
  if (!areas?.length) return <MissingRecord query={query} />;
  // The label is also the React key, so the labels within one place must differ.
  const drawPlace = (place: Place) => (
    <Touchable onPress={() => onPress(place)} style={styles.card}>
      {place.rows.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </Touchable>
  );
  // The title counts the places: an area A with 12 of them reads "A ( 12 )". A fourth area turns
  // `shared` off.
  return (
    <View style={styles.page}>
      <SwipeTabs
        shared={areas.length <= 3}
        pages={areas.map(({ id, name, places }) => ({
          id,
          title: `${name} ( ${places.length} )`,
          page: <PaginatedList {...allRows(query, places)} renderItem={drawPlace} />,
        }))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  card: {
    marginTop: 10,
    marginHorizontal: 10,
    padding: 10,
    paddingBottom: 5,
    borderRadius: 10,
    backgroundColor: Colors.snow,
  },
  row: { flexDirection: 'row', marginBottom: 5 },
  label: { ...Texts.label, width: 76, lineHeight: 22 },
  value: { ...Texts.body, flex: 1, lineHeight: 22 },
});
