/*
 * Shows a list of pictures over the whole screen, with paging, zooming and optional deleting and
 * turning. The holder owns the index: the viewer reports each change through onIndex and is open
 * as long as an index is given. Callers count places in `images`, whereas the pager counts only
 * the pictures that have an address, so the code translates between the two in both directions.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { IconButton } from '../IconButton';
import { Modal } from '../Modal';
import { Pager } from '../Pager';
import { ImageProgressIndicator } from './ImageProgressIndicator';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';
import { ZoomView } from './ZoomView';

/** Addresses in the order shown. An empty one keeps its place in the list, and has no page in the viewer. */
export type Images = readonly (string | null | undefined)[];

type Props = {
  images: Images;
  /** The place in `images` of the picture that is shown; without it the viewer is closed. */
  index: number | undefined;
  /** The user has turned to another picture, or closed the viewer. */
  onIndex: (index?: number) => void;
  /** Offers to delete the picture that is shown. */
  onDelete?: (index: number) => void;
  /** Quarter turns by address. */
  turns?: Record<string, number>;
  /** Offers to turn the picture that is shown. */
  onTurn?: (image: string) => void;
  /** Further controls above the pictures. */
  children?: ReactNode;
};

/**
 * Resolves to the user's answer. It is shared with MainImageGallery, so deleting from a tile and
 * from the viewer asks the same question.
 */
export const askToDelete = () =>
  dialog.confirm({ title: '请确认', message: '确定删除这张图吗？', confirm: '确定' });

/** Pictures over the whole screen, to page through and to enlarge. */
export function ImageViewer({ index, ...props }: Props) {
  // Closing unmounts OpenViewer, so the zoom and loading states start afresh at the next opening.
  return index === undefined ? null : <OpenViewer {...props} index={index} />;
}

function OpenViewer(props: Props & { index: number }) {
  const { images, index, onIndex, onDelete, turns = {}, onTurn, children } = props;
  const window = useWindowDimensions();
  // Set by ZoomView. Paging is switched off while a picture is enlarged, because a one-finger drag
  // then moves the picture itself.
  const [zoomed, setZoomed] = useState(false);
  const [loading, setLoading] = useState(false);
  const [width, height] = [window.width, window.height - 200];

  // Drops empty addresses but remembers where each picture stood: 'a', '', 'b' gives page 0 for
  // place 0 and page 1 for place 2.
  const pages = images.flatMap((image, place) => (image ? [{ image, place }] : []));
  // An index that points at an empty address or past the end matches no page; the -1 becomes 0 and
  // the first picture is shown.
  const page = Math.max(
    0,
    pages.findIndex(({ place }) => place === index),
  );
  const shown = pages[page];
  // With no address in the list there is no page to show, so nothing is drawn even though an index
  // is set.
  if (!shown) return null;
  const close = () => onIndex();

  // Closes before it deletes, so the viewer's index is cleared before the holder's list shrinks
  // and its places shift. If the user declines, the viewer stays open on the same picture.
  const remove = async () => {
    if (!(await askToDelete())) return;
    close();
    onDelete?.(shown.place);
  };

  // A turn is translated back before it is reported: in the list 'a', '', 'b', moving to page 1
  // calls onIndex with 2.
  return (
    <Modal transparent={false} onClose={close}>
      <View style={styles.viewer}>
        <Pager index={page} onChange={(next) => onIndex(pages[next]?.place)} scrollEnabled={!zoomed}>
          {pages.map(({ image, place }, at) => {
            const quarter = turns[image] ?? 0;
            // After an odd number of quarter turns, width and height change places on screen, so
            // the box is laid out swapped. In a frame of 390 × 644 a picture turned once gets 644
            // × 390, which the rotation brings back to 390 × 644.
            const lying = quarter % 2 === 1;
            return (
              <View key={place} style={styles.page}>
                <ZoomView width={width} height={height} onZoom={setZoomed}>
                  <ImageProgressIndicator
                    source={{ uri: qiniuSuffix(image, scaledTo(window.width)) }}
                    label={`图片 ${at + 1}`}
                    contentFit="contain"
                    width={lying ? height : width}
                    height={lying ? width : height}
                    style={{ transform: [{ rotate: `${quarter * 90}deg` }] }}
                    onLoading={setLoading}
                  />
                </ZoomView>
              </View>
            );
          })}
        </Pager>
        {loading && <Text style={styles.loading}>加载中</Text>}
        <Text style={styles.counter}>{`${page + 1}/${pages.length}`}</Text>
        <IconButton name="close" size={36} color="white" onPress={close} style={styles.close} />
        <View style={styles.right}>
          {onTurn && <IconButton name="rotate" size={28} color="white" onPress={() => onTurn(shown.image)} />}
          {onDelete && <IconButton name="trash" size={30} color={Colors.grey} onPress={remove} />}
        </View>
        {children}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, backgroundColor: 'black' },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  counter: {
    position: 'absolute',
    top: 45,
    left: 0,
    right: 0,
    height: 40,
    lineHeight: 40,
    fontSize: 20,
    color: 'white',
    textAlign: 'center',
    pointerEvents: 'none',
  },
  close: { position: 'absolute', top: 45, left: 10 },
  right: {
    position: 'absolute',
    top: 45,
    right: 12,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
  },
  loading: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    marginTop: 30,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 14,
    color: 'white',
    backgroundColor: 'rgba(60, 60, 60, 0.85)',
    pointerEvents: 'none',
  },
});
