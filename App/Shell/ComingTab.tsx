import { StyleSheet } from 'react-native';
import { StandIn } from '@/Components/StandIn';
import type { Screen } from '@/Store/nav';

const topics: Record<string, string> = {
  DashboardTab: '销售、库存和财务大盘',
};

/** Stands in for a main tab until its screen is there. */
export function ComingTab({ route }: Screen) {
  return <StandIn caption="敬请期待" text={`${topics[route.name]}即将上线`} style={styles.page} />;
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
