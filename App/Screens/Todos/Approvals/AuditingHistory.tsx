/*
 * Draws the decisions taken on an approval as a timeline, one box for each, with the operator, the
 * time, and the opinion and pictures if there are any. Up to two decisions are shown in full; with
 * more, the head becomes a button that switches between the first two and all of them. The only
 * state is that switch.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { AuditingFragment } from '@/Data/generated/graphql';
import { ColorSet, Colors, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';

/**
 * Null and undefined are accepted, so a caller can pass the histories before they are loaded.
 */
type Props = { histories?: AuditingFragment['histories'] | null };

/** Who has decided so far, and what he said. Of a long story the beginning, until it is asked for. */
export function AuditingHistory({ histories }: Props) {
  // Must stay above the early return, since React needs its hooks called in the same order on
  // every render.
  const [showMore, setShowMore] = useState(false);
  if (!histories?.length) return null;
  // With 2 histories there is nothing to unfold, and the head stays plain. With 3, two are shown
  // and the third waits for a press.
  const isLong = histories.length > 2;
  const shown = showMore ? histories : histories.slice(0, 2);
  // Built once and placed in either a button or a plain view, so both heads look alike but for the
  // arrow.
  const head = (
    <>
      <Text style={styles.title}>审核流程</Text>
      {isLong && <Icon name={showMore ? 'up' : 'down'} size={16} color={Colors.label} />}
    </>
  );
  // The index can serve as key because the short list is the beginning of the long one: unfolding
  // adds steps at the end and moves none. A decision without opinion and pictures shows its top
  // bar alone.
  return (
    <View style={styles.history}>
      {isLong ? (
        <Touchable expanded={showMore} onPress={() => setShowMore(!showMore)} style={styles.head}>
          {head}
        </Touchable>
      ) : (
        <View style={styles.head}>{head}</View>
      )}
      <View style={styles.steps}>
        <View style={styles.line} />
        {shown.map(({ operator, createdAt, opinion, images }, index) => (
          <View key={index} style={styles.step}>
            <View style={styles.icon}>
              <Icon name="tickCircle" size={24} color={Shades.done} />
            </View>
            <View style={styles.box}>
              <View style={styles.top}>
                <Text numberOfLines={1} style={styles.name}>
                  {operator.name}
                </Text>
                <Text style={styles.time}>{formatDate(createdAt, 'YYYY-MM-DD HH:mm:ss')}</Text>
              </View>
              {(!!opinion || images.length > 0) && (
                <View style={styles.body}>
                  <Text style={styles.opinion}>{opinion}</Text>
                  {images.length > 0 && (
                    <ImageGallery images={images.map(({ url }) => url)} photoWidth={44} />
                  )}
                </View>
              )}
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The line runs behind the icons: they are 24 wide and it is 1 wide, so (24 - 1) / 2 = 11.5 from
 * the left puts it in their middle. It starts 12 from the top, at half the height of the first
 * icon.
 */
const styles = StyleSheet.create({
  history: { marginTop: 4 },
  head: { minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 13, color: Colors.label },
  steps: { gap: 10 },
  line: {
    position: 'absolute',
    top: 12,
    bottom: 12,
    left: 11.5,
    width: 1,
    backgroundColor: Shades.timelineLine,
  },
  step: { flexDirection: 'row', gap: 10 },
  // Hides the line behind it.
  icon: { alignSelf: 'flex-start', backgroundColor: Colors.snow },
  box: { flex: 1, borderRadius: 6, overflow: 'hidden', backgroundColor: Shades.box },
  top: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 10,
    backgroundColor: Shades.page,
  },
  name: { flexShrink: 1, fontSize: 13, color: ColorSet.title },
  time: { flexShrink: 0, fontSize: 12, color: Shades.slate },
  body: { flexDirection: 'row', gap: 10, padding: 10 },
  opinion: { flex: 1, fontSize: 14, lineHeight: 20, color: ColorSet.title },
});
