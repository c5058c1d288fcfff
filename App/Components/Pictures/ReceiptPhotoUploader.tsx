/*
 * Shows the photos of a receipt, or a box in their place that also takes the first photo. One
 * `pick` function, present or undefined, decides what the user can do in both layouts. The photos
 * themselves belong to the holder, which gets each new one through uploadExpressImage.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Picture } from '@/Platform/photos';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { showImagePicker } from '@/Utilities/pictures';
import { Button } from '../Button';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';
import { ImageGallery } from './ImageGallery';

type Props = {
  /** Several photos instead of one. */
  multipleUploadMode?: boolean;
  imageUrl?: string | null;
  imageUrls?: readonly (string | null | undefined)[] | null;
  /** Receives each photo as it is taken; without it none can be. */
  uploadExpressImage?: (picture: Picture) => void;
  onDelete?: (index: number) => void;
  /** What the holder's layout takes of the screen's width. */
  extraWidth?: number;
};

/** The photos of a delivery receipt. */
export function ReceiptPhotoUploader(props: Props) {
  const { multipleUploadMode = false, imageUrl, uploadExpressImage, onDelete, extraWidth = 0 } = props;
  // Puts both modes into one shape. In single mode an absent or empty address gives a falsy value
  // instead of a list, which leads to the box below.
  const images = multipleUploadMode ? props.imageUrls : imageUrl && [imageUrl];
  const offers = useOffers();
  // Stays undefined without a handler, or when `offers` turns the handler down. The box is then
  // disabled and says that there is no receipt, and the button for further photos is left out.
  const pick =
    uploadExpressImage && offers(uploadExpressImage)
      ? () => showImagePicker(uploadExpressImage, 0.7)
      : undefined;

  // With a screen of 390 and an extraWidth of 20 this is 370, and the box or photo inside is 340
  // wide. Both are 150 high, so the layout keeps its size when a photo replaces the box.
  const width = Metrics.screenWidth - extraWidth;
  if (!images) {
    return (
      <View style={[styles.express, { width }]}>
        <Touchable
          onPress={pick}
          disabled={!pick}
          style={[styles.expressImage, styles.expressImagePlaceHolder, { width: width - 30 }]}
        >
          <Icon name="ios-camera" size={40} color={Colors.label} />
          <Text style={styles.expressImageText}>{pick ? '点击拍摄底单' : '暂无底单'}</Text>
        </Touchable>
      </View>
    );
  }
  // The button for another photo belongs to multiple mode; in single mode this view offers no way
  // to add one once a photo is there.
  return (
    <View style={[styles.express, { width }]}>
      <ImageGallery images={images} photoWidth={width - 30} photoHeight={150} onDelete={onDelete} />
      {multipleUploadMode && pick && <Button title="继续上传" onPress={pick} style={styles.more} />}
    </View>
  );
}

const styles = StyleSheet.create({
  express: { alignItems: 'center', justifyContent: 'center' },
  expressImage: {
    height: 150,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  expressImagePlaceHolder: { borderWidth: 2, borderColor: Colors.darkBorder, backgroundColor: Shades.box },
  expressImageText: { ...Texts.label, marginTop: 6 },
  more: { position: 'absolute', top: 10, right: 25, minHeight: 32, paddingHorizontal: 12 },
});
