import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';

/** Closes the menu, and calls `then` once it is gone: that may well open another window. */
type CloseMenu = (then?: () => void) => void;

type Props = {
  /** Draws the row that opens the menu, which hangs under it. */
  trigger: (open: boolean) => ReactNode;
  triggerStyle?: StyleProp<ViewStyle>;
  /** Names the row for screen readers, where its texts don't. */
  label?: string;
  /** A menu that dims the screen below the row is closed by a touch above; any other by a touch beside it. */
  dimmed?: boolean;
  /** However it was closed. */
  onClosed?: () => void;
  children: (close: CloseMenu) => ReactNode;
};

/** Neither open nor closed before it is opened first. */
type State = { open?: boolean; next?: () => void };

export function AnchoredMenu(props: Props) {
  const { trigger, triggerStyle, label, dimmed = false, onClosed, children } = props;
  const row = useRef<ComponentRef<typeof View>>(null);
  const [{ open, next }, setState] = useState<State>({});
  const [edge, setEdge] = useState<number>();

  const show = () => {
    Keyboard.dismiss();
    // The row moves while the list under it is scrolled.
    setEdge(undefined);
    row.current?.measureInWindow((_x, y, _width, height) => setEdge(y + height));
    setState({ open: true });
  };
  const close: CloseMenu = (afterwards) =>
    setState((state) => (state.open ? { open: false, next: afterwards } : state));

  useEffect(() => {
    if (open !== false) return;
    next?.();
    onClosed?.();
  }, [open]);

  return (
    <View ref={row} collapsable={false}>
      <Touchable label={label} expanded={!!open} onPress={show} style={triggerStyle}>
        {trigger(!!open)}
      </Touchable>
      <Modal visible={!!open} animationType="none" onClose={() => close()}>
        <Pressable
          role="button"
          aria-label="关闭"
          onPress={() => close()}
          style={[styles.beside, dimmed && { height: edge }]}
        />
        <View
          style={[
            styles.below,
            dimmed ? styles.dimmed : styles.clear,
            { marginTop: edge, opacity: edge === undefined ? 0 : 1 },
          ]}
        >
          {children(close)}
        </View>
      </Modal>
    </View>
  );
}

const styles = StyleSheet.create({
  beside: { position: 'absolute', width: '100%', height: '100%' },
  below: { flex: 1 },
  dimmed: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  clear: { pointerEvents: 'box-none' },
});
