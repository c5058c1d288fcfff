import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { EmptyPicture } from '@/Images/EmptyPicture';
import { Colors } from '@/Theme/Themes';

type Props = { onRetry: () => unknown };

/** Stands in for the menu of a role that may open nothing. */
export function NothingPermitted({ onRetry }: Props) {
  return (
    <View style={styles.area}>
      <EmptyPicture />
      <Text style={styles.caption}>还没有可用的功能</Text>
      <Text style={styles.text}>请联系管理员为您的角色开通，或稍后再来看看</Text>
      <Button title="刷新" look="ghost" icon="refresh" onPress={onRetry} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', paddingTop: 20, backgroundColor: Colors.snow },
  caption: { marginTop: -30, fontSize: 18, color: '#2B2B37' },
  text: { marginTop: 10, fontSize: 14, color: '#59616F' },
  button: { marginTop: 20, minWidth: 120 },
});
