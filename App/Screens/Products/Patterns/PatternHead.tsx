/*
 * Draws the block above the colourways: pictures beside the name, the storage place and the tags,
 * and the three people under a thin line. It depends on nothing but the pattern it is given. A
 * missing person or storage place leaves the label with nothing after it, whereas the line of tags
 * goes away when there are none.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { PatternQuery } from '@/Data/generated/graphql';
import { Colors, Metrics, Texts } from '@/Theme/Themes';

/** What the pattern is called, where its drawing is kept, and who made it. */
export function PatternHead({ data: pattern }: { data: NonNullable<PatternQuery['pattern']> }) {
  // Machine and detail may each be missing. With a detail of "A3" alone, the line reads "存储信息：
  // A3", keeping the space that parts the two.
  const { images, tags, storeMachineId, storeDetail, drafter, designer, creator } = pattern;
  return (
    <View style={styles.head}>
      <View style={styles.top}>
        <ImageGallery border images={images.map(({ url }) => url)} photoWidth={70} />
        <View style={styles.texts}>
          <Text style={styles.text}>{`花型名：${pattern.name}`}</Text>
          <Text style={styles.text}>{`存储信息：${storeMachineId ?? ''} ${storeDetail ?? ''}`}</Text>
          {tags.length > 0 && (
            <Text style={[styles.text, styles.tags]}>{tags.map(({ name }) => name).join('、')}</Text>
          )}
        </View>
      </View>
      <View style={styles.people}>
        <Text style={[styles.text, styles.half]}>{`描稿员：${drafter?.name ?? ''}`}</Text>
        <Text style={[styles.text, styles.half]}>{`设计员：${designer?.name ?? ''}`}</Text>
        <Text style={styles.text}>{`创建人：${creator?.name ?? ''}`}</Text>
      </View>
    </View>
  );
}

/**
 * Two halves fill the first row of people, so the wrap puts the creator on a second one.
 */
const styles = StyleSheet.create({
  head: { padding: 12, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4 },
  text: Texts.paragraph,
  tags: { color: Colors.primary },
  people: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 6,
    marginTop: 12,
    paddingTop: 12,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  half: { width: '50%' },
});
