import { StyleSheet } from 'react-native';
import { NetworkErrorPicture } from '@/Images/NetworkErrorPicture';
import { StandIn } from '../StandIn';

type Props = { onRetry: () => unknown };

/** A retry that fails leaves everything as it is. */
async function attempt(retry: () => unknown) {
  try {
    await retry();
  } catch {}
}

/** Stands in for rows that could not be loaded. */
export function ListFailedView({ onRetry }: Props) {
  return (
    <StandIn
      picture={<NetworkErrorPicture />}
      caption="加载失败"
      text="请检查网络后重试"
      action={{ title: '重试', onPress: () => attempt(onRetry) }}
      style={styles.area}
    />
  );
}

const styles = StyleSheet.create({ area: { height: 1000, paddingTop: 40 } });
