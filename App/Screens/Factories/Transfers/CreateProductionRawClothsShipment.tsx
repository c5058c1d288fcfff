/*
 * Sends the output of one or more production plans to another factory, with a separate request for
 * each plan. The form holds what the transfers have in common, while useLinesToComplete keeps the
 * chosen plans and the figures completed for each. Submitting needs at least one chosen plan,
 * describes to usePlansNow what leaves each plan, and then creates the transfers one after
 * another. The ids of the plans sent go on to the callback of the opening screen if the user said
 * that everything has left.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { valuesIn } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { navigate, paramsOf } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { yesOrNo } from '@/Utilities/optionConstants';
import { quantityText } from '@/Utilities/rollQuantities';
import type { PlanToSend, SentPlanLine } from '../planLine';
import { factoriesGrouped } from '../queries';
import { createRawClothsTransferFromProduction } from '../stockQueries';

type Answer = (typeof yesOrNo)[number];

export type PlansToSend = {
  items: readonly PlanToSend[];
  /** Asks whether all has left, and whether the other factory need sign. */
  fromProduction?: boolean;
  /**
   * Affects nothing but the success message, and that just when fromProduction is set: a value
   * starting with "self" reports goods put into storage, any other value or none reports goods
   * leaving the factory.
   */
  flowType?: string | null;
  /** Takes the plans on whose goods have all left. */
  callback?: (taken: readonly string[]) => unknown;
};

type Values = {
  factoryId: Choice;
  /**
   * This and direct are asked only with fromProduction. Otherwise they stay undefined, which
   * counts as no: the transfer is created as "shipped" and the callback is not run.
   */
  readyToShip?: Answer;
  direct?: Answer;
  buyerIds?: Choice[];
  note?: string;
  images?: PictureEntry[];
};

const transferFields = defineForm<Values>()({
  composeGpl: [props<{ fromProduction: boolean }>()],
  layout: [['factoryId', 'readyToShip', 'direct']],
  fields: [
    { name: 'factoryId', label: '工厂', required: true, type: 'person', of: factoriesGrouped },
    {
      name: 'readyToShip',
      isSent: false,
      label: '全部出厂完毕',
      required: '请选择是否全部出厂完毕',
      showIf: ({ getProps }) => getProps('fromProduction'),
      type: 'buttons',
      options: yesOrNo,
    },
    {
      name: 'direct',
      label: '是否自动签收',
      required: '请选择是否自动签收',
      showIf: ({ getProps }) => getProps('fromProduction'),
      type: 'buttons',
      options: yesOrNo,
    },
    { name: 'buyerIds', label: '通知人', type: 'people' },
    { name: 'note', label: '备注' },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

const successes = (fromProduction: boolean, flowType?: string | null) => {
  if (!fromProduction) return '创建工厂出厂单成功';
  return flowType?.startsWith('self') ? '生产计划生产入仓成功' : '生产计划工厂出厂成功';
};

/** Sends what production plans have made from their factory to another: a transfer for each. */
export const CreateProductionRawClothsShipment = withData(
  [createRawClothsTransferFromProduction],
  function CreateProductionRawClothsShipment({ createRawClothsTransferFromProduction: create, route }) {
    const {
      items,
      fromProduction = false,
      flowType,
      callback,
    } = paramsOf<'CreateProductionRawClothsShipment'>(route).data;
    const form = useForm<Values>();
    const { chosen, cards } = useLinesToComplete<PlanToSend, SentPlanLine>({
      all: items,
      open: (line) => navigate('CreateProductionRawClothsShipmentProductEdit', line),
      // The unit is taken out first so that plan holds the remaining figures, which serve as long
      // as no line has been completed.
      facts: ({ quantityUnitLabel, ...plan }, line) => {
        const { quantity, batchCount } = line ?? plan;
        // A completed line carries its unit with a label ready to show, whereas the label of the
        // plan still has to go through typeToLabel.
        const unit = line?.quantityUnit.label ?? typeToLabel(quantityUnitLabel);
        // Zero, empty and non-numeric figures all read as not filled in: a quantity of "12.5" is
        // shown with its unit, "0" is not.
        return [
          ['数量：', Number(quantity) ? quantityText(quantity, unit) : notFilledIn],
          ['匹数：', Number(batchCount) ? `${floatNumberToFixed(batchCount)} 匹` : notFilledIn],
        ];
      },
    });

    const { leaving } = usePlansNow();
    // Names the plan in takes as well as in send, so that both speak of the same step. The name of
    // the variant serves when the plan has no number.
    const nameOf = ({ sn, productVariant }: PlanToSend) => `${sn ?? productVariant.name} 的转厂单`;
    const sending = useSubmit({
      form,
      check: () => chosen.length > 0 || '请至少选择一个产品',
      takes: () =>
        leaving(
          chosen.map(({ goods, line: { quantity: value, quantityUnit: unit, batchCount } }) => ({
            plan: goods,
            amount: { value, unit },
            batchCount,
            step: nameOf(goods),
          })),
        ),
      // The requests run in sequence, each awaited before the next. If one fails, the loop ends
      // there: the plans before it already have their transfers and those after it are not sent.
      send: async ({ factoryId, direct, buyerIds, note, images }, step) => {
        for (const { goods, line } of chosen) {
          // The receiver, notes, pictures and people to notify are the same for each transfer, and
          // the rest comes from the completed line. A roll count that wholeNumber cannot give is
          // sent as 0, and direct counts only when answered with yes.
          const input = {
            productionId: goods.id,
            toFactoryId: factoryId.value,
            status: direct?.value ? ('arrived' as const) : ('shipped' as const),
            notifierIds: valuesIn(buyerIds),
            quantity: floatNumberToFixed(line.quantity),
            quantityUnit: line.quantityUnit.value as QuantityUnit,
            batchCount: wholeNumber(line.batchCount) ?? 0,
            rawNum: line.rawNum,
            note,
            transferInvoices: pictureUploads(images),
          };
          await step(nameOf(goods), create, { input });
        }
        // These ids are what the callback below receives as taken.
        return chosen.map(({ goods }) => goods.id);
      },
      success: successes(fromProduction, flowType),
      // The answer is read from the form because it is no part of the request. It has to be yes,
      // as the callback treats the goods of these plans as entirely gone.
      callback: (taken) => form.getFieldValue('readyToShip')?.value && callback?.(taken),
    });
    const Fields = createFormElement(form, transferFields);
    return (
      <FormScreen title="生产计划发往工厂" isNext={chosen.length > 0} {...sending}>
        <Fields fromProduction={fromProduction}>{cards}</Fields>
      </FormScreen>
    );
  },
);
