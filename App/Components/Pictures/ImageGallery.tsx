import { useState } from 'react';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';
import { type Images, ImageViewer } from './ImageViewer';
import { Mosaic } from './Mosaic';

export type GalleryProps = {
  images: Images;
  photoWidth?: number;
  /** As much as its width, unless told otherwise. */
  photoHeight?: number;
  /** Frames the empty swatch. */
  border?: boolean;
  /** Shows a single picture whole, with its edges. */
  whole?: boolean;
  /** Offers to delete a picture; hears its place in `images`. */
  onDelete?: (index: number) => void;
};

/** A record's pictures as one small block that opens them all. */
export function ImageGallery(props: GalleryProps) {
  const { images, photoWidth = 54, photoHeight = photoWidth, border, whole, onDelete } = props;
  const [open, setOpen] = useState<number>();
  const offers = useOffers();
  const [turns, setTurns] = useState<Record<string, number>>({});

  const count = images.filter(Boolean).length;
  const size = { width: photoWidth, height: photoHeight };
  const block = <Mosaic images={images} border={border} whole={whole} {...size} />;
  if (count === 0) return block;

  return (
    <>
      <Touchable label={`查看图片，共 ${count} 张`} onPress={() => setOpen(0)} hitSlop={3} style={size}>
        {block}
      </Touchable>
      <ImageViewer
        images={images}
        index={open}
        onIndex={setOpen}
        onDelete={offers(onDelete) ? onDelete : undefined}
        turns={turns}
        onTurn={(image) => setTurns({ ...turns, [image]: ((turns[image] ?? 0) + 1) % 4 })}
      />
    </>
  );
}
