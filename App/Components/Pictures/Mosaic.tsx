/*
 * Draws a record's pictures in a fixed block: a single thumbnail, or a two by two grid of the
 * first four places.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import type { Images } from './ImageViewer';
import { Thumbnail } from './Thumbnail';

type Props = {
  images: Images;
  width?: number;
  height?: number;
  /** Frames the empty swatch. */
  border?: boolean;
  /**
   * Fits the picture in without cutting its edges; it applies only when a single one is drawn.
   */
  whole?: boolean;
};

/** A record's pictures as one small block: the only one, or the first four. */
export function Mosaic({ images, width = 54, height = 54, border, whole }: Props) {
  // A list of empty addresses gets one swatch, not four blanks, while 'a' beside an empty address
  // still makes a grid.
  if (images.length < 2 || !images.some(Boolean)) {
    return <Thumbnail image={images[0]} width={width} height={height} border={border} whole={whole} />;
  }
  // Halves make four cells fill the block exactly: 54 × 54 gives cells of 27 × 27, two to a row.
  const half = { width: width / 2, height: height / 2 };
  return (
    <View style={[styles.block, { width, height }]}>
      {[0, 1, 2, 3].map((place) =>
        images[place] ? (
          <Thumbnail key={place} image={images[place]} {...half} />
        ) : (
          <View key={place} style={[styles.blank, half]} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexDirection: 'row', flexWrap: 'wrap' },
  blank: { borderRadius: 4, backgroundColor: Colors.background },
});
