import { StyleSheet } from 'react-native';
import { type SheetAction, SheetActions } from './SheetActions';
import { SlidingSheet } from './SlidingSheet';
import { useVisible } from './useVisible';

type Props = {
  visible: boolean;
  data?: readonly SheetAction[];
  /** Leaves the closing to the screen. */
  onClose?: () => void;
  /** The sheet has left the screen. */
  onModalHide?: () => void;
};

/** Actions to choose from, at the bottom of the screen. */
export function ActionSheetModal({ visible, data, onClose, onModalHide }: Props) {
  const { open, close } = useVisible(visible, onClose);
  return (
    <SlidingSheet visible={open} onPressBeside={close} onBack={close} onHidden={onModalHide}>
      <SheetActions data={data} close={close} style={styles.actions} />
    </SlidingSheet>
  );
}

const styles = StyleSheet.create({ actions: { paddingTop: 10 } });
