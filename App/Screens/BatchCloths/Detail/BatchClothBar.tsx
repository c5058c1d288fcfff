import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import { Colors, Metrics } from '@/Theme/Themes';
import type { MainAction } from './useBatchClothActions';

type Props = { cloth: FullBatchClothFragment; main: MainAction | undefined };

/** What is done most with a roll, in reach of the thumb. */
export function BatchClothBar({ cloth, main }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [printing, setPrinting] = useState(false);
  const [printVisible, setPrintVisible] = useState(false);
  const close = () => setPrintVisible(false);
  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottom }]}>
      {main && <Button look="ghost" {...main} style={styles.button} />}
      <Button
        title="补打不干胶"
        busyTitle="补打中…"
        busy={printing}
        onPress={() => setPrintVisible(true)}
        style={styles.button}
      />
      <PrintBatchClothModal
        batchCloth={cloth}
        visible={printVisible}
        onSubmit={close}
        onClose={close}
        printState={setPrinting}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flex: 1 },
});
