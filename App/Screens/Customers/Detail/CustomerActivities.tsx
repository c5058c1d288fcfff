import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { CommentTimeline } from '@/Components/Display/CommentTimeline';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { createComment } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import type { Props } from './CustomerDetailTabs';

/** What has happened with the customer, and what was said about it. */
export const CustomerActivities = withData(
  [createComment, props<Props>()],
  function CustomerActivities({ customer, customerRefetch, isAuditing, createComment }) {
    const [writing, setWriting] = useState(false);
    const { submit } = useSubmit({
      check: (content: string) => (content.trim() ? undefined : '请输入评论内容'),
      send: (content) => {
        const input = { commentableType: 'Customer', commentableId: customer.id, content: content.trim() };
        return createComment({ variables: { input } });
      },
      success: '评论成功',
      refetch: customerRefetch,
      leave: () => setWriting(false),
    });
    return (
      <>
        {customer.activities.length ? (
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
            <CommentTimeline timeline={customer.activities} />
          </ScrollView>
        ) : (
          <View style={styles.empty}>
            <ListEmptyView />
          </View>
        )}
        {!isAuditing && (
          <Button title="写评论" icon="edit" onPress={() => setWriting(true)} style={styles.button} />
        )}
        {writing && (
          <TextDialog
            title="写评论"
            placeholder="请输入评论内容"
            saveText="发送"
            onSave={submit}
            onClose={() => setWriting(false)}
          />
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({
  // The timeline fills the page, however short it is.
  page: { flexGrow: 1 },
  empty: { flex: 1 },
  button: { margin: 10 },
});
