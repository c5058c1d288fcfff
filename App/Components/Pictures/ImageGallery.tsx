import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NoPicture } from '@/Images/NoPicture';
import { ColorSet, Colors, Metrics } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { type Images, ImageViewer } from './ImageViewer';
import { ProgressiveImage } from './ProgressiveImage';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';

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
  const { images, photoWidth = 54, photoHeight = 54, border = false, onDelete } = props;
  const [open, setOpen] = useState<number>();
  const [turns, setTurns] = useState<Record<string, number>>({});
  const count = images.filter(Boolean).length;

  if (count === 0) {
    return (
      <View style={[{ alignSelf: 'flex-start' }, border && styles.border]}>
        <NoPicture width={photoWidth} height={photoHeight} />
      </View>
    );
  }

  const single = images.length === 1;
  const part = single ? 1 : 0.5;
  const parameter = scaledTo(Math.min(1.3 * part * photoWidth, Metrics.screenWidth));
  return (
    <>
      <Touchable
        label={`查看图片，共 ${count} 张`}
        onPress={() => setOpen(0)}
        hitSlop={3}
        style={[styles.block, { width: photoWidth, height: photoHeight }]}
      >
        {(single ? [0] : [0, 1, 2, 3]).map((place) => {
          const size = { width: part * photoWidth, height: part * photoHeight };
          return images[place] ? (
            <ProgressiveImage key={place} url={qiniuSuffix(images[place], parameter)} {...size} />
          ) : (
            <View key={place} style={[styles.blank, size]} />
          );
        })}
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
  border: { borderWidth: 1, borderRadius: 5, borderColor: ColorSet.deepBorder, overflow: 'hidden' },
  block: { flexDirection: 'row', flexWrap: 'wrap' },
  blank: { borderRadius: 4, backgroundColor: Colors.background },
});
