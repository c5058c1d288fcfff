/*
 * Shows a dialog as a card in a modal window over the dimmed screen. A touched button is handed to
 * `dialogs.close` together with the dialog, while a request to close from the system hands over no
 * button. The children are drawn after the card in the same window, which is how toasts remain
 * visible over an open question.
 */
import type { ReactNode } from 'react';
import { Modal, StyleSheet, Text, View } from 'react-native';
import { isIos } from '@/Platform/platform';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { type Dialog, dialogs } from '@/Utilities/dialog';
import { withUnits } from '../Display/withUnits';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';

type Props = { dialog: Dialog; children: ReactNode };

/** A question or message that waits for the user. */
export function DialogWindow({ dialog, children }: Props) {
  // The text of a button is also its key below, so the buttons of one dialog need different texts.
  const { title, message, buttons } = dialog;
  // Two buttons share a row in equal halves with a line between them; one, or three and more, are
  // stacked at full width.
  const sideBySide = buttons.length === 2;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      // iOS opens nothing while a modal fades away, and a button may well open one.
      animationType={isIos ? 'none' : 'fade'}
      onRequestClose={() => {
        // Android's back button ends up here. It counts as an answer only where some button is
        // marked `cancel`; a message with a lone plain button stays until that is touched.
        if (buttons.some(({ cancel }) => cancel)) dialogs.close(dialog);
      }}
    >
      <View style={styles.dim}>
        <View role="alertdialog" aria-label={title || message} style={styles.card}>
          <MoreBelow contentContainerStyle={styles.texts}>
            {!!title && <Text style={styles.title}>{title}</Text>}
            {!!message && <Text style={[styles.message, !title && styles.alone]}>{withUnits(message)}</Text>}
          </MoreBelow>
          <View style={sideBySide && styles.row}>
            {buttons.map((button, index) => (
              <Touchable
                key={button.text}
                onPress={() => dialogs.close(dialog, button)}
                style={[styles.button, sideBySide && styles.half, sideBySide && index === 1 && styles.second]}
              >
                <Text style={[styles.choice, button.cancel && styles.cancel, button.danger && styles.danger]}>
                  {button.text}
                </Text>
              </Touchable>
            ))}
          </View>
        </View>
      </View>
      {children}
    </Modal>
  );
}

/**
 * The card fills what the padding of 30 leaves, up to 300: on a window 320 wide it gets 260, on
 * one of 400 it gets 300.
 */
const styles = StyleSheet.create({
  dim: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 30,
    backgroundColor: Colors.windowTint,
  },
  card: {
    width: '100%',
    maxWidth: 300,
    maxHeight: '100%',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Colors.snow,
  },
  texts: { padding: 22, gap: 10 },
  title: { fontSize: 17, fontWeight: 'bold', color: Colors.content, textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 22, color: Colors.charcoal, textAlign: 'center' },
  alone: { color: Colors.content },
  row: { flexDirection: 'row' },
  button: {
    minHeight: 48,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: Metrics.hairlineWidth,
    borderColor: Colors.darkBorder,
  },
  half: { flex: 1 },
  second: { borderLeftWidth: Metrics.hairlineWidth },
  choice: { ...Texts.largeLink, textAlign: 'center' },
  cancel: { color: Colors.description },
  danger: { color: Colors.fire },
});
