import { type Dispatch, type ReactNode, type SetStateAction, useEffect, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View, type ViewStyle } from 'react-native';
import { isBrowser } from '@/Platform/platform';

/** How far a row slides left. */
const width = 150;

type Props = {
  rowKey: string;
  /** The key of the one row that stands open. */
  openKey?: string;
  setOpenKey: Dispatch<SetStateAction<string | undefined>>;
  /** The row slides a little by itself, to show a user that it can. */
  hint: boolean;
  /** Called once it has done so: the user knows from then on. */
  onHinted: () => void;
  /** Without any, the row stays where it is. */
  actions: ReactNode;
  children: ReactNode;
};

/** A row that slides left and uncovers the actions behind it. */
export function SwipeRow({ rowKey, openKey, setOpenKey, hint, onHinted, actions, children }: Props) {
  const [{ x, slide, pan, wasTouched }] = useState(() => makeSlide(rowKey, setOpenKey));
  const slides = !!actions;
  const open = slides && rowKey === openKey;

  useEffect(() => slide(open ? -width : 0).start(), [open]);

  useEffect(() => {
    if (!hint || !slides) return;
    const timer = setTimeout(() => {
      if (!wasTouched()) Animated.sequence([slide(-40), slide(0)]).start();
      onHinted();
    }, 3000);
    return () => clearTimeout(timer);
  }, [hint, slides]);

  return (
    <View>
      <View style={StyleSheet.absoluteFill}>{actions}</View>
      <Animated.View
        {...(slides && pan.panHandlers)}
        style={[slides && styles.slides, { transform: [{ translateX: x }] }]}
      >
        {children}
      </Animated.View>
    </View>
  );
}

// The browser scrolls the list up and down, and leaves sliding aside to the row.
const styles = StyleSheet.create({ slides: { touchAction: 'pan-y' } as ViewStyle });

function makeSlide(rowKey: string, setOpenKey: Props['setOpenKey']) {
  const x = new Animated.Value(0);
  const slide = (toValue: number) =>
    Animated.spring(x, { toValue, bounciness: 0, useNativeDriver: !isBrowser });

  let start = 0;
  let touched = false;
  const settle = (way: number) => {
    const opens = start + way < -width / 2;
    slide(opens ? -width : 0).start();
    setOpenKey((now) => (opens ? rowKey : now === rowKey ? undefined : now));
  };

  const pan = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 10 && Math.abs(dx) > 2 * Math.abs(dy),
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      touched = true;
      x.stopAnimation((value) => (start = value));
    },
    onPanResponderMove: (_, { dx }) => x.setValue(Math.min(0, Math.max(-width, start + dx))),
    onPanResponderRelease: (_, { dx }) => settle(dx),
    onPanResponderTerminate: () => settle(0),
  });

  return { x, slide, pan, wasTouched: () => touched };
}
