import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { isAndroid } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import { Modal } from '../Modal';

type Props = { visible: boolean; onLeave: () => void; children: ReactNode };

/** The whole screen, slid up for a choice. The back key leaves it. */
export function FullScreenModal({ visible, onLeave, children }: Props) {
  return (
    <Modal visible={visible} transparent={false} animationType="slide" onClose={onLeave}>
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        {children}
      </KeyboardAvoidingView>
    </Modal>
  );
}

const { top, bottom } = initialWindowMetrics?.insets ?? { top: 0, bottom: 0 };

const styles = StyleSheet.create({
  window: {
    flex: 1,
    borderTopWidth: top,
    // The clock above is white on Android and black on an iPhone.
    borderTopColor: isAndroid ? Colors.black : Colors.snow,
    // The padding is the keyboard's.
    marginBottom: bottom,
    backgroundColor: Colors.snow,
  },
});
