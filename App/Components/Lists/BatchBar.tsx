import { StyleSheet, View } from 'react-native';
import orderListStyles from '@/Theme/orderListStyles';
import { Button } from '../Button';

type Props = {
  /** What is done to the selected records, such as "作废". */
  title: string;
  count: number;
  busy: boolean;
  onSubmit: () => unknown;
  /** Ends the selection. */
  onClose: () => void;
};

/** Below a list in which records are being selected. */
export const BatchBar = ({ title, count, busy, onSubmit, onClose }: Props) => (
  <View style={orderListStyles.bottomBar}>
    <Button title="取消" look="ghost" disabled={busy} onPress={onClose} style={styles.button} />
    <Button
      title={`${title} ( ${count} )`}
      busy={busy}
      disabled={!count}
      onPress={onSubmit}
      style={styles.button}
    />
  </View>
);

const styles = StyleSheet.create({ button: { flex: 1 } });
