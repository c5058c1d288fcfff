/*
 * Draws a small window of report settings over a dimmed screen, plus the list of switches that can
 * fill it. The holder decides through `visible` whether it shows; the modal, the dimmed screen and
 * the close button all get the same onClose. Nothing is gathered up for a final confirmation, as
 * each switch calls its own onChange.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { ToggleField } from '../Inputs/ToggleField';
import { Modal } from '../Modal';
import { MoreBelow } from '../MoreBelow';
import { DimmedScreen } from '../Sheets/DimmedScreen';

type Props = {
  visible: boolean;
  onClose: () => void;
  title?: string;
  width?: number;
  children: ReactNode;
};

/** What a report shows, chosen above it. Each choice counts at once. */
export function DisplaySettingsModal({ visible, onClose, title = '', width = 225, children }: Props) {
  // The empty view at the end of the header is as wide as the close icon, 22, which keeps the
  // title in the middle of the card.
  return (
    <Modal visible={visible} animationType="none" onClose={onClose}>
      <DimmedScreen close={onClose}>
        <View style={[styles.card, { width }]}>
          <View style={styles.header}>
            <IconButton name="close" size={22} color={Colors.primary} onPress={onClose} />
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
            <View style={styles.side} />
          </View>
          {children}
        </View>
      </DimmedScreen>
    </Modal>
  );
}

type Switches = {
  switches: readonly { label: string; checked: boolean; onChange: (on: boolean) => void }[];
};

/** The rows of such a window. */
export function DisplaySwitches({ switches }: Switches) {
  // The label doubles as the React key, so labels must differ within one list. Six rows of 50 fill
  // the maximum height of 300; from the seventh on, the rest lies below the edge.
  return (
    <MoreBelow style={styles.switches}>
      {switches.map((each) => (
        <View key={each.label} style={styles.row}>
          <ToggleField {...each} />
        </View>
      ))}
    </MoreBelow>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 5, overflow: 'hidden', backgroundColor: Colors.snow },
  header: { height: 40, paddingHorizontal: 9, flexDirection: 'row', alignItems: 'center' },
  title: { ...Texts.body, flex: 1, textAlign: 'center' },
  side: { width: 22 },
  switches: { maxHeight: 300 },
  row: {
    height: 50,
    justifyContent: 'center',
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
});
