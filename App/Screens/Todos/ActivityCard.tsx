/*
 * Draws one entry of the activity feed: the person, the time and what was done. The type and data
 * of the touched record are turned into a navigation target by placeOf, and the same target
 * decides whether the card reacts to a touch. Records marked as deleted get a different background
 * but keep their target if they have one.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Avatar } from '@/Components/Pictures/Avatar';
import { Touchable } from '@/Components/Touchable';
import type { ActivityFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { activityPlaces, placeOf } from '@/Utilities/recordPlaces';
import timeAgo from '@/Utilities/timeAgo';

type Props = { item: ActivityFragment };

function timeText(createdAt: string | null) {
  // A missing time counts as now. It is read once, so the date and the relative text speak of the
  // same moment.
  const time = createdAt ?? Date.now();
  return `${formatDate(time, 'YYYY.MM.DD HH:mm')} ${timeAgo(time)}`;
}

/** Who did what, and when; a touch opens the record. */
export function ActivityCard({ item }: Props) {
  const { owner, text, trackable, trackableType, routable, createdAt } = item;
  // Spreading a null trackable adds nothing, so the type alone may remain. patternId comes last
  // and wins over a field of that name in the record.
  const place = placeOf(activityPlaces, { type: trackableType, ...trackable, patternId: routable?.id });
  return (
    <Touchable
      disabled={!place}
      onPress={() => place && navigate(...place)}
      style={[styles.row, trackable?.deleted && styles.voided]}
    >
      <Avatar url={owner?.avatar} size={40} />
      <View style={styles.texts}>
        <View style={styles.top}>
          <Text numberOfLines={1} style={styles.name}>
            {owner?.name}
          </Text>
          <Text style={styles.time}>{timeText(createdAt)}</Text>
        </View>
        <Text numberOfLines={2} style={styles.text}>
          {text}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * In the top line the name shrinks and is cut short, while the time keeps its full width.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    padding: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  voided: { backgroundColor: Shades.track },
  texts: { flex: 1, gap: 5 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  name: { ...Texts.title, flexShrink: 1 },
  time: { ...Texts.note, flexShrink: 0 },
  text: Texts.quietParagraph,
});
