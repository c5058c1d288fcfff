/*
 * Lets a form collect several photos and, if asked, mark one of them as the main picture. The list
 * comes from usePictures: new photos join it through `add`, while a removal or a new main picture
 * builds a fresh list for `change`. Each tile is a MainImageGallery that gets all the addresses
 * plus its own index, so its viewer can page through the whole list. Which picture is main is
 * worked out from the isCover flags on each render and not kept in state here.
 */
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native';
import { askToReadPhotos } from '@/Platform/storagePermission';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { launchCamera, pickPictures } from '@/Utilities/pictures';
import { Icon } from '../Icon';
import { FieldLabel } from '../Inputs/FieldLabel';
import { HelpTip } from '../Menus/HelpTip';
import { Touchable } from '../Touchable';
import { MainImageGallery } from './MainImageGallery';
import { addressOf, type PictureEntry, type PicturesProps, usePictures } from './usePictures';

type Props = PicturesProps & {
  label?: string;
  required?: boolean;
  /** Small and grey, after the label. */
  extraLabel?: ReactNode;
  filedLabelStyle?: StyleProp<TextStyle>;
  filedExtraLabelStyle?: StyleProp<TextStyle>;
  /**
   * Once this many pictures are held, the tile for adding goes away; 99 unless given.
   */
  maxFiles?: number;
  /** Rows that wrap, or one row that scrolls sideways. */
  direction?: 'vertical' | 'horizontal';
  /** The side of a thumbnail. */
  imageSize?: number;
  /** Lets the user choose the main picture. */
  mainImage?: boolean;
  /** Offers no photo library. */
  onlyCamera?: boolean;
  /** Between 0 and 1: how well the photos are kept. */
  imageQuantity?: number;
  /**
   * Leaves out the hairline under the label row.
   */
  hideBorder?: boolean;
  /** Both together offer an explanation, in a bubble of `width` × `height`. */
  toolTipLabel?: string;
  toolTipContent?: string;
  width?: number;
  height?: number;
};

/**
 * Copies the entries so that only the one at `cover` has isCover true. Writing false to the others
 * clears an older mark: three pictures with cover 2 get false, false, true.
 */
const withCover = (pictures: readonly PictureEntry[], cover: number) =>
  pictures.map((picture, at) => ({ ...picture, isCover: at === cover }));

/** Photos side by side, with a tile to add one. One of them can be the main picture. */
export function ImagePickerField(props: Props) {
  const { maxFiles = 99, direction = 'vertical', mainImage = false, imageQuantity } = props;
  const { toolTipLabel, toolTipContent } = props;
  // The hook gets the whole props object because it asks whether the `value` key is present at
  // all. A holder that passes `value` as undefined therefore sees an empty field, not the hook's
  // own copy of initialData.
  const { pictures, add, change } = usePictures(props);
  // Only the sideways layout mounts a ScrollView, which moves to its end whenever its content
  // changes size, so that the newest photo and the adding tile come into view.
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);

  const isRow = direction === 'horizontal';
  const { width } = useWindowDimensions();
  // Wrapped tiles follow the window's width: at 387 the scale is 0.9 and a side is 95.4, at 430 it
  // is 106. A sideways row can scroll, so it keeps a fixed 80.
  const scale = isRow ? 1 : width / 430;
  const side = props.imageSize ?? (isRow ? 80 : 106 * scale);
  // With no flag set, findIndex gives -1 and Math.max turns that into 0, so the first picture
  // counts as the main one until the user chooses.
  const cover = Math.max(
    0,
    pictures.findIndex(({ isCover }) => isCover),
  );

  useEffect(askToReadPhotos, []);

  const pick = () => {
    // The camera hands over one picture, so it is wrapped in the list that `add` takes. The
    // library is limited to the room left: 10 allowed and 7 held lets the user choose 3.
    if (props.onlyCamera) launchCamera((picture) => add([picture]), imageQuantity);
    else pickPictures(add, imageQuantity, maxFiles - pictures.length);
  };
  const remove = (index: number) => {
    const left = pictures.filter((_, at) => at !== index);
    // The flag travels with its entry, so removing another picture needs no rewrite. If the marked
    // one goes, the first that is left takes over: removing b from a, b (main), c leaves a marked
    // and c not.
    change(pictures[index]?.isCover ? withCover(left, 0) : left);
  };

  // The adding tile's top margin of 14 * scale equals the room that MainImageGallery keeps above a
  // thumbnail for its delete control, so both line up. Change the two together.
  const tiles = (
    <>
      {pictures.map((_, index) => (
        <MainImageGallery
          key={index}
          images={pictures.map(addressOf)}
          currentIndex={index}
          photoWidth={side}
          photoHeight={side}
          imageScale={scale}
          mainImage={mainImage}
          isFirst={index === cover}
          setCoverImage={(chosen) => change(withCover(pictures, chosen))}
          onDelete={remove}
        />
      ))}
      {pictures.length < maxFiles && (
        <Touchable onPress={pick} style={[styles.add, { width: side, height: side, marginTop: 14 * scale }]}>
          <Icon name="addPhoto" size={30} color="#8A97AB" />
          <Text style={styles.addText}>{mainImage && pictures.length === 0 ? '添加主图' : '添加图片'}</Text>
        </Touchable>
      )}
    </>
  );
  // An extraLabel that is an element is drawn as it stands, while plain text is wrapped in the
  // small grey style.
  return (
    <View>
      <View style={[styles.header, !props.hideBorder && styles.parted]}>
        <View style={styles.labels}>
          <FieldLabel label={props.label} required={props.required} labelStyle={props.filedLabelStyle} />
          {typeof props.extraLabel === 'object' ? (
            props.extraLabel
          ) : (
            <Text style={[styles.extraLabel, props.filedExtraLabelStyle]}>{props.extraLabel}</Text>
          )}
        </View>
        {toolTipLabel && toolTipContent && (
          <HelpTip label={toolTipLabel} content={toolTipContent} width={props.width} height={props.height} />
        )}
      </View>
      {isRow ? (
        <ScrollView
          ref={scroller}
          horizontal
          showsHorizontalScrollIndicator={false}
          onContentSizeChange={() => scroller.current?.scrollToEnd()}
          contentContainerStyle={styles.tiles}
        >
          {tiles}
        </ScrollView>
      ) : (
        <View style={[styles.tiles, styles.wrapped]}>{tiles}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 48, marginLeft: 20, flexDirection: 'row', alignItems: 'center', gap: 10 },
  parted: { borderBottomWidth: Metrics.hairlineWidth, borderBottomColor: Colors.border },
  labels: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  extraLabel: { ...Texts.note, flexShrink: 1 },
  tiles: { alignItems: 'flex-end', paddingLeft: 20, paddingVertical: 10 },
  wrapped: { flexDirection: 'row', flexWrap: 'wrap' },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 4,
    backgroundColor: Shades.page,
  },
  addText: { fontSize: 12, color: '#6B788E' },
});
