/*
 * Completes one line of a purchase before its goods are passed on. `start` fills the form with
 * what is still untransferred, the fields read the opened line and two company settings through
 * `getProps`, and `check` runs on the entered values. The roll list inside `yard_count` steers the
 * rest: once it has entries, the roll count disappears and, where the company converts, a second
 * unit and its rate are asked for.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { ProductVariantCategory, RawClothsReceptionItemFragment } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { warehouseStockDetailMode } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type EnteredQuantity, QuantityField } from '@/Forms/fields/QuantityField';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { enumOptions } from '@/Forms/recordOptions';
import { autoBatchClothMeterWeight } from '@/Screens/BatchCloths/queries';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { type Numeric, numberText } from '@/Utilities/numbers';
import { numberLabel } from '../boughtGoods';

/** What came of a line, as a total or roll by roll. */
export type Arrived = {
  /**
   * Holds a typed total and a list of rolls side by side. Where the list has entries it counts,
   * and the typed total is passed over.
   */
  yard_count?: EnteredQuantity;
  batchCount?: string;
  factoryNumber?: string;
  rawNum?: string;
  /** The second unit of each roll, and how much of it one unit of the line makes. */
  quantityUnit?: Choice;
  meterWeightRate?: string;
  /** How much was still to be passed on when this was entered. */
  untransferred?: number;
};

/**
 * What the line screen is opened with: the goods, and two facts taken over from the purchase and
 * its form at that moment.
 */
export type ArrivedGoods = OpenLine<RawClothsReceptionItemFragment, Arrived> & {
  /** Where the goods go, as far as that is chosen. */
  receptionType?: Choice;
  variantCategory?: ProductVariantCategory | null;
};

type Host = {
  opened: ArrivedGoods;
  /** The company weighs its warehouses' goods roll by roll. */
  keepsRolls: boolean;
  converts: boolean;
};

/**
 * The part of a field's body that the conditions below need, so that they serve both `showIf` and
 * `render`.
 */
type Reads = {
  form: { getFieldValue: <K extends keyof Arrived>(name: K) => Arrived[K] | undefined };
  getProps: <K extends keyof Host>(name: K) => Host[K];
};

/**
 * False as long as no reception type was chosen before the line was opened.
 */
const toFactory = ({ getProps }: Reads) => getProps('opened').receptionType?.value === 'to_factory';
const isByRoll = ({ form }: Reads) => !!form.getFieldValue('yard_count')?.rolls.length;
/**
 * The rate applies to each roll, so a mere total is never converted, even if the company converts.
 */
const isConverted = (body: Reads) => body.getProps('converts') && isByRoll(body);

/** How many rolls so much of the goods is: of a part, nobody knows. */
const rollsOf = ({ purchasedQuantity, purchasedBatchCount }: ArrivedGoods['goods'], quantity: Numeric) =>
  Number(quantity) === purchasedQuantity ? numberText(purchasedBatchCount || undefined) : undefined;

const arrivedFields = defineForm<Arrived>()({
  composeGpl: [fetchQuantityUnitTypes, props<Host>()],
  fields: [
    {
      name: 'yard_count',
      label: '发货数量',
      placeholder: '请填写发货数量',
      // The unit below is that into which it is converted.
      countedIn: false,
      // The roll count follows the quantity only while it still is what the former quantity
      // implied. Of 300 metres in 6 rolls, typing 100 empties the count and 300 brings back 6, but
      // a count of 5 typed by hand stays. This needs the form to hold the old quantity still when
      // the handler runs.
      onChange: ({ form, getProps, value }) => {
        const { goods } = getProps('opened');
        const { yard_count: before, batchCount } = form.getFieldsValue();
        if (batchCount === rollsOf(goods, before?.typed))
          form.setFieldsValue({ batchCount: rollsOf(goods, value?.typed) });
      },
      // Rolls may be entered where the company keeps them, and for a factory in any case.
      render: ({ input, ...body }) => {
        const { goods } = body.getProps('opened');
        // A rate that is still empty counts as 1. A roll of 30.5 is then shown as 30, since the
        // converted figure is cut off and not rounded; at a rate of 2 it is 61.
        const rate = Number(body.form.getFieldValue('meterWeightRate') || 1);
        const unit = typeToLabel(goods.quantityUnitLabel);
        // Until a second unit is chosen, the line's own unit stands in the converted figure.
        const second = body.form.getFieldValue('quantityUnit')?.label ?? unit;
        return (
          <QuantityField
            {...input}
            unit={unit}
            byRoll={(body.getProps('keepsRolls') || toFactory(body)) && 'either'}
            converted={
              body.getProps('converts') ? (roll) => `${Math.trunc(Number(roll) * rate)} ${second}` : undefined
            }
          />
        );
      },
    },
    {
      name: 'quantityUnit',
      label: '单位',
      required: '请选择单位',
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      showIf: isConverted,
    },
    {
      name: 'meterWeightRate',
      label: '转换系数',
      type: 'number',
      required: true,
      rules: [{ check: (rate) => Number(rate) > 0, message: '转换系数应大于 0' }],
      showIf: isConverted,
    },
    {
      name: 'batchCount',
      label: '匹数',
      type: 'digits',
      // Whoever lists the rolls has counted them.
      showIf: (body) => !isByRoll(body),
    },
    { name: 'factoryNumber', label: '纺织厂编号', showIf: toFactory },
    {
      name: 'rawNum',
      // Rendered by hand because label and placeholder depend on the kind of goods of the opened
      // line.
      render: ({ input, getProps }) => {
        const label = numberLabel(getProps('opened').variantCategory);
        return <TextInputField {...input} label={label} placeholder={`请填写${label}`} />;
      },
    },
  ],
});

/** One line of a purchase whose goods are there. */
export const ArrivedLine = lineScreen<Arrived, ArrivedGoods>()({
  data: [warehouseStockDetailMode, autoBatchClothMeterWeight],
  title: '采购单-产品详情',
  notice: ({ goods }) => {
    const mill = goods.factoryNumber ? `纺织厂编号：${goods.factoryNumber}，` : '';
    return `${mill}当前待流转数量 ${figure(goods, 'untransferredQuantity')}`;
  },
  fields: arrivedFields,
  // Proposes all that is left. The roll count comes along only if nothing was passed on yet: 300
  // left of 300 gives the 6 rolls bought, 100 left of 300 gives none.
  start: ({ goods }) => ({
    yard_count: { typed: numberText(goods.untransferredQuantity), rolls: [] },
    batchCount: rollsOf(goods, goods.untransferredQuantity),
    rawNum: goods.rawNum,
    factoryNumber: goods.factoryNumber,
  }),
  // Turns the settings into plain booleans once, so the fields need not know how a setting is
  // stored.
  host: (opened, settings) => ({
    opened,
    keepsRolls: isOn(settings.warehouseStockDetailMode),
    converts: isOn(settings.autoBatchClothMeterWeight),
  }),
  check: ({ yard_count, batchCount }) => (yard_count || batchCount ? undefined : '数量和匹数请至少填写一个'),
});
