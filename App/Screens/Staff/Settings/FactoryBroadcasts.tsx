/*
 * Shows the messages page by page, each as a card that opens the form when tapped and has a button
 * to delete it. The button in the bar opens the same form without `data`, which makes it a form
 * for a new message. Deleting goes through `useVoid`, which holds the question, the mutation and
 * the texts to show, so the card itself knows only two handlers.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { BroadcastsQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { deleteBroadcast, fetchBroadcasts } from './broadcastQueries';

/**
 * Taken from the query's own type, so a field added to the query's document is known here once the
 * types are generated again.
 */
export type Broadcast = BroadcastsQuery['broadcasts']['nodes'][number];

/** The board on which the staff leave short messages for the whole factory. */
export const FactoryBroadcasts = withData(
  [fetchBroadcasts, deleteBroadcast],
  function FactoryBroadcasts({ broadcasts, deleteBroadcast }) {
    // Called with an id, `voids` gives the handler for that one message; drawing a card therefore
    // deletes nothing.
    const { voids } = useVoid({
      question: { title: '请确认', message: '确定删除该条工厂留言吗？', confirm: '确定' },
      by: deleteBroadcast,
      success: '删除成功',
      busy: '删除中...',
    });
    // The empty list keeps one function for the life of the screen, so the list isn't given a new
    // `renderItem` at each render. It also holds on to the values of the first render: whatever is
    // used in here must not depend on later ones. The message itself comes in as an argument and
    // is up to date.
    const drawBroadcast = useCallback(
      (broadcast: Broadcast) => (
        <BroadcastCard
          broadcast={broadcast}
          onPress={opens('CreateFactoryBroadcast', { data: broadcast })}
          onDelete={voids(broadcast.id)}
        />
      ),
      [],
    );

    // The overlay covers the first load only. Once there are messages, a refetch leaves them in
    // view.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="工厂留言板"
          rightElement={<TextButton title="新建" onPress={opens('CreateFactoryBroadcast')} />}
        />
        <PaginatedList {...pagedRows(broadcasts, 'broadcasts')} renderItem={drawBroadcast} />
        <LoadingOverlay loading={broadcasts.loading && !broadcasts.broadcasts} />
      </View>
    );
  },
);

type CardProps = { broadcast: Broadcast; onPress: () => void; onDelete: () => void };

function BroadcastCard({ broadcast: { title, content, image }, onPress, onDelete }: CardProps) {
  // The trash button sits inside the card's own touch area and has its own handler. Its label
  // carries the title, such as 删除停电通知, which tells the buttons of several cards apart; an empty
  // title falls back to 留言.
  return (
    <TouchableArea onPress={onPress}>
      <Card style={styles.card} bodyStyle={styles.row}>
        {image?.url && <ImageGallery images={[image.url]} photoWidth={62} />}
        <AreaTexts style={styles.texts}>
          <Text style={styles.title}>标题：{title}</Text>
          <Text style={styles.content}>内容：{content}</Text>
        </AreaTexts>
        <IconButton name="trash" label={`删除${title || '留言'}`} color={Colors.label} onPress={onDelete} />
      </Card>
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 10, marginBottom: 0, marginHorizontal: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 6 },
  title: Texts.name,
  content: { fontSize: Fonts.size.regular, lineHeight: 22, color: Colors.charcoal },
});
