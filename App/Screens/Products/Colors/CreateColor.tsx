/*
 * Creates a colour code or edits an existing one with the same form; a non-empty colorCode among
 * the route params makes it an edit. An edit opens on the values from the params and can ask for
 * the stored colour by colorId. On sending, pictures taken out are deleted first, then the changed
 * values and the added pictures go out in one update. A creation sends everything at once and
 * hands the new colour to whoever opened the screen.
 */
import { IconButton } from '@/Components/IconButton';
import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { deleteAttachment } from '@/Data/recordQueries';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureChanges, storedPictures } from '@/Forms/fields/pictures';
import { groupedPeople } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { opens, paramsOf } from '@/Store/navigation';
import { createColor, fetchColorById, updateColor } from '../colorQueries';

type Values = { color: string; factoryId?: Choice; images?: PictureEntry[] };

const colorFields = defineForm<Values>()({
  composeGpl: [factoriesGrouped],
  fields: [
    { name: 'color', label: '色号', required: true },
    {
      name: 'factoryId',
      label: '工厂',
      placeholder: '请选择工厂',
      // The button beside the field opens CreateFactory with a callback, so a factory made there
      // becomes the chosen one here.
      render: ({ input, getProps }) => (
        <MemberSelectField
          {...input}
          {...groupedPeople(getProps('factoriesGrouped'), 'factoriesGrouped')}
          needClear
          extraLabel={
            <IconButton
              name="ios-add-circle-outline"
              size={20}
              label="新建工厂"
              onPress={opens('CreateFactory', () => ({
                callback: (factory) => input.onChange(namedOption(factory)),
              }))}
            />
          }
        />
      ),
    },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

/**
 * The part of a colour that the form reads, loose enough to fit both the route params and the
 * answer of the query.
 */
type Stored = {
  code: string;
  factory?: { id: string; name: string } | null;
  images?: Parameters<typeof storedPictures>[0];
};

const valuesOf = ({ code, factory, images }: Stored) => ({
  color: code,
  factoryId: factory && namedOption(factory),
  images: storedPictures(images),
});

/**
 * Leaves the pictures out, since they travel as additions and deletions and not as a plain value.
 * Without a factory, factoryId is undefined.
 */
const inputOf = ({ color, factoryId }: Partial<Values>) => ({ code: color, factoryId: factoryId?.value });

/** A new colour code, or the one whose `colorCode` is given. */
export const CreateColor = withData(
  [createColor, updateColor, deleteAttachment, fetchColorById],
  function CreateColor({ createColor, updateColor, deleteAttachment, color: query, route }) {
    const {
      colorCode = '',
      colorId = '',
      imageUrls,
      factoryId,
      createCallBack,
    } = paramsOf<'CreateColor'>(route);
    const isEdit = !!colorCode;
    // The params bring the factory as a choice, whereas valuesOf expects a record, so value and
    // label become id and name again.
    const factory = factoryId && { id: factoryId.value, name: factoryId.label };
    const opened = { code: colorCode, factory, images: imageUrls };
    const form = useEditForm<Values, { color: Stored | null }>(
      isEdit && { color: opened, refetch: () => query.ask({ id: colorId }) },
      ({ color }) => color && valuesOf(color),
    );

    /** A picture that went with an earlier try mustn't hold up this one. */
    const removePicture = async (id: string) => {
      try {
        await deleteAttachment({ variables: { input: { id } } });
      } catch (error) {
        // Asks afresh whether the colour still has the picture. If it does, the deletion really
        // failed and the error goes on; if the picture or the whole colour is gone, there is
        // nothing left to delete and the error is dropped.
        const { color } = await query.ask({ id: colorId });
        if (color?.images.some((image) => image.id === id)) throw error;
      }
    };

    const sending = useSubmit({
      form,
      send: async ({ images, ...values }: Values) => {
        const { added, removed } = pictureChanges(form.stored('images'), images);
        if (isEdit) {
          // One after the other and before the update: a deletion that really failed throws here,
          // and the update isn't sent.
          for (const id of removed) await removePicture(id);
          const changes = form.changes(values, inputOf);
          await updateColor({ variables: { input: { id: colorId, ...changes, images: added } } });
          return undefined;
        }
        // The code is set again from the values because inputOf takes partial ones, so by its type
        // the code could be undefined.
        const input = { ...inputOf(values), code: values.color, images: added };
        const { color } = (await createColor({ variables: { input } })).createColor;
        if (!color) throw nothingReturned('色号');
        return color;
      },
      success: isEdit ? '更新色号成功' : '创建色号成功',
      callback: (color) => {
        // An update returns undefined from send, so only a creation gets past this line.
        if (!color) return;
        const images = color.images.map(({ url }) => url);
        createCallBack?.({ colorIds: [{ value: color.id, label: color.code, data: color, images }] });
      },
    });

    return (
      <FormScreen
        title={isEdit ? '编辑色号' : '创建色号'}
        action={isEdit ? '更新色号' : '创建色号'}
        fields={colorFields}
        {...sending}
      />
    );
  },
);
