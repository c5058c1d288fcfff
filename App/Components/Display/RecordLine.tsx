import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ColorSet, Shades } from '@/Theme/Themes';
import { ImageGallery } from '../Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '../Touchable';
import { withUnits } from './withUnits';

type Value = string | number | null | undefined;

type Props = {
  /** Its place among the others, from 0. */
  index: number;
  title?: string | null;
  /** What is missing is left out; a row without a value stays. */
  rows?: readonly (readonly [label: string, value: Value] | false | null | undefined | '' | 0)[];
  images?: readonly { url: string }[];
  /** Below the pictures. */
  side?: ReactNode;
  /** Under the rows. */
  children?: ReactNode;
  onPress?: () => void;
};

/** Half as wide as a Chinese character: it keeps the values in one column. */
const halfBlank = '\u2002';
const widthOf = (label: string) => label.replace(/[\u2e80-\uffff]/g, '  ').length;

/** One of the lines that the card of a record unfolds. */
export function RecordLine({ index, title, rows = [], images = [], side, children, onPress }: Props) {
  const longest = Math.max(...rows.map((row) => (row ? widthOf(row[0]) : 0)));
  return (
    <TouchableArea onPress={onPress} style={styles.block}>
      <Text style={styles.mark}>{`0${index + 1}`.slice(-2)}</Text>
      <AreaTexts style={styles.texts}>
        {!!title && <Text style={styles.name}>{title}</Text>}
        {rows.map(
          (row) =>
            !!row && (
              <Text key={row[0]} style={styles.text}>
                {withUnits(`${row[0]}      ${halfBlank.repeat(longest - widthOf(row[0]))}${row[1] ?? ''}`)}
              </Text>
            ),
        )}
        {children}
      </AreaTexts>
      {(images.length > 0 || !!side) && (
        <View style={styles.side}>
          <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} />
          {side}
        </View>
      )}
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  // In a narrow list the pictures stand below the texts.
  block: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 10,
    marginBottom: 10,
    padding: 10,
    borderRadius: 6,
    backgroundColor: Shades.box,
  },
  mark: { fontSize: 13, lineHeight: 22, color: Shades.smoke },
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 120, gap: 4 },
  name: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: ColorSet.title },
  text: { fontSize: 13, lineHeight: 19, color: Shades.slate },
  side: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
});
