/*
 * One form serves both writing a new message and changing an existing one; the route's `data`
 * decides which. Its texts and picture fill the form, and on submit the same `data` chooses
 * between `updateBroadcast` and `createBroadcast`. The picture takes its own path, since it must
 * become an `Upload` while the texts go as they are.
 */
import { Upload } from '@/Data/Upload';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createBroadcast, updateBroadcast } from './broadcastQueries';
import { type SingleImage, SingleImageField } from './SingleImageField';

type Values = { title?: string; content?: string; image?: SingleImage };

const FactoryBroadcastFields = defineForm<Values>()({
  fields: [
    { name: 'title', label: '标题' },
    { name: 'content', label: '内容', type: 'note' },
    {
      name: 'image',
      label: '图片',
      placeholder: '点击上传图片',
      render: ({ input }) => <SingleImageField {...input} />,
    },
  ],
});

/**
 * Leaves the picture out, so that the form's own `{ uri, type }` never gets into the input that is
 * sent.
 */
const textsOf = ({ title, content }: Values) => ({ title, content });

/** A message for the factory's board: a new one, or the one in `data`. */
export const CreateFactoryBroadcast = withData(
  [createBroadcast, updateBroadcast],
  function CreateFactoryBroadcast({ createBroadcast, updateBroadcast, route }) {
    const { data } = paramsOf<'CreateFactoryBroadcast'>(route);
    // Without `data` the first argument is `false` and there is no record to start from. `refetch`
    // is null because the record comes from the route, not from a query.
    const form = useEditForm<Values, { broadcast: typeof data }>(
      !!data && { broadcast: data, refetch: null },
      ({ broadcast }) =>
        broadcast && {
          title: broadcast.title,
          content: broadcast.content,
          image: broadcast.image?.url ? { uri: broadcast.image.url, type: 'exist' } : undefined,
        },
    );
    const sending = useSubmit<Values, unknown>({
      form,
      send: (values) => {
        // A picture marked `exist` is on the server already and its `uri` is a web address, so
        // `image` stays undefined. A newly picked one has another `type`, or none, and is
        // uploaded.
        const { uri, type } = values.image ?? {};
        const image = uri && type !== 'exist' ? new Upload(uri, 'scanImage.jpg') : undefined;
        return data
          ? updateBroadcast({
              variables: { input: { ...form.changes(values, textsOf), id: data.id, image } },
            })
          : createBroadcast({ variables: { input: { ...textsOf(values), image } } });
      },
      success: data ? '编辑成功' : '新建成功',
      marks: ({ title, content }) => [title, content],
    });

    return (
      <FormScreen
        title={data ? '编辑工厂留言' : '新建工厂留言'}
        fields={FactoryBroadcastFields}
        inHeader
        {...sending}
      />
    );
  },
);
