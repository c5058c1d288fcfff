/*
 * Draws one notification as a card with its kind, badges, time, text and pictures. The activity
 * behind it carries two records: trackable, which the notification is about, and routable, whose
 * type and id decide the screen that a touch opens. A touch also marks an unread notification as
 * read, through the readNotification of the parent, which owns that state.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { CurrentStaffQuery, NotificationsQuery } from '@/Data/generated/graphql';
import { mayOpen } from '@/Data/permits';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { notificationPlaces, placeOf } from '@/Utilities/recordPlaces';
import timeAgo from '@/Utilities/timeAgo';

/**
 * Taken from the query's own result, so it follows whenever the query asks for other fields.
 */
export type Notification = NotificationsQuery['notifications']['nodes'][number];

type Props = {
  data: Notification;
  /**
   * The whole result of the staff query rather than the person, hence viewer.viewer below. It is
   * partial, so the person may be absent.
   */
  viewer: Partial<CurrentStaffQuery>;
  readNotification: (id: string) => unknown;
};

/** What somebody was told, by whom and when; a touch opens the record, where there is a screen for its kind. */
export function NotificationItem({ data, viewer, readNotification }: Props) {
  const { id, read, createdAt, activity } = data;
  const { trackable, routable } = activity;
  // The record's own pictures come first. A missing record, missing images or an empty array all
  // lead to recipientImages instead.
  const pictures = trackable?.images?.length ? trackable.images : activity.recipientImages;

  // The order matters: fields of the trackable replace those of the activity, and the named ones
  // below replace both. Without that, id would be the trackable's, although the screen is chosen
  // by the type of the routable. If trackable is null, its spread adds nothing.
  const place = placeOf(notificationPlaces, {
    ...activity,
    ...trackable,
    type: activity.routableType,
    id: routable?.id,
    customerName: routable?.customerName,
    newProductions: mayOpen(viewer.viewer, 'NewProductions'),
  });
  // Reading and opening are independent: an unread notification without a place is just marked,
  // and a read one with a place just opens. The place holds the arguments for navigate, hence the
  // spread.
  const open = () => {
    if (!read) readNotification(id);
    if (place) navigate(...place);
  };

  // Without a place and already read, a touch would do nothing, so the card gets no onPress at
  // all.
  return (
    <TouchableArea onPress={place || !read ? open : undefined} style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          <Text style={styles.kind}>{`${typeToLabel(activity.trackableTypeLabel)}通知`}</Text>
          <Badges badges={[!read && ['新消息', 'red'], trackable?.deleted && ['已作废']]} />
        </View>
        <Text style={styles.time}>
          {[formatDate(createdAt, 'YYYY-MM-DD HH:mm:ss'), timeAgo(createdAt)].filter(Boolean).join(' · ')}
        </Text>
      </View>
      <View style={styles.body}>
        <AreaTexts style={styles.texts}>
          <Text style={styles.text}>
            {[activity.owner?.name, activity.notificationText].filter(Boolean).join(' ')}
          </Text>
        </AreaTexts>
        {pictures.length > 0 && (
          <ImageGallery images={pictures.map(({ url }) => url)} photoWidth={60} border />
        )}
      </View>
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 10, padding: 15, gap: 10, backgroundColor: Colors.snow },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  kind: Texts.title,
  time: Texts.note,
  body: { flexDirection: 'row', gap: 10, padding: 10, borderRadius: 4, backgroundColor: Colors.background },
  texts: { flex: 1, justifyContent: 'center' },
  text: Texts.quietParagraph,
});
