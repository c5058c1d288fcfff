import { type PropsWithChildren, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';
import { PickerPanel, type PickerPanelProps, PickerPanelStyles } from './PickerPanel';

/** Opens a wheel at the bottom of the screen. Only its button reports; any other way out leaves the value. */
export function PickerSlot({ children, ...panel }: PropsWithChildren<PickerPanelProps>) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <Touchable onPress={() => setOpen(true)} style={styles.slot}>
        {children}
      </Touchable>
      <Modal visible={open} animationType="none" onClose={close}>
        <Pressable aria-label="关闭" onPress={close} style={PickerPanelStyles.modalView} />
        <PickerPanel {...panel} onClick={close} />
      </Modal>
    </>
  );
}

const styles = StyleSheet.create({ slot: { flex: 1, height: 45, justifyContent: 'center' } });
