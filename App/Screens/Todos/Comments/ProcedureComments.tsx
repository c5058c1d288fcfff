/*
 * Lists the comments on one procedure and lets the user add or delete them. The query brings a
 * whole production with all its procedures, and the route's `id` picks one of them. Adding goes to
 * the `CreateComment` screen; deleting asks first, through `useVoid`.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { Avatar } from '@/Components/Pictures/Avatar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { CommentListQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { navigate, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { deleteComment, fetchCommentList } from './commentQueries';

/**
 * Taken from the query's result, so it follows the fields that the query selects.
 */
type Comment = NonNullable<CommentListQuery['production']>['procedures'][number]['comments'][number];

/** What was said about one step of a production plan. */
export const ProcedureComments = withData(
  [fetchCommentList, deleteComment],
  function ProcedureComments({ production: plan, deleteComment, route }) {
    const { id } = paramsOf<'ProcedureComments'>(route);
    const { voids } = useVoid({
      question: { title: '请确认', message: '确认删除该条评论吗？', confirm: '确定' },
      by: deleteComment,
      success: '删除评论成功',
      busy: '删除中...',
    });
    // The empty dependency list keeps one function for the life of the screen, so the list gets
    // the same `renderItem` on each render. It holds the `voids` of the first render.
    const drawComment = useCallback(
      (comment: Comment) => <CommentCard comment={comment} onDelete={voids(comment)} />,
      [],
    );

    // Undefined until the plan has arrived, and also when no procedure has this id.
    const procedure = plan.production?.procedures.find((each) => each.id === id);
    const addComment = () =>
      navigate('CreateComment', {
        commentableId: id,
        commentableType: 'Procedure',
      });
    // Comments at hand are shown even during a reload. Without them, `data` stays undefined while
    // loading or after an error; the empty list is given only once the plan has loaded without
    // this procedure, so that waiting is not taken for having no comments.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="评论详情" rightElement={<TextButton title="添加评论" onPress={addComment} />} />
        <PaginatedList
          empty={{ caption: '还没有评论', text: '点“添加评论”，说说这道工序' }}
          data={procedure?.comments ?? (plan.loading || plan.error ? undefined : [])}
          renderItem={drawComment}
          isFetching={plan.loading}
          error={plan.error}
          onFetch={() => plan.refetch()}
        />
      </View>
    );
  },
);

/**
 * The creator may be missing; the card then keeps its layout with no name and no avatar address.
 */
function CommentCard({ comment, onDelete }: { comment: Comment; onDelete: () => void }) {
  const { content, createdAt, creator, images } = comment;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <Avatar url={creator?.avatar} size={40} />
        <View style={styles.who}>
          <Text style={styles.name}>{creator?.name}</Text>
          <Text style={styles.time}>{formatTime(createdAt)}</Text>
        </View>
        <IconButton name="trash" size={20} color={Colors.fire} label="删除评论" onPress={onDelete} />
      </View>
      <Text style={styles.content}>{content}</Text>
      {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} />}
    </View>
  );
}

/**
 * `who` takes the free width and so pushes the trash button to the right edge.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, padding: 15, gap: 10, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  who: { flex: 1, gap: 2 },
  name: Texts.title,
  time: Texts.note,
  content: { ...Texts.text, lineHeight: 21 },
});
