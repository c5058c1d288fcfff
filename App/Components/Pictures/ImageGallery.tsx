import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { type Images, ImageViewer } from './ImageViewer';
import { Thumbnail } from './Thumbnail';

export type GalleryProps = {
  images: Images;
  photoWidth?: number;
  photoHeight?: number;
  /** Frames the empty swatch. */
  border?: boolean;
  /** Offers to delete a picture; hears its place in `images`. */
  onDelete?: (index: number) => void;
};

/** A record's pictures as one small block that opens them all. */
export function ImageGallery(props: GalleryProps) {
  const { images, photoWidth = 54, photoHeight = 54, border, onDelete } = props;
  const [open, setOpen] = useState<number>();
  const [turns, setTurns] = useState<Record<string, number>>({});

  const count = images.filter(Boolean).length;
  if (count === 0) return <Thumbnail width={photoWidth} height={photoHeight} border={border} />;

  const half = { width: photoWidth / 2, height: photoHeight / 2 };
  return (
    <>
      <Touchable
        label={`查看图片，共 ${count} 张`}
        onPress={() => setOpen(0)}
        hitSlop={3}
        style={[styles.block, { width: photoWidth, height: photoHeight }]}
      >
        {images.length === 1 ? (
          <Thumbnail image={images[0]} width={photoWidth} height={photoHeight} />
        ) : (
          [0, 1, 2, 3].map((place) =>
            images[place] ? (
              <Thumbnail key={place} image={images[place]} {...half} />
            ) : (
              <View key={place} style={[styles.blank, half]} />
            ),
          )
        )}
      </Touchable>
      {open !== undefined && (
        <ImageViewer
          images={images}
          index={open}
          onIndex={setOpen}
          onClose={() => setOpen(undefined)}
          onDelete={onDelete}
          turns={turns}
          onTurn={(image) => setTurns({ ...turns, [image]: ((turns[image] ?? 0) + 1) % 4 })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  block: { flexDirection: 'row', flexWrap: 'wrap' },
  blank: { borderRadius: 4, backgroundColor: Colors.background },
});
