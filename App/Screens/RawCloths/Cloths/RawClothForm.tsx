/*
 * Creates or edits a raw cloth in one form, with the route's rawCloth parameter deciding which.
 * When editing, the form is filled from the fetched record and sends its changes; when creating,
 * it sends a full input and then gives the new cloth to whichever callbacks the opening screen
 * passed. The company's own properties are fetched separately and join the fixed fields through
 * host.
 */
import { useMemo } from 'react';
import type { RawClothQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import type { Field } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { rawVariantOption } from '@/Forms/recordOptions';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { rawClothProperties } from '@/Screens/Products/queries';
import { paramsOf } from '@/Store/navigation';
import { createRawCloth, fetchRawCloth, updateRawCloth } from '../queries';
import {
  newRawClothInput,
  type RawClothValues,
  rawClothFields,
  rawClothInput,
  valuesOf,
} from './rawClothFields';

type Property = { id: string; name: string };

/** The company's own fields, behind a switch. */
const ownFields = (properties: readonly Property[]) =>
  [
    { name: 'showDynamic', label: '显示自定义字段', tag: 'dynamic', type: 'switch' },
    ...properties.map((property) => ({
      ...getSimpleInputFormField(property),
      // The property fields stay hidden until the switch named showDynamic is on, so the two names
      // must match.
      showIf: ({ form }: any) => form.getFieldValue('showDynamic'),
    })),
  ] as Field[];

/** A new raw cloth, which whoever lacks it in a form gets back there, or a change of the one in `rawCloth`. */
export const RawClothForm = withData(
  [createRawCloth, updateRawCloth, fetchRawCloth, rawClothProperties],
  function RawClothForm({ createRawCloth, updateRawCloth, rawCloth: query, rawClothProperties, route }) {
    // The two callbacks are optional and are used after a creation, not after an edit.
    const { rawCloth, createCallBack, createNewProduct } = paramsOf<'CreateRawClothProductVariant'>(route);
    const form = useEditForm<RawClothValues, RawClothQuery>(
      !!rawCloth && query,
      (held) => held.rawCloth && valuesOf(held.rawCloth),
    );
    const properties = rawClothProperties.properties?.nodes;
    // With no properties the result is undefined, so no switch appears that would reveal nothing.
    // Memoising keeps the same field objects between renders until the properties change.
    const fields = useMemo(() => (properties?.length ? ownFields(properties) : undefined), [properties]);

    const sending = useSubmit({
      form,
      // The unit may stay empty as long as there is no price. A price of 12 without a unit stops
      // the sending, and the message lands on priceUnit.
      check: ({ price, priceUnit }) =>
        price && !priceUnit ? { at: 'priceUnit', message: '请选择价格单位' } : undefined,
      send: async (values) => {
        if (rawCloth) {
          // The switch is taken from the submitted values and put back into whatever values the
          // conversion is given, so rawClothInput sees its current state even if they lack it.
          const { showDynamic } = values;
          const changes = form.changes(values, (all) => rawClothInput({ ...all, showDynamic }, properties));
          await updateRawCloth({ variables: { input: { id: rawCloth.id, ...changes } } });
          return undefined;
        }
        const answer = await createRawCloth({ variables: { input: newRawClothInput(values, properties) } });
        const made = answer.createRawCloth.rawCloth;
        // The callback needs the new cloth's id and name, so an answer without a record counts as
        // a failure.
        if (!made) throw nothingReturned('坯布');
        return { made, values };
      },
      doubt: rawCloth ? undefined : perhapsMade('坯布', '重复创建'),
      marks: ({ name }) => [name],
      success: rawCloth ? '更新成功' : '创建成功',
      // An edit returns undefined from send and stops here. After a creation, the first callback
      // gets the cloth as an option, plus the default specification and compositions as typed in
      // the form.
      callback: (answer) => {
        if (!answer) return;
        const { made, values } = answer;
        createCallBack?.({
          raw_cloths: { value: made.id, label: made.name },
          specification: values.variantSpec,
          compsNote: values.variantCompsNote,
          compositionsNote: values.variantCompositionsNote,
        });
        // The second callback wants a product variant, so it is skipped when the new cloth came
        // without one.
        const { rawProductVariant: variant } = made;
        if (variant) createNewProduct?.({ productVariant: rawVariantOption(variant) });
      },
    });

    return (
      <FormScreen
        title={rawCloth ? '编辑坯布' : '创建坯布'}
        fields={rawClothFields}
        host={{ isEdit: !!rawCloth, fields }}
        query={query}
        {...sending}
      />
    );
  },
);
