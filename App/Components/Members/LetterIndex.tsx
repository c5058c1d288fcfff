/*
 * Lets a finger run over a column of letters and reports the index of each letter it comes to,
 * with a large bubble showing the present one. The touch handlers turn the finger's height on the
 * screen into a part of the column's height; `leaf` turns that part into an index, calls
 * `onLetter` and remembers it. The end of a touch comes as a call without a part and takes the
 * bubble away.
 */
import { type ComponentRef, useState } from 'react';
import { PanResponder, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { Touchable } from '../Touchable';

type Props = { letters: readonly string[]; onLetter: (index: number) => void };

/** The initials at the right edge of a long list. A finger drawn over them leafs through it. */
export function LetterIndex({ letters, onLetter }: Props) {
  const [touched, setTouched] = useState<number>();

  /** Hears how far down the finger is, as a part of the height; nothing when it has left. */
  const leaf = useNewest((part?: number) => {
    // With 26 letters, 0.5 gives index 13. A finger above the column gives a negative part and is
    // held at 0; one at or below its foot is held at 25.
    const index =
      part === undefined
        ? part
        : Math.min(Math.max(0, Math.floor(part * letters.length)), letters.length - 1);
    // Moves come far more often than the letter changes, so the list is told only of a new one.
    if (index !== undefined && index !== touched) onLetter(index);
    setTouched(index);
  });
  // Made once, so that `place` and `down` inside it outlive the renders that `setTouched` causes
  // in the middle of a touch.
  const [{ panHandlers }] = useState(() => followFinger(leaf));

  return (
    <View style={styles.edge}>
      <View {...panHandlers} style={[styles.letters, { touchAction: 'none' } as ViewStyle]}>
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

function followFinger(leaf: (part?: number) => void) {
  // Where the column stands in the window, measured anew at each touch. Before the first
  // measurement has arrived, moves are ignored.
  let place: { top: number; height: number } | undefined;
  let down = false;
  const follow = (pageY: number) => {
    if (place) leaf((pageY - place.top) / place.height);
  };
  const end = () => {
    down = false;
    leaf();
  };
  return PanResponder.create({
    // Claimed in the capture phase, ahead of the letters' own Touchables, so that a touch
    // beginning on a letter can go on over the others.
    onStartShouldSetPanResponderCapture: () => true,
    // Refuses to hand the touch over when another view asks for it during the drag.
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: ({ currentTarget, nativeEvent: { pageY } }) => {
      down = true;
      // The answer comes through a callback, perhaps after the finger has left. `follow` still
      // runs first, so that even a short tap reaches its letter.
      (currentTarget as ComponentRef<typeof View>).measureInWindow((_left, top, _width, height) => {
        place = { top, height };
        follow(pageY);
        // A short tap has ended by now.
        if (!down) end();
      });
    },
    onPanResponderMove: ({ nativeEvent }) => follow(nativeEvent.pageY),
    onPanResponderRelease: end,
    onPanResponderTerminate: end,
  });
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
