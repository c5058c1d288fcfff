import { StyleSheet } from 'react-native';
import { NoAnswer } from '@/Data/RequestError';
import { NetworkErrorPicture } from '@/Images/NetworkErrorPicture';
import { StandIn } from '../StandIn';

type Props = {
  /** Why, if that is known: what the server refuses is told in its own words. */
  error: Error | undefined;
  onRetry: () => unknown;
};

/** Stands in for rows that could not be loaded. */
export function ListFailedView({ error, onRetry }: Props) {
  const refused = !!error && !(error instanceof NoAnswer);
  const retry = async () => {
    try {
      await onRetry();
    } catch {
      // A try that fails is shown here again, too.
    }
  };
  return (
    <StandIn
      picture={refused ? undefined : <NetworkErrorPicture />}
      caption="加载失败"
      text={refused ? error.message : '请检查网络后重试'}
      action={{ title: '重试', onPress: retry }}
      style={styles.area}
    />
  );
}

const styles = StyleSheet.create({ area: { height: 1000, paddingTop: 40 } });
