import { type PropsWithChildren, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { SlidingSheet } from '../Sheets/SlidingSheet';
import { Touchable } from '../Touchable';
import { PickerPanel, type PickerPanelProps } from './PickerPanel';

type Props = PropsWithChildren<PickerPanelProps & { style?: StyleProp<ViewStyle> }>;

/** Opens a wheel at the bottom of the screen. Only its button reports; any other way out leaves the value. */
export function PickerSlot({ children, style, ...panel }: Props) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <Touchable onPress={() => setOpen(true)} style={[styles.slot, style]}>
        {children}
      </Touchable>
      <SlidingSheet visible={open} onPressBeside={close} besideLabel="关闭" onBack={close}>
        <PickerPanel {...panel} onClick={close} />
      </SlidingSheet>
    </>
  );
}

const styles = StyleSheet.create({ slot: { flex: 1, height: 45, justifyContent: 'center' } });
