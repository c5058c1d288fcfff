/*
 * Builds the wizard that creates sampling tasks. The base fields say for whom, by whom and until
 * when, the line step collects products, and the hooks at the end sum up, send and pick the screen
 * that follows. Both steps work on the one `draft`. The chosen type decides how every line is
 * counted: `inSets` reads it from the base values, `forLines` hands the answer to the line form,
 * and `unitOf` applies it again to the preview and to what is sent.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { QuantityUnit, StrikeOffTypesQuery } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { notNegative } from '@/Forms/fields/notNegative';
import { type GoodsLine, goodsLines } from '@/Forms/goodsLine/goodsLines';
import { makerOf } from '@/Forms/goodsLine/makerOf';
import {
  mustPick,
  type PickedVariant,
  ProductVariantPicker,
} from '@/Forms/productLine/fields/ProductVariantPicker';
import type { ChosenVariant } from '@/Forms/productLine/ProductLine';
import { enumOptions, labelsIn, namedOption, valuesIn } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow, type Opened } from '@/Forms/wizard/defineFlow';
import { flowDraft, ownValues } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import { customersGrouped } from '@/Screens/Customers/queries';
import { formatDate, isPastDay, momentOf } from '@/Utilities/dates';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { batchCreateStrikeOffs, fetchStrikeOffTypes } from '../queries';

type StrikeOffType = StrikeOffTypesQuery['strikeOffTypes'][number];

type StrikeOffValue = {
  /**
   * The choice carries the type's `default` flag in its `data`, so `inSets` can answer from the
   * form's values alone, without the fetched list of types.
   */
  strikeOffTypes?: Choice<Pick<StrikeOffType, 'default'>> | null;
  customerId?: Choice | null;
  sellerIds?: readonly Choice[] | null;
  producerIds?: readonly Choice[] | null;
  noticerIds?: readonly Choice[] | null;
  notes?: string;
  currencyUnit?: Choice | null;
  exchangeRate?: string;
  dueAt?: Date | null;
};

const typeOption = (type: StrikeOffType) => ({ ...namedOption(type), data: type });

const strikeOffBaseFields = defineForm<StrikeOffValue>()({
  composeGpl: [fetchStrikeOffTypes, fetchCurrentStaffSimple, props<Currencies>()],
  defaults: {
    // Proposes the first type that is flagged as default. When none is flagged, or the list isn't
    // there, nothing is proposed and the user has to choose, as the field is required.
    strikeOffTypes: ({ strikeOffTypes }) => {
      const type = strikeOffTypes.strikeOffTypes?.find((each: StrikeOffType) => each.default);
      return type && typeOption(type);
    },
    // The field holds several people, so the one viewer is wrapped in a list. Without a viewer
    // nothing is proposed.
    sellerIds: ({ currentStaffSimple: { viewer } }) => viewer && [namedOption(viewer)],
    dueAt: () => new Date(),
  },
  fields: [
    {
      name: 'strikeOffTypes',
      label: '打样类型',
      required: true,
      type: 'choice',
      // The options are made by the same `typeOption` as the default, so the `data` that `inSets`
      // needs is there whether the type was proposed or picked.
      options: ({ getProps }) => getProps('strikeOffTypes').strikeOffTypes?.map(typeOption),
    },
    {
      name: 'customerId',
      label: '客户',
      type: 'person',
      of: customersGrouped,
      by: 'nameOrContactNameCont',
    },
    { name: 'sellerIds', label: '销售', type: 'people' },
    { name: 'producerIds', label: '生产负责人', type: 'people' },
    { name: 'noticerIds', label: '抄送人', type: 'people' },
    { name: 'notes', label: '备注', type: 'note' },
    // The server has no place for them.
    { ...currencyFields.currencyUnit, isSent: false },
    { ...currencyFields.exchangeRate, isSent: false, required: '请选择对主货币汇率' },
    {
      name: 'dueAt',
      label: '预计交付时间',
      type: 'date',
      rules: [{ check: (day) => !isPastDay(day), message: '预计交付时间不能早于今天' }],
    },
  ],
});

type LineValues = {
  productVariant?: PickedVariant;
  quantity?: string;
  aliasName?: string;
  quantityUnit?: Choice;
};

/** `product` is what the preview calls it by; which colour it is stands below. */
type SampledLine = GoodsLine & { aliasName?: string; product?: GoodsLine['productVariant']['upData'] };

/**
 * Copies the variant's `upData` to `product` and leaves `productVariant` whole, because the images
 * in the summary are still read from there.
 */
const linesOf = (values: LineValues): SampledLine[] =>
  goodsLines.linesOf(values).map((line) => ({ ...line, product: line.productVariant.upData }));

/** Colours of a pattern tell how many screens it takes, and so how many sets. */
const coloursOf = (picked?: PickedVariant) =>
  ([picked?.data ?? []].flat() as ChosenVariant[])[0]?.data.factoryPattern?.colorsCount;

/**
 * Serves twice: as the unit proposed for a new line that isn't in sets, and in `unitOf` as the
 * fallback for a line that has no unit.
 */
const meters: Choice = { value: 'meter', label: '米' };

const strikeOffProductFields = defineForm<LineValues>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ inSets?: boolean }>()],
  defaults: { quantityUnit: ({ inSets }) => !inSets && meters },
  fields: [
    {
      name: 'productVariant',
      label: '产品',
      rules: mustPick('productVariant'),
      // Proposes a quantity when another product is picked: a first variant whose pattern has 4
      // colours puts "4" in the field. `coloursOf` accepts one variant or a list of them, and
      // looks at the first only. A count that is missing or 0 leaves the quantity as it is.
      onChange: ({ form, value }) => {
        const count = coloursOf(value);
        // The comparison relies on the form still holding the earlier pick while this runs.
        // Picking the same product again therefore keeps a quantity that was typed over the
        // proposal.
        if (count && value?.value !== form.getFieldValue('productVariant')?.value)
          form.setFieldsValue({ quantity: String(count) });
      },
      render: ({ input }) => (
        <ProductVariantPicker {...input} required variantCategories={['finished', 'intermediary']} />
      ),
    },
    {
      name: 'quantity',
      label: '数量',
      type: 'number',
      rules: [notNegative('数量')],
      // One for each colour is proposed, in sets as in metres.
      countedIn: false,
    },
    { name: 'aliasName', label: '款号', type: 'code' },
    {
      name: 'quantityUnit',
      label: '单位',
      placeholder: '请选择单位',
      // In sets the unit is fixed, so the field is disabled and shows 套 as its placeholder. The
      // value is forced to undefined because a line written under another type may still hold a
      // unit, which would otherwise be shown.
      render: ({ input, getProps }) =>
        getProps('inSets') ? (
          <SelectField {...input} value={undefined} placeholder="套" disable optionsData={[]} />
        ) : (
          <SelectField {...input} optionsData={enumOptions(getProps('quantityUnitTypes'))} />
        ),
    },
  ],
});

const draft = flowDraft<StrikeOffValue, SampledLine>('strikeOffFormDraft');

/**
 * The default type is the one counted in sets. With no type chosen this is false, so the lines are
 * then in metres or in the unit they name.
 */
const inSets = ({ strikeOffTypes }: StrikeOffValue) => !!strikeOffTypes?.data?.default;

/** None for sets. Lines that were written in sets have none, either, when another type is chosen after them. */
const unitOf = ({ quantityUnit }: SampledLine, values: StrikeOffValue) =>
  inSets(values) ? undefined : (quantityUnit ?? meters);

/** New sampling tasks, one for each colour. */
export const { Index, Dynamic, Product, Result } = defineFlow<Opened>()({
  draft,
  data: [batchCreateStrikeOffs, fetchStrikeOffTypes, fetchCurrencySetting],
  record: ' S/O 样',
  title: '创建打样',
  list: '打样列表',
  harm: '重复打样',
  owner: ({ customerId }) => customerId?.value,

  // A date of today or later is kept, and an empty one stays empty. Only a day that has passed is
  // replaced, as it would fail the rule on `dueAt`.
  start: ({ form }) => {
    const dueAt = form.getFieldValue('dueAt');
    // A draft of yesterday holds the day that the form itself had filled in.
    if (dueAt && isPastDay(dueAt)) form.setFieldsValue({ dueAt: new Date() });
  },
  fields: strikeOffBaseFields,
  // Supplies the `Currencies` props that the base fields ask for in `composeGpl`. A missing flag
  // counts as having a single currency.
  host: (_, { currencySetting }) => ({
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  // The chosen value is typed to hold no more of the type than its `default` flag, so the full
  // record is found by id in the fetched list. It is undefined as long as that list is missing.
  type: ({ strikeOffTypes: chosen }, { strikeOffTypes }) =>
    strikeOffTypes.strikeOffTypes?.find(({ id }) => id === chosen?.value),
  // Without them, the company's own fields and the currency would be passed over.
  mayGoOn: (_, { strikeOffTypes, currencySetting }) =>
    stillLoading(
      !strikeOffTypes.strikeOffTypes && strikeOffTypes,
      !currencySetting.multiCurrency && currencySetting,
    ),

  line: lineStep<LineValues, SampledLine, object>({
    draft,
    fields: strikeOffProductFields,
    ...goodsLines,
    linesOf,
    creator: (_, form) => makerOf('finished', form, { sample: true }),
  }),
  // Worked out from the base values, this reaches the line form as its `inSets` prop, where it
  // decides both the proposed unit and whether one can be picked.
  forLines: ({ values }) => ({ inSets: inSets(values) }),

  // 产品数 counts lines, so one product on two lines counts as 2. Variants without images add nothing
  // to the pictures.
  head: ({ values, lines }) => ({
    title: values.customerId?.label,
    images: lines.flatMap(({ productVariant }) => productVariant.images ?? []),
    rows: [
      ['打样类型', values.strikeOffTypes?.label],
      ['备注', values.notes],
      ['生产负责人', labelsIn(values.producerIds).join('/')],
      ['销售', labelsIn(values.sellerIds).join('/')],
      ['抄送人', labelsIn(values.noticerIds).join('/')],
      ['产品数', lines.length],
      ['预计交付时间', formatDate(values.dueAt)],
    ],
  }),
  // `unitOf` gives no unit for sets, so 套 is filled in here for display only. A quantity of 3
  // without a unit is shown with 套 under the default type and with the metre choice under another.
  card: (line, { values }) => ({
    details: [['别名：', line.aliasName]],
    figures: [`数量：${quantityText(line.quantity, unitOf(line, values) ?? '套')}`],
  }),
  // What remains in `own` once `values` and `lines` are taken out goes through `ownValues` into
  // `optionalValues`. A line in sets is sent with `quantityUnit` undefined, even if it still holds
  // a unit from before the type was changed. A date or quantity that converts to nothing is sent
  // as null.
  send: ({ values, lines, ...own }, { batchCreateStrikeOffs }) =>
    batchCreateStrikeOffs({
      variables: {
        input: {
          strikeOffTypeId: values.strikeOffTypes?.value,
          customerId: values.customerId?.value,
          sellerIds: valuesIn(values.sellerIds),
          noticerIds: valuesIn(values.noticerIds),
          producerIds: valuesIn(values.producerIds),
          dueAt: momentOf(values.dueAt) ?? null,
          note: values.notes,
          items: lines.map((line) => ({
            productVariantId: line.id,
            quantity: floatNumberToFixedInSubmit(line.quantity) ?? null,
            quantityUnit: unitOf(line, values)?.value as QuantityUnit | undefined,
            aliasName: line.aliasName,
          })),
          optionalValues: ownValues(own),
        },
      },
    }),
  made: ({ batchCreateStrikeOffs }) => batchCreateStrikeOffs,
  // Opens the list of tasks afterwards, unless the wizard was opened with `returns`; then the
  // result is false and no screen is named.
  opens: (_, { opened }) => !opened.returns && ['StrikeOffs'],
});
