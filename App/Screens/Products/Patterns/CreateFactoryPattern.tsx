/*
 * Saves a single colourway straight to the server, without the draft that a new pattern uses. With
 * a stored colourway the form starts from its values and sends what has changed; without one it
 * sends everything, together with the pattern's id. The record goes into the form through valuesOf
 * and comes back out through colourwayInput, so a new field needs both.
 */
import type { PatternQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureChanges, storedPictures } from '@/Forms/fields/pictures';
import { namedOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createFactoryPattern, fetchPattern, updateFactoryPattern } from '../colorQueries';
import { type Colourway, colourwayFields, colourwayInput } from './colourway';

export type StoredColourway = NonNullable<PatternQuery['pattern']>['factoryPatterns'][number];

/**
 * Gives the record the shape of the form: the count becomes text, with 0 kept as "0", and the
 * colorer becomes an option.
 */
const valuesOf = ({ color, fileName, note, colorsCount, colorer, images }: StoredColourway) => ({
  color: color ?? undefined,
  fileName,
  note,
  colorsCount: colorsCount?.toString(),
  colorerId: colorer && namedOption(colorer),
  images: storedPictures(images),
});

const fields = {
  ...colourwayFields,
  layout: [['colorerId', 'color', 'colorsCount', 'fileName', 'note', 'images']],
};

/** One more colourway of a pattern, or the one in `factoryPattern`. */
export const CreateFactoryPattern = withData(
  [createFactoryPattern, updateFactoryPattern, fetchPattern],
  function CreateFactoryPattern({ createFactoryPattern, updateFactoryPattern, pattern, route }) {
    const { patternId = '', factoryPattern } = paramsOf<'CreateFactoryPattern'>(route);
    const stored: StoredColourway | undefined = factoryPattern;
    const form = useEditForm<Colourway, { colourway: StoredColourway | undefined }>(
      !!stored && {
        colourway: stored,
        async refetch() {
          // Asks for the whole pattern and picks the colourway by its id. If it is no longer
          // there, the result is undefined, which the mapping below passes through.
          const all = (await pattern.ask({ id: patternId })).pattern?.factoryPatterns;
          return { colourway: all?.find(({ id }) => id === stored.id) };
        },
      },
      ({ colourway }) => colourway && valuesOf(colourway),
    );

    const sending = useSubmit<Colourway, unknown>({
      form,
      send: (values) => {
        const { added, removed } = pictureChanges(form.stored('images'), values.images);
        // True just when pictures were added; removing some or changing a text leaves it false.
        const syncAi = added.length > 0;
        if (!stored)
          return createFactoryPattern({
            variables: { input: { ...colourwayInput(values), patternId, syncAi } },
          });
        // The order matters: the entries after the spread replace those from form.changes. With a
        // and b stored and b and c in the form, images holds c alone and imageIdsToDelete names a.
        const changes = {
          ...form.changes(values, colourwayInput),
          id: stored.id,
          images: syncAi ? added : undefined,
          imageIdsToDelete: removed.length ? removed : null,
          syncAi,
        };
        return updateFactoryPattern({ variables: { input: changes } });
      },
      success: '更新成功',
    });

    return (
      <FormScreen
        inHeader
        title={stored ? '编辑花色' : '创建花色'}
        action="保存"
        fields={fields}
        {...sending}
      />
    );
  },
);
