import { StyleSheet } from 'react-native';
import { StandIn } from '@/Components/StandIn';
import type { Press } from '@/Store/press';

type Props = { onRetry: Press };

/** Stands in for the menu of a role that may open nothing. */
export function NothingPermitted({ onRetry }: Props) {
  return (
    <StandIn
      caption="还没有可用的功能"
      text="请联系管理员为您的角色开通，或稍后再来看看"
      action={{ title: '刷新', onPress: onRetry }}
      style={styles.area}
    />
  );
}

const styles = StyleSheet.create({ area: { flex: 1, paddingTop: 20 } });
