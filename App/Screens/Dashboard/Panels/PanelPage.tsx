import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { DashboardBackdrop } from '@/Images/DashboardBackdrop';
import { Colors } from '@/Theme/Themes';

type Props = PropsWithChildren<{
  query: { loading: boolean; error?: Error };
  reload: () => unknown;
  /** Over the blue head, above the white card. */
  above?: ReactNode;
}>;

/** A panel without a ranking: a white card on the blue head of the page. */
export const PanelPage = ({ query, reload, above, children }: Props) => (
  <ScrollView
    style={styles.page}
    refreshControl={<RefreshControl refreshing={query.loading} onRefresh={() => void reload()} />}
  >
    <DashboardBackdrop />
    {above}
    <View style={styles.card}>
      {query.error && !query.loading ? <ListFailedView error={query.error} onRetry={reload} /> : children}
    </View>
  </ScrollView>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F0F4F9' },
  card: {
    marginHorizontal: 12,
    marginBottom: 20,
    paddingVertical: 16,
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
});
