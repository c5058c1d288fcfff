import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showImagePicker } from '@/Utilities/pictures';
import { ImageGallery } from '../Pictures/ImageGallery';
import { Touchable } from '../Touchable';

type Props = {
  label: string;
  images: readonly string[];
  align: 'left' | 'right';
  disabled?: boolean;
  onPicked: (fileName: string, uri: string) => void;
};

/** Pictures that a touch adds to. While there are none it shows the one that was just picked. */
export function ImageSlot({ label, images, align, disabled, onPicked }: Props) {
  const [picked, setPicked] = useState('');
  const pick = () =>
    showImagePicker(({ uri, fileName }) => {
      setPicked(uri);
      onPicked(fileName, uri);
    });
  return (
    <Touchable label={label} disabled={disabled} onPress={pick} style={[styles.slot, styles[align]]}>
      <View style={styles.pictures}>
        <ImageGallery images={images.length ? images : [picked]} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  slot: { flex: 1, minHeight: 45, justifyContent: 'center' },
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  // The gallery would open its viewer.
  pictures: { pointerEvents: 'none' },
});
