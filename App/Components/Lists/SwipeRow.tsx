import { type Dispatch, type ReactNode, type SetStateAction, useEffect, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';
import { isBrowser } from '@/Platform/platform';

/** How far a row slides left. */
const width = 150;

type Props = {
  rowKey: string;
  /** The key of the one row that stands open. */
  openKey?: string;
  setOpenKey: Dispatch<SetStateAction<string | undefined>>;
  /** Slides a little by itself once, to show that it can. */
  hint: boolean;
  actions: ReactNode;
  children: ReactNode;
};

/** A row that slides left and uncovers the actions behind it. */
export function SwipeRow({ rowKey, openKey, setOpenKey, hint, actions, children }: Props) {
  const [{ x, slide, pan }] = useState(() => makeSlide(rowKey, setOpenKey));
  const open = rowKey === openKey;

  useEffect(() => slide(open ? -width : 0).start(), [open]);

  useEffect(() => {
    if (!hint) return;
    const timer = setTimeout(() => Animated.sequence([slide(-40), slide(0)]).start(), 3000);
    return () => clearTimeout(timer);
  }, [hint]);

  return (
    <View>
      <View style={StyleSheet.absoluteFill}>{actions}</View>
      <Animated.View {...pan.panHandlers} style={{ transform: [{ translateX: x }] }}>
        {children}
      </Animated.View>
    </View>
  );
}

function makeSlide(rowKey: string, setOpenKey: Props['setOpenKey']) {
  const x = new Animated.Value(0);
  const slide = (toValue: number) =>
    Animated.spring(x, { toValue, bounciness: 0, useNativeDriver: !isBrowser });

  let start = 0;
  const settle = (way: number) => {
    const opens = start + way < -width / 2;
    slide(opens ? -width : 0).start();
    setOpenKey((now) => (opens ? rowKey : now === rowKey ? undefined : now));
  };

  const pan = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 10 && Math.abs(dx) > 2 * Math.abs(dy),
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => x.stopAnimation((value) => (start = value)),
    onPanResponderMove: (_, { dx }) => x.setValue(Math.min(0, Math.max(-width, start + dx))),
    onPanResponderRelease: (_, { dx }) => settle(dx),
    onPanResponderTerminate: () => settle(0),
  });

  return { x, slide, pan };
}
