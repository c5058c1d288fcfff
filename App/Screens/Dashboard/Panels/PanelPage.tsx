import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { MissingRecord } from '@/Components/MissingRecord';
import { DashboardBackdrop } from '@/Images/DashboardBackdrop';
import { Colors, Shades } from '@/Theme/Themes';

type Props = PropsWithChildren<{
  query: { loading: boolean; error?: Error };
  reload: () => unknown;
  /** The figures of the panel have come. */
  ready: boolean;
  /** Over the blue head, above the white card. */
  above?: ReactNode;
}>;

/** A panel without a ranking: a white card on the blue head of the page. */
export const PanelPage = ({ query, reload, ready, above, children }: Props) => (
  <ScrollView
    style={styles.page}
    refreshControl={<RefreshControl refreshing={query.loading} onRefresh={() => void reload()} />}
  >
    <DashboardBackdrop />
    {above}
    <View style={styles.card}>
      {ready ? children : <MissingRecord query={{ ...query, refetch: reload }} />}
    </View>
  </ScrollView>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Shades.page },
  card: {
    marginHorizontal: 12,
    marginBottom: 20,
    paddingVertical: 16,
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
});
