/*
 * Draws one stored colourway of a pattern as a card with its pictures, an edit button, its name
 * and details, and a foldable list of its factory codes. A press on the card itself or on the name
 * leads to the same screen, which gets the colourway's id, while editing is left to the caller
 * through onEdit. The card's own state is just whether the codes are unfolded; the rest is worked
 * out from the data on each render.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { PatternQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { getFactoryPatternName } from '@/Utilities/texts';

/**
 * Derived from the query's result, so a field that leaves the query shows up here as a type error.
 */
type PatternColourway = NonNullable<PatternQuery['pattern']>['factoryPatterns'][number];
type Props = { data: PatternColourway; onEdit: () => void };

/** A colourway, one of two side by side. Opens the variants that are printed in it. */
export function ColourwayCard({ data: colourway, onEdit }: Props) {
  // The hook measures the card anew when the window turns or is resized. At 390 wide the card
  // takes 185, and with its margins of 5 on either side two cards fill 2 × 195 = 390. The gallery
  // gets 175, the card less its padding.
  const { width } = useWindowDimensions();
  const [unfolded, setUnfolded] = useState(false);
  const { id, variantCode, images, factoryPatternColors: codes } = colourway;
  const open = () => navigate('SimpleVariants', { factoryPatternId: id });
  // Each line starts with a label of its own, so the lines stay distinct as keys even when their
  // values are missing. A count of 0 is still shown, since ?? replaces just null and undefined.
  const lines = [
    `文件号：${colourway.fileName ?? ''}`,
    `备注：${colourway.note ?? ''}`,
    `配色员：${colourway.colorer?.name ?? ''}`,
    `套色：${colourway.colorsCount ?? ''}`,
  ];
  // Without codes the toggle still shows the count of 0, but it is disabled and has no arrow, as
  // there is nothing to unfold.
  return (
    // Screen readers open the card by its number: the rest of it holds buttons of its own.
    <Pressable
      accessible={false}
      focusable={false}
      onPress={open}
      style={[styles.card, { width: width / 2 - 10 }]}
    >
      <ImageGallery
        border
        images={images.map(({ url }) => url)}
        photoWidth={width / 2 - 20}
        photoHeight={150}
      />
      <Button title="编辑" look="ghost" onPress={onEdit} style={styles.edit} />
      <Touchable label={`${variantCode}的规格`} onPress={open}>
        <Text style={styles.text}>{`花色：${getFactoryPatternName(colourway)}`}</Text>
      </Touchable>
      {lines.map((line) => (
        <Text key={line} style={styles.text}>
          {line}
        </Text>
      ))}
      <Touchable
        expanded={unfolded}
        disabled={!codes.length}
        onPress={() => setUnfolded(!unfolded)}
        style={styles.toggle}
      >
        <Text style={styles.text}>{`工厂花号数：${codes.length}`}</Text>
        {codes.length > 0 && <Icon name={unfolded ? 'up' : 'down'} size={16} color={Colors.label} />}
      </Touchable>
      {unfolded &&
        codes.map(({ id: codeId, code, factory, creator, createdAt }, index) => (
          <View key={codeId} style={[styles.code, index > 0 && styles.parted]}>
            <Text style={styles.text}>{`工厂花号：${code}`}</Text>
            <Text style={styles.text}>{`工厂：${factory.name}`}</Text>
            <Text style={styles.text}>{`创建人：${creator?.name ?? ''}`}</Text>
            <Text style={styles.text}>{`创建时间：${formatDate(createdAt)}`}</Text>
          </View>
        ))}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 10, marginHorizontal: 5, padding: 5, borderRadius: 5, backgroundColor: Colors.snow },
  edit: { marginVertical: 8 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 20, color: Colors.content },
  toggle: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  code: { paddingVertical: 6 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
});
