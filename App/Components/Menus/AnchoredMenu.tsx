import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Keyboard,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { Shades } from '@/Theme/Themes';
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
  /** The height that the menu needs: near the foot of the screen it stands above the row instead. */
  room?: number;
  /** However it was closed. */
  onClosed?: () => void;
  children: (close: CloseMenu, isAbove: boolean) => ReactNode;
};

/** The menu is neither open nor closed before it is opened first. */
type State = { open?: boolean; next?: () => void };

export function AnchoredMenu(props: Props) {
  const { trigger, triggerStyle, label, dimmed = false, room = 0, onClosed, children } = props;
  const row = useRef<ComponentRef<typeof View>>(null);
  const [{ open, next }, setState] = useState<State>({});
  const [place, setPlace] = useState<{ top: number; edge: number }>();
  const { height: screen } = useWindowDimensions();
  const { top = 0, edge = 0 } = place ?? {};
  const isAbove = edge + room > screen && top > screen - edge;

  const show = () => {
    Keyboard.dismiss();
    // The row moves while the list under it is scrolled.
    setPlace(undefined);
    row.current?.measureInWindow((_x, y, _width, height) => setPlace({ top: y, edge: y + height }));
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
    <View>
      {/* Beside taller things the outer view is as high as they are. */}
      <View ref={row} collapsable={false}>
        <Touchable label={label} expanded={!!open} onPress={show} style={triggerStyle}>
          {trigger(!!open)}
        </Touchable>
      </View>
      <Modal visible={!!open} animationType="none" onClose={() => close()}>
        <Pressable
          role="button"
          aria-label="关闭"
          onPress={() => close()}
          style={[styles.beside, dimmed && { height: edge }]}
        />
        <View
          style={[
            isAbove ? { height: top } : [styles.below, { marginTop: edge }],
            dimmed ? styles.dimmed : styles.clear,
            { opacity: place ? 1 : 0 },
          ]}
        >
          {children(close, isAbove)}
        </View>
      </Modal>
    </View>
  );
}

const styles = StyleSheet.create({
  beside: { position: 'absolute', width: '100%', height: '100%' },
  below: { flex: 1 },
  dimmed: { backgroundColor: Shades.dimmed },
  clear: { pointerEvents: 'box-none' },
});
