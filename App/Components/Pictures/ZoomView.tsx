import { type ReactNode, useState } from 'react';
import { Animated, type GestureResponderEvent, PanResponder, type ViewStyle } from 'react-native';

const largest = 3;

type Props = {
  /** The frame that enlarged content always fills. */
  width: number;
  height: number;
  /** Hears when the content stops or starts being larger than life, as it then moves under one finger. */
  onZoom: (zoomed: boolean) => void;
  children: ReactNode;
};

/** Content that two fingers, or a double tap, enlarge up to three times. */
export function ZoomView({ children, ...frame }: Props) {
  const [{ pan, transform }] = useState(() => makeZoom(frame));
  // In a browser the page itself would answer the fingers.
  return (
    <Animated.View {...pan.panHandlers} style={[{ transform }, { touchAction: 'pan-x' } as ViewStyle]}>
      {children}
    </Animated.View>
  );
}

const within = (most: number, value: number) => Math.min(most, Math.max(-most, value));

function makeZoom({ width, height, onZoom }: Omit<Props, 'children'>) {
  const [scale, x, y] = [new Animated.Value(1), new Animated.Value(0), new Animated.Value(0)];
  let now = { scale: 1, x: 0, y: 0 };
  let start = now;
  let spread = 0;
  let lastTap = 0;

  const set = (next: typeof now) => {
    if (next.scale > 1 !== now.scale > 1) onZoom(next.scale > 1);
    const excess = (next.scale - 1) / 2;
    now = {
      scale: next.scale,
      x: within(excess * width, next.x),
      y: within(excess * height, next.y),
    };
    scale.setValue(now.scale);
    x.setValue(now.x);
    y.setValue(now.y);
  };

  const fingersApart = ({ nativeEvent: { touches } }: GestureResponderEvent) => {
    const [a, b] = touches;
    return a && b ? Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY) : 0;
  };

  const pan = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: (event) => now.scale > 1 || fingersApart(event) > 0,
    // Until it is enlarged, a picture can be turned like a page.
    onShouldBlockNativeResponder: () => now.scale > 1,
    onPanResponderTerminationRequest: () => now.scale === 1,
    onPanResponderGrant: () => {
      start = now;
      spread = 0;
    },
    onPanResponderMove: (event, { dx, dy }) => {
      const apart = fingersApart(event);
      if (apart && !spread) {
        spread = apart;
        start = now;
      }
      if (apart) {
        set({ ...now, scale: Math.min(largest, Math.max(1, (start.scale * apart) / spread)) });
      } else if (now.scale > 1 && !spread) {
        set({ ...now, x: start.x + dx, y: start.y + dy });
      }
    },
    onPanResponderRelease: ({ nativeEvent: { timestamp } }, { dx, dy }) => {
      if (Math.hypot(dx, dy) > 10 || spread) return;
      if (timestamp - lastTap < 300) set({ scale: now.scale > 1 ? 1 : 2, x: 0, y: 0 });
      lastTap = timestamp;
    },
  });

  return { pan, transform: [{ translateX: x }, { translateY: y }, { scale }] };
}
