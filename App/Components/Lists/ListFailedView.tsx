import { StyleSheet, Text, View } from 'react-native';
import { NetworkErrorPicture } from '@/Images/NetworkErrorPicture';
import { Button } from '../Button';

type Props = { onRetry: () => unknown };

/** Stands in for rows that could not be loaded. */
export function ListFailedView({ onRetry }: Props) {
  return (
    <View style={styles.area}>
      <NetworkErrorPicture />
      <Text style={styles.caption}>加载失败</Text>
      <Text style={styles.text}>请检查网络后重试</Text>
      <Button title="重试" look="ghost" icon="refresh" onPress={onRetry} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', paddingVertical: 40, backgroundColor: 'white' },
  caption: { marginTop: 10, fontSize: 18, color: '#2B2B37' },
  text: { marginTop: 10, fontSize: 14, color: '#59616F' },
  button: { marginTop: 20, minWidth: 120 },
});
