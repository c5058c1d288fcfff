import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { showImagePicker } from '@/Utilities/pictures';
import { Mosaic } from '../Pictures/Mosaic';
import { Touchable } from '../Touchable';

type Props = {
  label: string;
  images: readonly string[];
  align: 'left' | 'right';
  disabled?: boolean;
  /** A picture that is sent at once is shown until that is done: then it is among `images`, or was refused. */
  onPicked: (fileName: string, uri: string) => unknown;
  style?: StyleProp<ViewStyle>;
};

/** Pictures that a touch adds to. While there are none it shows the one that was just picked. */
export function ImageSlot({ label, images, align, disabled, onPicked, style }: Props) {
  const [picked, setPicked] = useState('');
  const pick = () =>
    showImagePicker(({ uri, fileName }) => {
      setPicked(uri);
      const sending = onPicked(fileName, uri);
      if (sending instanceof Promise) void sending.finally(() => setPicked(''));
    });
  return (
    <Touchable label={label} disabled={disabled} onPress={pick} style={[styles.slot, styles[align], style]}>
      <Mosaic images={images.length ? images : [picked]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  slot: { flex: 1, minHeight: 45, justifyContent: 'center' },
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});
