/*
 * Shows one colourway of the draft as a row with its pictures, its colour, its file name and a
 * button to remove it. It keeps no state and changes no draft itself: a press on the row or on the
 * colour calls onPress, the round button calls onRemove, and the caller decides what follows.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { CardStyles } from '@/Components/Display/Card';
import { IconButton } from '@/Components/IconButton';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { addressOf } from '@/Components/Pictures/usePictures';
import { Touchable } from '@/Components/Touchable';
import { Colors, Texts } from '@/Theme/Themes';
import type { DraftColourway } from './patternDraft';

type Props = { data: DraftColourway; onPress: () => void; onRemove: () => void };

/** A colourway that is still to be created. */
export function ColourwayDraftCard({ data: { color, fileName, images }, onPress, onRemove }: Props) {
  // A colourway typed by hand may have no pictures, so a missing list becomes an empty one before
  // its entries are turned into addresses.
  return (
    // Screen readers open the card by its colour: the rest of it holds buttons of its own.
    <Pressable accessible={false} focusable={false} onPress={onPress} style={[CardStyles.card, styles.card]}>
      <ImageGallery border images={(images ?? []).map(addressOf)} photoWidth={70} />
      <View style={styles.texts}>
        <Touchable label={`编辑颜色${color}`} onPress={onPress}>
          <Text style={styles.color}>{`颜色：${color}`}</Text>
        </Touchable>
        <Text style={styles.file}>{`文件名：${fileName ?? ''}`}</Text>
      </View>
      <IconButton
        name="ios-close-circle-outline"
        label={`删除颜色${color}`}
        color={Colors.label}
        onPress={onRemove}
        style={styles.remove}
      />
    </Pressable>
  );
}

/**
 * The negative margins draw the 44 by 44 button towards the upper right corner of the card.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 6 },
  color: Texts.body,
  file: Texts.quiet,
  remove: { width: 44, height: 44, alignSelf: 'flex-start', marginTop: -10, marginRight: -5 },
});
