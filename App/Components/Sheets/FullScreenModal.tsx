import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { isAndroid } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import { Modal } from '../Modal';
import { useScreenInsets } from '../ScreenInsets';

type Props = { visible: boolean; onLeave: () => void; children: ReactNode };

/** The whole screen, slid up for a choice. The back key leaves it. */
export function FullScreenModal({ visible, onLeave, children }: Props) {
  const { top, bottom } = useScreenInsets();
  return (
    <Modal visible={visible} transparent={false} animationType="slide" onClose={onLeave}>
      <KeyboardAvoidingView
        behavior="padding"
        // The padding is the keyboard's.
        style={[styles.window, { borderTopWidth: top, marginBottom: bottom }]}
      >
        {children}
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    // The clock above is white on Android and black on an iPhone.
    borderTopColor: isAndroid ? Colors.black : Colors.snow,
    backgroundColor: Colors.snow,
  },
});
