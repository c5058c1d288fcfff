/*
 * Draws a form row whose label and placeholder open the photo picker, with the collected photos
 * beside them. Picked photos go through `add` from usePictures, and a deletion filters the list
 * and passes it to `change`.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { pickPictures } from '@/Utilities/pictures';
import { Icon } from '../Icon';
import { FieldLabel, type FieldLabelProps } from '../Inputs/FieldLabel';
import { FieldStyles } from '../Inputs/FieldStyles';
import { Touchable } from '../Touchable';
import { ImageGallery } from './ImageGallery';
import { addressOf, type PicturesProps, usePictures } from './usePictures';

type Props = PicturesProps &
  FieldLabelProps & {
    /** Stands before the pictures. */
    placeholder?: string;
    placeholderStyle?: StyleProp<TextStyle>;
    /** How many the photo library lets the user choose; the camera always adds one. */
    maxFiles?: number;
    /** Between 0 and 1: how well the photos are kept. */
    imageQuantity?: number;
  };

/** The row of a form that collects photos. */
export function ImageUploadField(props: Props) {
  const { placeholder, maxFiles = 5, imageQuantity } = props;
  const { pictures, add, change } = usePictures(props);
  // The limit shrinks as pictures are held: with the default of 5 and three held, the library lets
  // the user choose 2.
  const pick = () => pickPictures(add, imageQuantity, maxFiles - pictures.length);

  // Mapping gives one address per entry, even an undefined one, so the index that the gallery
  // reports fits `pictures` as well.
  const gallery = (
    <ImageGallery
      images={pictures.map(addressOf)}
      onDelete={(index) => change(pictures.filter((_, at) => at !== index))}
    />
  );
  const arrow = <Icon name="ios-arrow-forward" size={20} color={Shades.chevron} />;
  const isEmpty = pictures.length === 0;
  // While the field is empty, gallery and arrow sit inside the large Touchable, so a tap anywhere
  // on the row picks. Once there are photos they move outside it, which keeps taps on the gallery
  // apart from picking, and the arrow needs a Touchable and label of its own.
  return (
    <View style={styles.row}>
      <Touchable onPress={pick} style={[FieldStyles.field, styles.texts]}>
        <FieldLabel {...props} />
        <Text style={[FieldStyles.horizontalFiledValue, FieldStyles.placeholder, props.placeholderStyle]}>
          {placeholder}
        </Text>
        {isEmpty && gallery}
        {isEmpty && arrow}
      </Touchable>
      {!isEmpty && gallery}
      {!isEmpty && (
        <Touchable label="添加图片" onPress={pick} style={styles.arrow}>
          {arrow}
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1 },
  arrow: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 10 },
});
