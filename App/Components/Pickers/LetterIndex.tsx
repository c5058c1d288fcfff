/*
 * Turns the height of a finger on a column of letters into an index and reports it through
 * `onLetter`. A touch first measures the column, then each move is reckoned against that measure,
 * and the letter reached shows in a bubble until the finger lifts.
 */
import { type ComponentRef, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  PanResponder,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { useNewest } from '../useNewest';

/**
 * The letters serve as keys, so none may occur twice.
 */
type Props = { letters: readonly string[]; onLetter: (index: number) => void };

/** The initials at the right edge of a long list. A finger drawn over them leafs through it. */
export function LetterIndex({ letters, onLetter }: Props) {
  const column = useRef<ComponentRef<typeof View>>(null);
  const [touched, setTouched] = useState<number>();

  const turnTo = useNewest((index: number) => {
    // Moves come many times within one letter; only a change of letter is passed on.
    if (index === touched) return;
    setTouched(index);
    onLetter(index);
  });
  const count = useNewest(() => letters.length);

  // The responder is made once, so it reaches the current letters and callback through
  // `useNewest`.
  const [{ panHandlers }] = useState(() => {
    let place = { top: 0, height: 0 };
    let down = false;
    const touch = (pageY: number) => {
      // With 26 letters on a height of 468, a finger 95 below the top gives 95 / 468 × 26 = 5.27,
      // so index 5. Beyond either end the index is held at the first or last letter.
      const index = Math.floor(((pageY - place.top) / place.height) * count());
      if (place.height) turnTo(Math.min(Math.max(0, index), count() - 1));
    };
    const end = () => {
      down = false;
      setTouched(undefined);
    };
    return PanResponder.create({
      // The column takes the touch before the letter under it can, so that one finger may run over
      // many.
      onStartShouldSetPanResponderCapture: () => true,
      // A list around it can't take the drag over midway.
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: ({ nativeEvent: { pageY } }) => {
        down = true;
        column.current?.measureInWindow((_left, top, _width, height) => {
          place = { top, height };
          touch(pageY);
          // The measure arrives later, and the finger may be gone by then; without this the bubble
          // would stay.
          if (!down) end();
        });
      },
      onPanResponderMove: ({ nativeEvent }) => touch(nativeEvent.pageY),
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    });
  });

  return (
    <View style={styles.edge}>
      <View ref={column} {...panHandlers} style={[styles.letters, { touchAction: 'none' } as ViewStyle]}>
        {letters.map((letter, index) => (
          <Touchable
            key={letter}
            label={`跳到 ${letter}`}
            onPress={() => onLetter(index)}
            style={styles.letter}
          >
            <Text style={styles.text}>{letter}</Text>
          </Touchable>
        ))}
      </View>
      {touched !== undefined && (
        <View style={styles.bubble}>
          <Text style={styles.big}>{letters[touched]}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  letters: { width: 20, flexShrink: 1 },
  letter: { height: 18, flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 11, lineHeight: 12, color: Colors.primary },
  bubble: {
    position: 'absolute',
    right: 36,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
    pointerEvents: 'none',
  },
  big: { fontSize: 26, fontWeight: 'bold', color: Colors.snow },
});
