/*
 * Shows a colour's pictures above its code and opens the colour's page when pressed.
 */
import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { ColorFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';

/** A colour code, one of two side by side. */
export function ColorCard({ data: color }: { data: ColorFragment }) {
  // Follows the window when it is turned or resized. At a width of 400 a card takes 190, and its
  // margins of 5 on either side make that 200, half the window. The padding of 5 leaves 180 for
  // the photo, so these sums and the styles must change together.
  const { width } = useWindowDimensions();
  return (
    <TouchableArea
      onPress={() => navigate('ColorDetail', { colorId: color.id })}
      style={[styles.card, { width: width / 2 - 10 }]}
    >
      <ImageGallery
        border
        images={color.images.map(({ url }) => url)}
        photoWidth={width / 2 - 20}
        photoHeight={150}
      />
      <AreaTexts>
        <Text style={styles.code}>{color.code}</Text>
      </AreaTexts>
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: 10,
    marginHorizontal: 5,
    padding: 5,
    borderRadius: 5,
    backgroundColor: Colors.snow,
  },
  code: { margin: 5, fontSize: 17, color: Colors.content },
});
