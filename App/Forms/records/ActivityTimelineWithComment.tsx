import { type ComponentProps, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { CommentTimeline } from '@/Components/Display/CommentTimeline';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { createComment } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import { counted } from '@/Utilities/texts';
import { useSubmit } from '../useSubmit';
import { traceOfHere } from './traceOfHere';

type Props = Pick<ComponentProps<typeof CommentTimeline>, 'timeline'> & {
  /** The record, and its type, such as "Order". */
  id: string;
  commentableType: string;
  hideAddComment?: boolean;
  /** A comment is written in a small window, without photos and without people to tell of it. */
  textOnly?: boolean;
};

/** What has happened to a record and what was said about it, with a way to say more. Fills its page. */
export const ActivityTimelineWithComment = withData(
  [createComment, props<Props>()],
  function ActivityTimelineWithComment(record) {
    const { timeline, id, commentableType, hideAddComment, textOnly } = record;
    const [writing, setWriting] = useState(false);
    /** Who closes the window finds his text there again. */
    const [unsent, setUnsent] = useState('');
    const { submit } = useSubmit({
      check: (comment: string) => (comment.trim() ? undefined : '请输入评论'),
      send: async (comment) => {
        const input = {
          commentableType,
          commentableId: id,
          content: comment.trim(),
          trace: await traceOfHere(),
        };
        return record.createComment({ variables: { input } });
      },
      marks: (comment) => [comment.trim()],
      busy: '提交中...',
      leave: () => {
        setUnsent('');
        setWriting(false);
      },
    });
    return (
      <View style={styles.page}>
        {timeline?.length ? (
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.timeline}>
            <CommentTimeline timeline={timeline} />
          </ScrollView>
        ) : (
          <View style={styles.page}>
            <ListEmptyView />
          </View>
        )}
        {!hideAddComment && (
          <Button
            title="添加评论"
            look="ghost"
            icon="edit"
            onPress={() =>
              textOnly ? setWriting(true) : navigate('CreateComment', { commentableId: id, commentableType })
            }
            style={styles.button}
          />
        )}
        {writing && (
          <TextDialog
            title="添加评论"
            placeholder="请输入评论内容"
            initialText={unsent || undefined}
            onSave={submit}
            onClose={(text) => {
              setUnsent(text);
              setWriting(false);
            }}
          />
        )}
      </View>
    );
  },
);

type Record = { id: string; activities: NonNullable<Props['timeline']> };

/** The same as a tab of the record's own page. */
export const activityTab = (
  { id, activities }: Record,
  commentableType: string,
  more?: Pick<Props, 'hideAddComment' | 'textOnly'>,
) => ({
  id: 'activities' as const,
  title: counted('动态', activities.length),
  page: (
    <ActivityTimelineWithComment timeline={activities} id={id} commentableType={commentableType} {...more} />
  ),
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  // The timeline fills the page, however short it is.
  timeline: { flexGrow: 1 },
  button: { margin: 10 },
});
