import { useState } from 'react';
import { PanResponder, StyleSheet, View, type ViewStyle } from 'react-native';
import { useNewest } from '@/Utilities/useNewest';

type Props = {
  /** Where a finger went down and where it left, from the strip's top. */
  onSlide: (start: number, end: number) => void;
};

/** Lies over the left edge of a list and takes the touches there. Screen readers reach the rows below it. */
export function SlideStrip({ onSlide }: Props) {
  const slide = useNewest(onSlide);
  const [{ panHandlers }] = useState(() => {
    let start = 0;
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: ({ nativeEvent }) => {
        start = nativeEvent.locationY;
      },
      onPanResponderRelease: (_, { dy }) => slide(start, start + dy),
    });
  });
  return <View {...panHandlers} aria-hidden style={[styles.strip, { touchAction: 'none' } as ViewStyle]} />;
}

const styles = StyleSheet.create({ strip: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 60 } });
