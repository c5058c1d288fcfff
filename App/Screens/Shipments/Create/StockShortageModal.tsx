/*
 * Lists the variants that a refused shipment lacks, numbered from 1, in a dialog that closes by
 * its button or through the dimmed screen around it. Whether it is visible is up to the parent.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Modal } from '@/Components/Modal';
import { DimmedScreen } from '@/Components/Sheets/DimmedScreen';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';

type Props = {
  visible: boolean;
  /** The codes of the variants, parted by commas. */
  ext?: string;
  onClose: () => void;
};

/** Tells which samples a shipment that leaves at once can't have. */
export function StockShortageModal({ visible, ext, onClose }: Props) {
  // Splitting '' would give one empty entry and show "1. ", hence the test.
  const codes = ext ? ext.split(',') : [];
  // The height grows with the list up to a limit: 2 codes allow 150, 12 reach 400, and beyond that
  // the list scrolls. Codes serve as keys, so they have to differ.
  return (
    <Modal visible={visible} onClose={onClose}>
      <DimmedScreen close={onClose}>
        <View style={styles.box}>
          <Text role="heading" style={styles.title}>
            下列样品库存不足
          </Text>
          <View style={{ maxHeight: Math.min(25 * codes.length + 100, 400) }}>
            <ScrollView contentContainerStyle={styles.codes}>
              {codes.map((code, index) => (
                <Text key={code} style={styles.code}>{`${index + 1}. ${code}`}</Text>
              ))}
            </ScrollView>
            <Button title="确认" look="ghost" onPress={onClose} foot style={styles.button} />
          </View>
        </View>
      </DimmedScreen>
    </Modal>
  );
}

/**
 * A code's 20 and the gap of 5 make up the 25 reckoned for each code above.
 */
const styles = StyleSheet.create({
  box: { width: '65%', borderRadius: 12, overflow: 'hidden', backgroundColor: Colors.snow },
  title: { paddingVertical: 15, textAlign: 'center', fontSize: Fonts.size.medium, color: Colors.black },
  codes: { paddingHorizontal: 20, paddingBottom: 12, gap: 5 },
  code: { ...Texts.body, minHeight: 20, lineHeight: 20 },
  button: { borderWidth: 0, borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.steel },
});
