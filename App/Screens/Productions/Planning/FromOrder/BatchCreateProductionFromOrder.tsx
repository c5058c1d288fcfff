/*
 * Plans many lines in one go: the lines handed over are cut down to those with a variant, each is
 * completed on a screen of its own, and the chosen ones go out in a single mutation under one
 * shared head. For an order, the amounts are first held against what is planned already, and the
 * user is asked before planning more. The custom fields follow the chosen production type, so
 * form, effect and input all work from the same columns.
 */
import { useEffect, useMemo } from 'react';
import type {
  GramWeightUnit,
  OptionalInputFragment,
  ProductVariantFragment,
  WidthUnit,
} from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { dynamicGPLCompose } from '@/Forms/customFields/dynamicGPLCompose';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { type CustomField, getOptionalValues, valuesForColumns } from '@/Forms/customFields/values';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { factoryAttention } from '@/Forms/fields/attentions';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { labelsIn } from '@/Forms/recordOptions';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, paramsOf } from '@/Store/navigation';
import { amountIn } from '@/Utilities/amounts';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, wholeNumber } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { restToPlan } from '../../restToPlan';
import { type PlanHead, planHeadForm } from '../Create/planFields';
import { headInput } from '../Create/planInput';
import { asksToPlanMore, plannedOfOrder } from '../plannedOfOrder';
import { batchCreateProductions, plannedQuantity } from '../queries';
import type { CompletedItem } from './CompletedItem';
import type { ItemToPlan } from './itemsToPlan';

/** An offer may name a product without saying in which colour. */
type OfferedItem = Omit<ItemToPlan, 'productVariant'> & { productVariant?: ProductVariantFragment | null };

export type ItemsToPlan = {
  items: readonly OfferedItem[];
  /** "order" where plans are to serve the lines of one. */
  type?: string;
  /** The order is for samples. What an offer names always is. */
  isSample?: boolean;
  /**
   * Its factory_attention is the starting value of the head.
   */
  data?: { id: string; factory_attention?: readonly Choice[] };
  /**
   * Without this the custom columns of the production type are neither shown nor sent.
   */
  autoFillOptionalInputs?: boolean;
  optionalInputs?: readonly OptionalInputFragment[];
};

/** Without a line of an order, a plan counts in the unit of its variant: 100 yards are no 100 metres. */
const linesToPlan = ({ items, type }: ItemsToPlan): ItemToPlan[] =>
  items.flatMap(({ productVariant, ...item }) => {
    // A plan is made for a variant, so a product without a colour is left out here. The screen
    // counts these afterwards by comparing lengths.
    if (!productVariant) return [];
    // What restToPlan returns is spread after the item and so replaces its fields of the same
    // name.
    if (type === 'order') return { ...item, ...restToPlan(item), productVariant };
    const { quantityUnitLabel } = productVariant;
    // The offered amount is converted into the unit of the variant: 100 yards for a variant
    // counted in metres become about 91.44.
    const offered = { value: item.quantity, unit: item.quantityUnitLabel, cloth: productVariant.product };
    // The converted amount and its unit have to replace those of the item together, or the figure
    // would be read in the wrong unit. An amount of zero becomes undefined and counts as not
    // filled in.
    return {
      ...item,
      productVariant,
      quantityUnitLabel,
      quantity: floatNumberToFixed(amountIn(quantityUnitLabel, offered)) || undefined,
    };
  });

type BatchHead = PlanHead & { factory_attention?: readonly Choice[] };

const batchForm = extendForm(planHeadForm)<BatchHead>()({
  composeGpl: dynamicGPLCompose,
  fields: [{ name: 'factory_attention', ...factoryAttention }],
});

/**
 * One array for every render. A new [] each time would count as changed columns, so the effect
 * below would run after each render and write over what the user has typed.
 */
const none: readonly CustomField[] = [];

/**
 * Zero, null, undefined, empty text and text that is no number all show as not filled in; "12" is
 * shown with its unit.
 */
const wanted = (figure: string | number | null | undefined, unit: string) =>
  Number(figure) ? quantityText(figure, unit) : notFilledIn;

/** Makes a plan for each chosen line of an order or an offer, all with the same head. */
export const BatchCreateProductionFromOrder = withData(
  [batchCreateProductions, plannedQuantity],
  function BatchCreateProductionFromOrder({ batchCreateProductions, plannedQuantity, route }) {
    const opened = paramsOf<'BatchCreateProductionFromOrder'>(route);
    const { type, autoFillOptionalInputs, optionalInputs } = opened;
    const items = useMemo(() => linesToPlan(opened), [opened]);
    // With five products offered and two of them lacking a colour, items holds three and open is
    // 2, which brings up the notice.
    const open = opened.items.length - items.length;
    const form = useForm<BatchHead>({ factory_attention: opened.data?.factory_attention });
    const chosenType = useFieldValue(form, 'productionTypeId')?.data;
    // Stays empty until a production type is chosen.
    const columns = (autoFillOptionalInputs && chosenType?.optionalColumns) || none;
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);
    // Runs after the first render and again when the columns change with the production type, so
    // the fields of a newly chosen type get the values the opener brought along.
    useEffect(() => form.setFieldsValue(valuesForColumns(optionalInputs, columns)), [columns]);

    // Holds which lines are chosen and what was completed for each; cards shows them, and sending
    // reads nothing but chosen.
    const { chosen, cards } = useLinesToComplete<ItemToPlan, CompletedItem>({
      all: items,
      open: (line) => navigate('BatchCreateProductionFromOrderProductEdit', line),
      facts: (item, line) => {
        // A completed line replaces the item as a whole, not figure by figure. A width emptied on
        // the edit screen therefore shows as not filled in, even if the item has one. Only the
        // unit labels fall back one by one.
        const { quantity, batchCount, meterWeight, width, gramWeight } = line ?? item;
        return [
          [`${typeToLabel(item.productVariant.variantTypeLabel)}：`, item.productVariant.variantCode ?? ''],
          ['需求数量：', wanted(quantity, typeToLabel(item.quantityUnitLabel))],
          ['匹数：', wanted(batchCount, '匹')],
          ['克重要求：', wanted(meterWeight, 'g')],
          ['门幅：', wanted(width, line?.widthUnit?.label ?? typeToLabel(item.widthUnitLabel))],
          [
            '克重：',
            wanted(gramWeight, line?.gramWeightUnit?.label ?? typeToLabel(item.gramWeightUnitLabel)),
          ],
        ];
      },
    });

    const sending = useSubmit({
      form,
      // Gives true, or the message that says why nothing can be sent.
      check: () => !!chosen.length || '请至少选择一个产品',
      takes: ({ productionFlowType: flow }) => {
        // The amount comes from the completed line but the unit from the goods, because the edit
        // screen shows that unit without letting it be changed.
        const lines = chosen.map(({ goods, line }) => ({
          orderItemId: goods.id,
          goods: goods.productVariant,
          quantity: line.quantity,
          unit: goods.quantityUnitLabel,
        }));
        // An offer has no ordered amount to exceed, so there is nothing to compare and nothing to
        // ask.
        return type === 'order' ? plannedOfOrder(flow?.value, lines, plannedQuantity.ask) : [];
      },
      asks: asksToPlanMore,
      // All plans are made by one call. Each entry names either the line of the order or the
      // variant, never both, and the figures, kept as text until now, become numbers here.
      send: (head) =>
        batchCreateProductions({
          variables: {
            input: {
              ...headInput(head),
              factoryAttentions: labelsIn(head.factory_attention),
              recipeGroups: [],
              optionalValues: getOptionalValues(columns, head as Record<string, unknown>),
              quantities: chosen.map(({ goods, line }) => ({
                ...(type === 'order'
                  ? { orderItemId: goods.id }
                  : { productVariantId: goods.productVariant.id }),
                quantity: floatNumberToFixed(line.quantity),
                batchCount: wholeNumber(line.batchCount),
                meterWeight: floatNumberToFixedInSubmit(line.meterWeight),
                width: floatNumberToFixedInSubmit(line.width),
                widthUnit: line.widthUnit?.value as WidthUnit | undefined,
                gramWeight: floatNumberToFixedInSubmit(line.gramWeight),
                gramWeightUnit: line.gramWeightUnit?.value as GramWeightUnit | undefined,
              })),
            },
          },
        }),
      doubt: perhapsMade('生产计划', '重复生产', '生产列表'),
      success: '批量创建生产计划成功',
    });
    const Fields = createFormElement(form, batchForm);
    // Only an order that is not for samples counts as goods; a sample order and every offer go
    // under samples.
    return (
      <FormScreen
        title="创建生产计划"
        action="创建生产计划"
        notice={open ? `${open} 款产品还没有选择花色，不能创建生产计划` : undefined}
        isNext={chosen.length > 0}
        {...sending}
      >
        <Fields
          fields={ownFields}
          batchCategory={type === 'order' && !opened.isSample ? 'goods' : 'samples'}
        />
        {cards}
      </FormScreen>
    );
  },
);
