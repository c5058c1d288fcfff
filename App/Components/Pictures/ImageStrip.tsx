/*
 * Lays out thumbnails in a wrapping row, with one viewer that they share. A tap stores the tile's
 * place, which opens the viewer there; the viewer uses the same setter to report a turned page or,
 * with no argument, that it has closed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../Touchable';
import type { GalleryProps } from './ImageGallery';
import { ImageViewer } from './ImageViewer';
import { Thumbnail } from './Thumbnail';

/** Every picture side by side; each opens the viewer at itself. */
export function ImageStrip({ images, photoWidth = 81, photoHeight = 81, border, onDelete }: GalleryProps) {
  // Undefined means closed, so a test for truth would wrongly shut out place 0.
  const [open, setOpen] = useState<number>();
  return (
    <View style={styles.strip}>
      {images.map((image, place) => (
        <Touchable
          key={place}
          label={image ? `查看图片 ${place + 1}` : '没有图片'}
          disabled={!image}
          onPress={() => setOpen(place)}
        >
          <Thumbnail image={image} width={photoWidth} height={photoHeight} border={border} />
        </Touchable>
      ))}
      <ImageViewer images={images} index={open} onIndex={setOpen} onDelete={onDelete} />
    </View>
  );
}

const styles = StyleSheet.create({ strip: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } });
