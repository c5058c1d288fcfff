/*
 * Draws a vertical line with one dot and one box for each activity. The head of a box shows the
 * same moment twice, as the time passed and as the exact date. The body joins the owner's name and
 * the text, with the pictures beside them. Nothing is sorted or kept here: the caller's order is
 * the order on screen.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { ColorSet, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import timeAgo from '@/Utilities/timeAgo';
import { ImageGallery } from '../Pictures/ImageGallery';

/**
 * Every field may be missing: without an owner the text stands alone, with no space before it.
 */
type Activity = {
  createdAt?: string | null;
  owner?: { name?: string | null } | null;
  text?: string | null;
  recipientImages?: readonly { url?: string | null }[] | null;
};

/**
 * Despite its name, morePaddingBottom takes any text style; it is laid over the entry's text only.
 */
type Props = { timeline?: readonly Activity[] | null; morePaddingBottom?: StyleProp<TextStyle> };

/** What happened to a record and who said what, in the order given. */
export function CommentTimeline({ timeline, morePaddingBottom }: Props) {
  // The line comes first so that the dots are painted over it. The index in each key keeps two
  // entries of the same moment apart. A missing timeline still draws the line and the end.
  return (
    <View style={styles.timeline}>
      <View style={styles.line} />
      {timeline?.map(({ createdAt, owner, text, recipientImages }, index) => (
        <View key={`${createdAt ?? ''} ${index}`} style={styles.entry}>
          <View style={styles.dot} />
          <View style={styles.box}>
            <View style={styles.top}>
              <Text style={styles.time}>{timeAgo(createdAt)}</Text>
              <Text style={styles.time}>{formatDate(createdAt, 'YYYY-MM-DD HH:mm:ss')}</Text>
            </View>
            <View style={styles.body}>
              <Text style={[styles.text, morePaddingBottom]}>
                {[owner?.name, text].filter(Boolean).join(' ')}
                {'\n'}
              </Text>
              {!!recipientImages?.length && (
                <ImageGallery images={recipientImages.map(({ url }) => url)} photoWidth={44} />
              )}
            </View>
          </View>
        </View>
      ))}
      <View style={styles.end} />
    </View>
  );
}

const styles = StyleSheet.create({
  timeline: { flexGrow: 1, backgroundColor: Shades.timeline },
  line: { position: 'absolute', top: 0, bottom: 0, left: 17, width: 1, backgroundColor: Shades.timelineLine },
  entry: { flexDirection: 'row', padding: 10, paddingRight: 20 },
  dot: {
    width: 15,
    height: 15,
    borderRadius: 7.5,
    borderWidth: 4,
    borderColor: '#CFE5FF',
    backgroundColor: ColorSet.primary,
  },
  box: { flex: 1, marginLeft: 15 },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderTopLeftRadius: 6,
    borderTopRightRadius: 6,
    backgroundColor: '#F9FAFD',
  },
  time: { fontSize: 12, color: Shades.slate },
  body: {
    flexDirection: 'row',
    padding: 12,
    borderBottomLeftRadius: 6,
    borderBottomRightRadius: 6,
    backgroundColor: 'white',
  },
  text: { flex: 1, fontSize: 14, color: ColorSet.title },
  end: { height: 10 },
});
