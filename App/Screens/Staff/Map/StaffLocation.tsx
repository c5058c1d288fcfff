/*
 * Shows where the staff were seen last: as markers on a map if `MAP_URL` is set, otherwise as a
 * list of names with coordinates and age. Both ways draw from the same traces, which are filtered
 * and given new ids once per render. The map alone needs the centre from the route's parameters.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { inDegrees } from '@/Components/Map/mercator';
import { type Marker, TileMap } from '@/Components/Map/TileMap';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import type { LatestTracesQuery } from '@/Data/generated/graphql';
import { hasRole } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { MAP_URL } from '@/Platform/settings';
import { paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Texts } from '@/Theme/Themes';
import timeAgo from '@/Utilities/timeAgo';
import { fetchLatestTraces } from '../queries';

type Trace = LatestTracesQuery['latestTraces'][number];

/** Not of the owners, nor of those who have left. */
const isShown = ({ operator, longitude, latitude }: Trace) =>
  !hasRole(operator, 'root') && !operator.leftAt && longitude != null && latitude != null;

/**
 * The `!` here and in `drawPlace` rest on `isShown`, which has to run first and lets no trace
 * without coordinates through. It compares with null and not for truth, because 0 is a valid
 * degree.
 */
const markerOf = ({ longitude, latitude, operator }: Trace): Marker => ({
  id: operator.id,
  longitude: longitude!,
  latitude: latitude!,
  title: operator.name,
});

/** Where somebody was seen last, for an app without a map. */
const drawPlace = ({ longitude, latitude, createdAt, operator }: Trace) => (
  <View style={styles.row}>
    <Text style={styles.name}>{operator.name}</Text>
    <View style={styles.place}>
      <Text style={styles.degrees}>{inDegrees({ longitude: longitude!, latitude: latitude! })}</Text>
      {createdAt && <Text style={styles.time}>{timeAgo(createdAt)}</Text>}
    </View>
  </View>
);

/** Where the staff were seen last. */
export const StaffLocation = withData(
  [fetchLatestTraces],
  function StaffLocation({ latestTraces: query, route }) {
    // The operator's id replaces the trace's own, so a row stays the same one when its person gets
    // a newer trace. That needs at most one trace per person in the answer. Without an answer
    // `traces` stays undefined, which leads to `MissingRecord` on the map's side; an empty list
    // instead gives a map without markers.
    const traces = query.latestTraces?.filter(isShown).map((trace) => ({ ...trace, id: trace.operator.id }));
    // Opened without a position, the map is centred on 0, 0.
    const { longitude = 0, latitude = 0 } = paramsOf<'StaffLocation'>(route);
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="员工位置" />
        {!MAP_URL ? (
          <PaginatedList {...allRows(query, traces)} renderItem={drawPlace} />
        ) : traces ? (
          <TileMap address={MAP_URL} centre={{ longitude, latitude }} markers={traces.map(markerOf)} />
        ) : (
          <MissingRecord query={query} />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { ...ListScreenStyles.row, minHeight: 60 },
  name: { ...Texts.large, flex: 1 },
  place: { alignItems: 'flex-end', gap: 4 },
  degrees: Texts.quiet,
  time: Texts.note,
});
