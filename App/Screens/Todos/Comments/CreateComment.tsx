/*
 * Collects a text, pictures and people in a form and sends them as one comment. The route params
 * say which record it belongs to, so the screen itself is bound to no type.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { createComment } from '@/Data/recordQueries';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { traceOfHere } from '@/Forms/records/traceOfHere';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';

/**
 * Pictures and people are optional and may arrive undefined, which is why `send` gives
 * `notifierIds` an empty list before mapping it.
 */
type Values = { content: string; images?: PictureEntry[]; notifierIds?: Choice[] };

const CommentFormFields = defineForm<Values>()({
  fields: [
    { name: 'content', label: '评论', type: 'note', required: true },
    { name: 'images', label: '图片', type: 'pictures', maxFiles: 5 },
    { name: 'notifierIds', label: '通知人', type: 'people' },
  ],
});

/** Says something about a record, of whatever kind, with photos and to whom it matters. */
export const CreateComment = withData([createComment], function CreateComment({ createComment, route }) {
  const { commentableId, commentableType } = paramsOf<'CreateComment'>(route);
  const form = useForm<Values>();
  const sending = useSubmit({
    form,
    send: async ({ content, images, notifierIds = [] }) => {
      // The form's values are turned into what the mutation takes: choices shrink to their
      // `value`, pictures become uploads. The trace is awaited here, so nothing is sent until it
      // has settled.
      const input = {
        commentableId,
        commentableType,
        content,
        notifierIds: notifierIds.map(({ value }) => value),
        images: pictureUploads(images),
        trace: await traceOfHere(),
      };
      return createComment({ variables: { input } });
    },
    marks: ({ content }) => [content],
    success: '评论成功',
  });

  return <FormScreen title="添加评论" action="提交评论" fields={CommentFormFields} {...sending} />;
});
