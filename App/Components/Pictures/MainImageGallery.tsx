/*
 * Shows one picture of a list as a tile with an optional delete control and main-picture mark. A
 * tap opens a viewer over the whole list, from which the user can delete a picture or make it the
 * main one. The tile holds only the viewer's place; the list and the choice of main picture belong
 * to the holder, which hears of changes through onDelete and setCoverImage.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { Touchable } from '../Touchable';
import type { GalleryProps } from './ImageGallery';
import { askToDelete, ImageViewer } from './ImageViewer';
import { Thumbnail } from './Thumbnail';

type Props = GalleryProps & {
  /** The place in `images` of the one picture shown. */
  currentIndex?: number;
  /** Offers to make a picture the main one. */
  mainImage?: boolean;
  /** This is the main one. */
  isFirst?: boolean;
  /**
   * Receives the place of the picture on screen in the viewer, which need not be this tile's own.
   */
  setCoverImage?: (index: number) => void;
  /** Scales the room that is kept for the delete control at the corner. */
  imageScale?: number;
};

/** One of several pictures. Its viewer holds them all. */
export function MainImageGallery(props: Props) {
  const { images, photoWidth = 81, photoHeight = 81, border, onDelete } = props;
  const { currentIndex = 0, mainImage = false, isFirst = false, setCoverImage, imageScale = 1 } = props;
  // Starts at currentIndex on a tap, then follows the user's paging; undefined closes the viewer.
  const [open, setOpen] = useState<number>();
  const image = images[currentIndex];
  // Space above and to the right of the thumbnail, so that the delete control can overlap its
  // corner. Without onDelete it falls to 0 and the tile is just the thumbnail.
  const room = onDelete ? 14 * imageScale : 0;
  const isMain = mainImage && isFirst;

  // Only the tile's own delete control asks here. The viewer puts the question itself, so it is
  // given onDelete directly; passing it this function would ask twice and delete the tile's
  // picture instead of the one shown.
  const remove = async () => {
    if (await askToDelete()) onDelete?.(currentIndex);
  };
  return (
    <View>
      <Touchable
        label={`查看图片 ${currentIndex + 1}${isMain ? '，主图' : ''}`}
        disabled={!image}
        onPress={() => setOpen(currentIndex)}
        style={{ paddingTop: room, paddingRight: room }}
      >
        <Thumbnail image={image} width={photoWidth} height={photoHeight} border={border} />
        {isMain && <Text style={styles.mark}>主图</Text>}
      </Touchable>
      {onDelete && (
        <IconButton
          name="closeDisc"
          size={20}
          color={Colors.description}
          label={`删除图片 ${currentIndex + 1}`}
          onPress={remove}
          style={styles.delete}
        />
      )}
      <ImageViewer images={images} index={open} onIndex={setOpen} onDelete={onDelete}>
        {mainImage && (
          <Touchable
            onPress={() => {
              setOpen(undefined);
              // `open` still has the value of the current render, although the line before asked
              // for undefined. It is a number here because the button is drawn only while the
              // viewer is open: opened at 0 and paged to 2, it reports 2.
              setCoverImage?.(open!);
            }}
            style={styles.choose}
          >
            <Text style={styles.chooseText}>设为主图</Text>
          </Touchable>
        )}
      </ImageViewer>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderTopRightRadius: 4,
    borderBottomLeftRadius: 3,
    overflow: 'hidden',
    fontSize: 11,
    color: Colors.snow,
    backgroundColor: Shades.azure,
  },
  delete: { position: 'absolute', top: 5, right: 5, borderRadius: 10, backgroundColor: Colors.snow },
  choose: {
    position: 'absolute',
    bottom: 100,
    alignSelf: 'center',
    width: 144,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.7)',
    backgroundColor: Shades.dimmed,
  },
  chooseText: { fontSize: 16, color: Colors.snow },
});
