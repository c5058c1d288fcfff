import { type ComponentRef, type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { isBrowser } from '@/Platform/platform';

type Point = { x: number; y: number };

type Props<T> = {
  items: readonly T[];
  /** No block can be picked up. */
  fixed?: boolean;
  renderItem: (item: T) => ReactElement;
  /** While a block is held, nothing around the grid may scroll. */
  onHold: (held: boolean) => void;
  /** Tells the new order once a block was let go at another place. */
  onOrder: (ids: string[]) => void;
};

/** The block in the user's hand, and the order in which the others make room for it. */
type Held = { id: string; order: string[]; finger: Point };

const columns = 4;
const rowHeight = 100;

/** Blocks in rows of four, as wide as the screen. A long press picks one up, to be put elsewhere. */
export function SortableGrid<T extends { id: string }>(props: Props<T>) {
  const { items, fixed, renderItem, onHold, onOrder } = props;
  const grid = useRef<ComponentRef<typeof View>>(null);
  const { width } = useWindowDimensions();
  const [held, setHeld] = useState<Held>();
  const touch = useRef({ start: { x: 0, y: 0 }, corner: { x: 0, y: 0 }, timer: 0 as unknown as Timer });

  const given = items.map(({ id }) => id);
  const order = held?.order ?? given;
  const size = width / columns;

  const slot = (index: number) => ({
    x: (index % columns) * size,
    y: Math.floor(index / columns) * rowHeight,
  });
  const indexAt = ({ x, y }: Point) => {
    const column = Math.min(Math.max(0, Math.floor(x / size)), columns - 1);
    return Math.max(0, Math.floor(y / rowHeight)) * columns + column;
  };
  const within = ({ nativeEvent }: GestureResponderEvent): Point => {
    const { corner } = touch.current;
    return { x: nativeEvent.pageX - corner.x, y: nativeEvent.pageY - corner.y };
  };

  const begin = (event: GestureResponderEvent) => {
    const { pageX, pageY } = event.nativeEvent;
    const timer = setTimeout(pickUp, 200);
    touch.current = { ...touch.current, start: { x: pageX, y: pageY }, timer };
    grid.current?.measure((_x, _y, _width, _height, x, y) => {
      touch.current.corner = { x, y };
    });
  };

  const pickUp = () => {
    const { start, corner } = touch.current;
    const finger = { x: start.x - corner.x, y: start.y - corner.y };
    const id = given[indexAt(finger)];
    if (!id) return;
    setHeld({ id, order: given, finger });
    onHold(true);
  };

  const move = (event: GestureResponderEvent) => {
    const { start, timer } = touch.current;
    const { pageX, pageY } = event.nativeEvent;
    if (!held) {
      // This finger wants to scroll.
      if (Math.hypot(pageX - start.x, pageY - start.y) > 10) clearTimeout(timer);
      return;
    }
    const finger = within(event);
    const others = held.order.filter((id) => id !== held.id);
    const index = Math.min(indexAt(finger), others.length);
    setHeld({ ...held, finger, order: [...others.slice(0, index), held.id, ...others.slice(index)] });
  };

  const letGo = () => {
    clearTimeout(touch.current.timer);
    if (!held) return;
    setHeld(undefined);
    onHold(false);
    if (order.some((id, index) => id !== given[index])) onOrder(order);
  };

  return (
    <View
      ref={grid}
      testID="sortable-grid"
      onStartShouldSetResponder={() => !fixed}
      onResponderGrant={begin}
      onResponderMove={move}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
      onResponderTerminationRequest={() => !held}
      style={[styles.grid, { height: Math.ceil(items.length / columns) * rowHeight }]}
    >
      {items.map((item) => {
        const inHand = item.id === held?.id;
        const place = inHand
          ? { x: held.finger.x - size / 2, y: held.finger.y - rowHeight / 2 }
          : slot(order.indexOf(item.id));
        return (
          <Block key={item.id} width={size} place={place} inHand={inHand}>
            {renderItem(item)}
          </Block>
        );
      })}
    </View>
  );
}

type Timer = ReturnType<typeof setTimeout>;
type BlockProps = { width: number; place: Point; inHand: boolean; children: ReactNode };

function Block({ width, place, inHand, children }: BlockProps) {
  const [position] = useState(() => new Animated.ValueXY(place));
  const pickedUp = useRef(0);
  useEffect(() => {
    if (!inHand) pickedUp.current = 0;
    else pickedUp.current ||= Date.now();
    Animated.timing(position, {
      toValue: place,
      // From then on it sticks to the finger.
      duration: inHand ? Math.max(0, pickedUp.current + 200 - Date.now()) : 400,
      useNativeDriver: !isBrowser,
    }).start();
  }, [place.x, place.y, inHand]);
  return (
    <Animated.View
      style={[styles.block, { width, transform: position.getTranslateTransform() }, inHand && styles.inHand]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // A browser would take a block that is drawn to the right for the way back.
  grid: { touchAction: 'pan-y' } as ViewStyle,
  block: { position: 'absolute', height: rowHeight, userSelect: 'none' },
  inHand: { zIndex: 1, opacity: 0.85 },
});
