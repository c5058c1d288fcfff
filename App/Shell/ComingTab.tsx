import { StyleSheet } from 'react-native';
import { StandIn } from '@/Components/StandIn';

/** Stands in for the dashboard until its screen is there. */
export const ComingTab = () => (
  <StandIn caption="敬请期待" text="销售、库存和财务大盘即将上线" style={styles.page} />
);

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
