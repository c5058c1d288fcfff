/*
 * Wraps the scroll view, which comes in as `children`, and turns a pull from its top into a call
 * of `onRefresh`. `begin` notes where a pull starts, `move` turns the way into the distance of the
 * disc, and `end` refreshes if that was far enough. Touch and mouse share these three steps. After
 * the release, `refreshing` alone keeps the disc in view.
 */
import { cloneElement, type ReactElement, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Colors from '@/Theme/Colors';

type Props = {
  refreshing: boolean;
  onRefresh?: () => void;
  enabled?: boolean;
  /** Both are handed in by the scroll view. */
  style?: StyleProp<ViewStyle>;
  children?: ReactElement<{ style?: object }>;
};

/**
 * The disc goes half as far as the finger, so a refresh takes a pull of 120.
 */
const enough = 60;

/** Browsers have no such control: a finger or the mouse pulls the list down from its top. */
export function RefreshControl({ refreshing, onRefresh, enabled = true, style, children }: Props) {
  // Null while no pull is under way; `move` then does nothing.
  const start = useRef<number | null>(null);
  // Outlives `end`, because the click comes after the mouse button is released; the next `begin`
  // resets it.
  const pulled = useRef(false);
  const [distance, setDistance] = useState(0);

  const begin = (y: number, target: EventTarget) => {
    pulled.current = false;
    // If anything from the touched element upwards is scrolled down, the gesture belongs to
    // scrolling and no pull starts.
    for (let node = target as HTMLElement | null; node; node = node.parentElement) {
      if (node.scrollTop > 0) return;
    }
    if (enabled && !refreshing) start.current = y;
  };
  const move = (y: number) => {
    if (start.current === null) return;
    // A finger 40 down gives 20, one 200 down stops at 60, and one above its start gives 0.
    const way = Math.min(Math.max(0, (y - start.current) / 2), enough);
    // Up to 10 of finger travel still counts as a click.
    if (way > 5) pulled.current = true;
    setDistance(way);
  };
  const end = () => {
    // Mouse moves without a button also end up here; with no pull under way they must not refresh.
    if (start.current !== null && distance >= enough) onRefresh?.();
    start.current = null;
    setDistance(0);
  };

  // The disc is 36 high. At a distance of 12 its top is at −36, just out of sight; while
  // refreshing it rests at 12.
  const height = refreshing ? enough : distance;
  return (
    <View style={[style, styles.area, distance > 0 && ({ userSelect: 'none' } as object)]}>
      <div
        style={{ display: 'contents' }}
        onTouchStart={(event) => begin(event.touches[0]?.clientY ?? 0, event.target)}
        onTouchMove={(event) => move(event.touches[0]?.clientY ?? 0)}
        onTouchEnd={end}
        onTouchCancel={end}
        onMouseDown={(event) => begin(event.clientY, event.target)}
        onMouseMove={(event) => (event.buttons ? move(event.clientY) : end())}
        onMouseUp={end}
        // A row under the mouse must not open when the pull ends.
        onClickCapture={(event) => pulled.current && event.stopPropagation()}
      >
        {height > 0 && (
          <View
            accessibilityRole="progressbar"
            aria-label="正在刷新"
            style={[styles.disc, { top: height - 48 }]}
          >
            <ActivityIndicator animating={refreshing} hidesWhenStopped={false} color={Colors.primary} />
          </View>
        )}
        {children &&
          cloneElement(children, {
            style: [children.props.style, { overscrollBehaviorY: 'contain' }] as object,
          })}
      </div>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { overflow: 'hidden' },
  // The disc floats over the rows: they would jump with every filter that is chosen.
  disc: {
    position: 'absolute',
    zIndex: 1,
    alignSelf: 'center',
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: Colors.snow,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)',
  },
});
