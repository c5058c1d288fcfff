/*
 * Form that records an opening stock of one product at a given factory. It extends the shared
 * openedGoods fields with a number, pictures and its own quantity input, in two variants that
 * differ in the label of the number. The variant category from navigation picks the variant and
 * also goes into the form's initial data.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { extendForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureUploads } from '@/Forms/fields/pictures';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { type OpenedGoods, openedGoods } from '@/Screens/IncomingStorage/openedGoods';
import { paramsOf } from '@/Store/navigation';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { createRawClothsStock } from '../stockQueries';

type Values = OpenedGoods & { rawNum?: string; images?: PictureEntry[] };

/**
 * Fields the layout names but this list doesn't define, such as productVariant and unit, come from
 * openedGoods. The quantity keeps the shape { typed, rolls } with rolls always empty, so typing 12
 * stores { typed: '12', rolls: [] }.
 */
const stockFields = (numberName: string) =>
  extendForm(openedGoods)<Values>()({
    layout: [['productVariant', 'rawNum', 'initialQuantity', 'initialBatchCount', 'unit', 'images']],
    fields: [
      { name: 'rawNum', label: numberName },
      {
        name: 'initialQuantity',
        label: '数量',
        placeholder: '请填写数量',
        countedIn: 'unit',
        rules: [notNegative('数量')],
        // Factories count no single rolls: a figure is all there is to type.
        render: ({ input, form }) => (
          <TextInputField
            {...input}
            keyboardType="numeric"
            unit={form.getFieldValue('unit')?.label}
            value={input.value?.typed}
            onChange={(typed) => input.onChange({ typed, rolls: [] })}
          />
        ),
      },
      { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
    ],
  });

/**
 * Built once when the module loads, so renders share the same two definitions instead of making
 * new ones.
 */
const [ofCloth, ofMaterial] = [stockFields('坯号'), stockFields('批号')];

/** Takes down what lay at a factory before the company worked with the app. */
export const CreateRawClothsStock = withData(
  [createRawClothsStock],
  function CreateRawClothsStock({ createRawClothsStock, route }) {
    // Opened without a category, the screen works as for 'raw' and labels the number 坯号.
    const { data: factory, variantCategory = 'raw' } = paramsOf<'CreateRawClothsStock'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // The quantity has to be unwrapped from its typed part, and the optional access covers a
      // field never touched. A roll count that yields no number is sent as 0.
      send: ({ productVariant, unit, rawNum, ...goods }) =>
        createRawClothsStock({
          variables: {
            input: {
              factoryId: factory.id,
              productVariantId: productVariant.value,
              quantityUnit: unit.value as QuantityUnit,
              rawNum,
              initialQuantity: floatNumberToFixed(goods.initialQuantity?.typed),
              initialBatchCount: wholeNumber(goods.initialBatchCount) ?? 0,
              images: pictureUploads(goods.images),
            },
          },
        }),
      success: '创建期初库存成功',
    });
    // The category is needed twice and must agree: it chooses the label of the number and tells
    // the shared fields which goods are meant.
    return (
      <FormScreen
        title={`${factory.name} - 期初库存`}
        fields={variantCategory === 'material' ? ofMaterial : ofCloth}
        host={{ byRoll: false, initialData: { variantCategory, isOpening: true } }}
        {...sending}
      />
    );
  },
);
