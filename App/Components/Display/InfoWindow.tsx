/*
 * Opens a window over the dimmed screen with a dark head, a scrolling list of rows and a round
 * close button below. The caller owns whether it is visible: the modal, the dimmed screen and the
 * button are all handed the same onClose, and nothing here hides the window by itself. The rows
 * are drawn by InfoRows, which shows long values whole.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { Modal } from '../Modal';
import { DimmedScreen } from '../Sheets/DimmedScreen';
import { InfoRows } from './InfoRow';

/**
 * For null or undefined InfoRow draws the label alone.
 */
export type Info = readonly [label: string, value: string | number | null | undefined];

type Props = {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** Lines below the title. */
  notes?: readonly string[];
  /** Those without a value stay, so that one sees what is unknown. */
  rows: readonly Info[];
};

/** All that is known of a record beside what its page shows. */
export function InfoWindow({ visible, onClose, title, notes = [], rows }: Props) {
  // Each note is its own key, so the notes of one window must differ from each other.
  return (
    <Modal visible={visible} onClose={onClose}>
      <DimmedScreen close={onClose}>
        <View style={styles.card}>
          <View style={styles.head}>
            <Text style={styles.title}>{title}</Text>
            {notes.map((note) => (
              <Text key={note} style={styles.note}>
                {note}
              </Text>
            ))}
          </View>
          <ScrollView style={styles.rows} contentContainerStyle={styles.inner}>
            <InfoRows rows={rows} />
          </ScrollView>
        </View>
        <IconButton
          name="close"
          label="关闭"
          size={22}
          color={Colors.snow}
          onPress={onClose}
          style={styles.close}
        />
      </DimmedScreen>
    </Modal>
  );
}

/**
 * The width is 88% of the parent until the cap of 420 takes over, at about 477. Hidden overflow
 * lets the dark head follow the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    width: '88%',
    maxWidth: 420,
    flexShrink: 1,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Colors.snow,
  },
  head: { gap: 6, padding: 18, backgroundColor: '#2F3B4C' },
  title: { fontSize: 20, fontWeight: 'bold', color: Colors.snow },
  note: { fontSize: Fonts.size.small, color: '#C9D1DB' },
  // A small phone has less room.
  rows: { maxHeight: 400, flexShrink: 1 },
  inner: { paddingHorizontal: 18, paddingVertical: 4 },
  close: {
    width: 44,
    height: 44,
    marginTop: 20,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: Colors.snow,
  },
});
