/*
 * Draws a labelled button and, once pressed, a bubble whose place is worked out from where the
 * button stands in the window. `place` is also the open state: it is set when the measuring
 * answers, and cleared by a press outside the bubble or by the modal's own closing.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Icon } from '../Icon';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';

/**
 * `height` is only a minimum, so longer content stretches the bubble; `width` is fixed.
 */
type Props = { label: string; content: string; width?: number; height?: number };

/** A small button that explains something in a bubble below it. */
export function HelpTip({ label, content, width = 200, height = 120 }: Props) {
  const button = useRef<ComponentRef<typeof View>>(null);
  const [place, setPlace] = useState<{ top: number; right: number }>();
  const window = useWindowDimensions();

  // Measured at each press, since scrolling may have moved the button. The right edges line up: in
  // a window 390 wide, a button at x 300 and 60 wide gives `right` 30.
  const open = () =>
    button.current?.measureInWindow((x, y, buttonWidth, buttonHeight) =>
      setPlace({ top: y + buttonHeight + 6, right: window.width - x - buttonWidth }),
    );
  return (
    <View ref={button}>
      <Touchable onPress={open} hitSlop={10} style={styles.button}>
        <Icon name="help" size={14} color="#4A9BFF" />
        <Text style={styles.label}>{label}</Text>
      </Touchable>
      {place && (
        <Modal onClose={() => setPlace(undefined)}>
          <Pressable aria-label="关闭" onPress={() => setPlace(undefined)} style={StyleSheet.absoluteFill} />
          <View style={[styles.bubble, place, { width, minHeight: height }]}>
            <Text style={styles.content}>{content}</Text>
          </View>
        </Modal>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: '#EAF3FF',
  },
  label: { fontSize: 12, color: '#4A9BFF' },
  bubble: { position: 'absolute', padding: 12, borderRadius: 6, backgroundColor: '#3C3F45' },
  content: { fontSize: 14, lineHeight: 20, color: 'white' },
});
