/*
 * Runs the wizard that turns order lines, or products added by hand, into production plans, one
 * for each line. `start` reconciles the opened lines with the unfinished draft, `mayGoOn` finds
 * out from the type whether the whole technology is needed, and `check` looks over the lines
 * before `send` creates the plans one after another. The draft's source is the shared memory
 * between these: `ordered` tells whether the order has changed, `isComplete` picks steps and
 * figures, and `done` holds what an interrupted sending has already made.
 */
import type { OptionalInputFragment } from '@/Data/generated/graphql';
import { saveOptionalValues } from '@/Data/recordQueries';
import { productionPlushMode } from '@/Data/settingQueries';
import { labelsIn, namedOption, unitOption, variantText } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow, type Now } from '@/Forms/wizard/defineFlow';
import { ownValues } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import type { Done } from '@/Store/Drafts/unanswered';
import { formatDate, toDate } from '@/Utilities/dates';
import type { Label } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { isCompletePlush } from '@/Utilities/productionSteps';
import { quantityText } from '@/Utilities/rollQuantities';
import { getTextWithMark } from '@/Utilities/texts';
import { updateProduction } from '../../queries';
import { asksToPlanMore, plannedOfOrder } from '../plannedOfOrder';
import { createProduction, fetchProductionType, fetchProductionTypes, plannedQuantity } from '../queries';
import { correctPlan } from './correctPlan';
import { PlanTechnology } from './PlanTechnology';
import { goesOut } from './planFields';
import { planInput } from './planInput';
import { planLineForm } from './planLineForm';
import {
  groupsOf,
  type ItemToProduce,
  isUntouched,
  lineOfItem,
  linesOf,
  type PlanLine,
  type PlanValue,
  planDraft,
  servingLine,
  valuesOf,
} from './planValue';
import { planWizardForm } from './planWizardForm';
import * as recipes from './recipeSteps';
import * as technologies from './technologySteps';

export type NewPlan = {
  /** Its opener shows the new plan: the flow closes onto it. */
  returns?: boolean;
  /** Lines of an order that are to be made, with what the order says of them. */
  data?: readonly ItemToProduce[];
  /**
   * Fills `deliveredAt`, not the `dueAt` that the head of the plan asks for.
   */
  dueAt?: string | null;
  factoryAttention?: readonly { id: string; name: string }[] | null;
  colorTagLabel?: (Label & { name: string }) | null;
  /**
   * `optionalInputs` are passed on only when this is set.
   */
  autoFillOptionalInputs?: boolean;
  optionalInputs?: readonly OptionalInputFragment[];
  /** "samples" or "goods". */
  batchCategory?: string;
  /** What the plans of the list have in common from which the flow is opened. */
  listed?: { productionCategoryId?: string; flowType?: string };
  /** Somebody has emptied the draft: the next plan gets its number by itself. */
  isEmptied?: boolean;
};

type Plan = Now<NewPlan, PlanValue, PlanLine>;

/** How the goods are made belongs to them, and stays while the head of the plan is written anew. */
const technology = [
  'mixedWool',
  'looseFibreLoss',
  'looseFibreQuantity',
  'baseSilkLoss',
  'baseSilkQty',
  'fibreFor',
  'materialNames',
  'rawClothLength',
  'rawClothWeigthCheck',
  'techRequire',
  'starchRateText',
  'techRequireInFinisheTech',
  'followTech',
  'recipeGroups',
] as const satisfies (keyof PlanValue)[];

/** What was said of the goods of an unfinished plan says nothing of others. */
const ofGoods = [
  'orderNumber',
  'deliveredAt',
  'images',
  'colorTag',
  'note',
  'factory_attention',
] as const satisfies (keyof PlanValue)[];

/** Whether the whole technology is asked for, as the first step has found. */
const isComplete = ({ source }: Pick<Plan, 'source'>) => !!source?.isComplete;

/** What the user knows the plan of a line by again. */
const planName = ({ product, productVariant: { data } }: PlanLine) =>
  `${product?.label ?? data.name ?? ''} ${variantText(data)}`.trim();

/** The plans that were made before something was refused, by the variant of their lines. */
const plansMade = ({ source }: Pick<Plan, 'source'>) =>
  Object.values((source?.done as Done | undefined)?.steps ?? {}).flatMap(({ name, variables }) => {
    // Steps that saved custom values have no variant in their input and drop out here, so what
    // remains are the created plans.
    const id: string | undefined = variables.input.productVariantId;
    return id ? { id, name } : [];
  });

/** How much the order wants of what: a colleague may change it while a plan is left unfinished. */
const asOrdered = (lines: readonly PlanLine[]) =>
  lines.map(({ orderItemId, id, yard_count, unit }) => [orderItemId, id, yard_count, unit?.value]).join();

/**
 * The step for one line. It shares `planDraft` with the flow, so lines written by `start` are the
 * ones edited here.
 */
const product = lineStep({
  draft: planDraft,
  fields: planLineForm,
  linesOf,
  valuesOf,
  textOf: (line) => `${planName(line)}，${quantityText(line.yard_count, line.unit)}`,
  isUntouched,
});

/** A new production plan for each product. */
const flow = defineFlow<NewPlan>()({
  draft: planDraft,
  data: [
    createProduction,
    saveOptionalValues,
    updateProduction,
    fetchProductionType,
    fetchProductionTypes,
    plannedQuantity,
    productionPlushMode,
  ],
  record: '生产计划',
  list: '生产列表',
  ownFieldsLeadOn: true,
  harm: '重复生产',
  owner: ({ productionTypeId }) => productionTypeId?.value,

  // Runs in a fixed order: first the type is checked against the batch category, then the number,
  // then the lines. Without opened items it stops after the first two, and the draft keeps its
  // lines.
  start: ({ opened, form }, { productionType }) => {
    const { data: items = [], dueAt, factoryAttention, colorTagLabel, batchCategory = 'goods' } = opened;
    const type = form.getFieldValue('productionTypeId');
    // A type without a category counts as 'goods'. A draft left with such a type and opened for
    // 'samples' loses the type and its steps.
    if (type && (type.data?.category?.batchCategory ?? 'goods') !== batchCategory)
      form.setFieldsValue({ productionTypeId: undefined, procedureTypeId: undefined });
    // The company may have changed it since the draft was left.
    else if (type) productionType.refetch({ id: type.value }).catch(noop);
    if (opened.isEmptied) form.setFieldsValue({ orderNumberType: true });
    if (!items.length) return;
    const lines = items.map(lineOfItem);
    const { lines: former, source } = planDraft.now();
    // One string for all lines, to be compared with the one saved last time: item 7, variant 3,
    // 120 of unit m gives "7,3,120,m". Any change of quantity or unit makes it differ.
    const ordered = asOrdered(lines);
    // The draft counts as open for these items only if it has a line for every one of them. With
    // items 1 and 2 opened, a draft of 1, 2 and 3 is open, and a draft of 1 alone is not.
    const isOpen = lines.every(({ orderItemId }) => servingLine(former, orderItemId));
    // Who comes back to an unfinished plan finds it as he left it, unless the order has changed.
    if (isOpen && source?.ordered === ordered) return;
    if (!isOpen) {
      // With no lines in the draft, an order number or note already entered belongs to no other
      // goods and stays. The technology is emptied either way.
      const gone = former.length ? [...technology, ...ofGoods] : technology;
      form.setFieldsValue(Object.fromEntries(gone.map((name) => [name, undefined])));
      planDraft.clearOwnFields();
      // What was made of them, or perhaps made, is no plan for these.
      planDraft.saveSource('done', undefined);
      planDraft.saveSource('unanswered', undefined);
    }
    // An open draft whose order has changed keeps the lines that were not opened now. With 1, 2
    // and 3 in the draft and 1 and 2 opened, 3 stays as it was and 1 and 2 are built anew from the
    // order. A draft that isn't open keeps none.
    const others = isOpen ? former.filter(({ orderItemId }) => !servingLine(lines, orderItemId)) : [];
    // Lines are keyed by id, so of two with the same id the later wins. The opened ones stand last
    // for that reason.
    planDraft.saveLines(Object.fromEntries([...others, ...lines].map((line) => [line.id, line])));
    // Saved for the next start, which leaves the draft alone if the order still gives the same
    // string.
    planDraft.saveSource('ordered', ordered);
    // Must come after the emptying above, which covers these three fields too. What the order
    // doesn't say adds no key and so overwrites nothing.
    form.setFieldsValue({
      ...(dueAt && { deliveredAt: toDate(dueAt) }),
      ...(factoryAttention?.length && { factory_attention: factoryAttention.map(namedOption) }),
      ...(colorTagLabel && { colorTag: unitOption(colorTagLabel) }),
    });
  },
  // The order's lines and its details are left out, so the next round of `start` sets the
  // automatic number and goes no further.
  again: ({ returns, batchCategory, listed }) => ({ returns, batchCategory, listed, isEmptied: true }),

  fields: planWizardForm,
  // Hands the head form what it can't load by itself. Plans of samples don't show the pictures.
  host: ({ batchCategory, listed }, { productionPlushMode }) => ({
    batchCategory,
    listed,
    plushSetting: productionPlushMode.setting,
    ...(batchCategory === 'samples' && { hidden: ['images'] }),
  }),
  keeps: technology,
  // Prefers loaded records over the copy in the draft: first the list, then the type fetched by
  // its id, which covers one that the list lacks. The draft's copy serves until either is there.
  type: ({ productionTypeId: chosen }, { productionType: { productionType }, productionTypes }) =>
    [...(productionTypes.productionTypes?.nodes ?? []), productionType].find(
      (type) => type?.id === chosen?.value,
    ) ?? chosen?.data,
  inherits: (opened) => (opened.autoFillOptionalInputs ? opened.optionalInputs : undefined),
  mayGoOn: ({ values }, { productionPlushMode }) => {
    // Completeness can't be judged before the setting has come. Whatever `stillLoading` gives is
    // handed back before anything is saved, so no guess gets into the draft.
    const missing = stillLoading(productionPlushMode.setting === undefined && productionPlushMode);
    if (missing) return missing;
    const complete = isCompletePlush(values.productionTypeId?.data, productionPlushMode.setting);
    // Steps, lines, cards, the summary and the input of each plan read this later. It has to be
    // saved again after the type has changed, and before those are asked.
    planDraft.saveSource('isComplete', complete);
    return undefined;
  },

  line: product,
  // What the line form needs to know of the plan. A type without a category takes 'finished'
  // variants.
  forLines: (now) => ({
    isComplete: isComplete(now),
    variantCategory: now.values.productionTypeId?.data?.category?.variantCategory ?? 'finished',
    batchCategory: now.opened.batchCategory,
  }),
  steps: {
    cardingTech: { applies: isComplete, Step: technologies.CardingTech },
    weaveTech: { applies: isComplete, Step: technologies.WeaveTech },
    finisheTech: { applies: isComplete, Step: technologies.FinisheTech },
    // The preview opens them.
    recipeGroups: { applies: () => false, Step: recipes.RecipeGroups },
    completeRecipeGroups: { applies: () => false, Step: recipes.CompleteRecipeGroups },
    recipe: { applies: () => false, Step: recipes.Recipe },
    completeRecipe: { applies: () => false, Step: recipes.CompleteRecipe },
  },

  // The summary for the preview. The factory has a row only if the flow goes out and one is
  // chosen, so a factory left over from another flow isn't shown.
  head: (now) => {
    const { values } = now;
    return {
      rows: [
        ['生产类型', values.productionTypeId?.label],
        ['默认生产工序', labelsIn(values.procedureTypeId).join('、')],
        ['流程类型', values.productionFlowType?.label],
        ['是否投坯', values.isRawUsage ? '是' : '否'],
        goesOut(values.productionFlowType) && !!values.factoryId && ['生产工厂', values.factoryId.label],
        ['生产负责人', labelsIn(values.producerIds).join(', ')],
        ['生产交期', formatDate(values.dueAt)],
        ['已添加工艺配比', String(groupsOf(values, isComplete(now)).length)],
      ],
      more: <PlanTechnology values={values} isComplete={isComplete(now)} />,
    };
  },
  // The details are the same for all plans, while the figures depend on completeness: three
  // tolerances and heights for a whole technology, otherwise the one required weight. A missing
  // weight or width gives no text, so no unit stands alone; 180 with the unit g reads "180 g".
  card: (line, now) => {
    const { value, mark } = line.moreOrLessWithMark ?? {};
    const percent = (rate?: string) => `${floatNumberToFixed(rate)} %`;
    return {
      details: [
        ['克重：', line.gramWeight && `${line.gramWeight} ${line.gramWeightUnit?.label ?? ''}`],
        ['门幅：', line.width && `${line.width} ${line.widthUnit?.label ?? ''}`],
        ['溢短装：', value ? getTextWithMark(floatNumberToFixed(value), mark?.value, '%') : '未填写'],
        ['坯布额定损耗率：', percent(line.ratedLossRate)],
      ],
      figures: [
        `数量：${quantityText(line.yard_count, line.unit)}`,
        ...(line.batch_count ? [`匹数：${line.batch_count}`] : []),
        ...(isComplete(now)
          ? [
              `克重误差：${percent(line.meterWeightCheckRate)}`,
              `米数误差：${percent(line.meterCheckRate)}`,
              `毛高：${floatNumberToFixed(line.grossHeight, 1)}`,
            ]
          : [`克重要求：${floatNumberToFixed(line.meterWeight)} g`]),
      ],
    };
  },

  // Goes from what must be put right to what need only be confirmed: missing quantities, then one
  // manual number for several plans, both answered with a plain message. Plans left over from an
  // earlier attempt give a question with a button to go on.
  check: (now) => {
    const { values, lines } = now;
    if (lines.some(({ yard_count }) => !yard_count)) return '请完善产品信息';
    if (lines.length > 1 && !values.orderNumberType)
      return '每款产品各有一张生产计划，不能共用一个手动单号，请改为自动生成单号';
    // Compares the variants of plans already made with the lines of now. If plans for variants 3
    // and 4 were made and the line of 4 was then removed, the user is told that the plan of 4
    // still exists.
    const left = plansMade(now).filter((plan) => !lines.some(({ id }) => id === plan.id));
    if (!left.length) return undefined;
    const names = left.map(({ name }) => name).join('、');
    const message = `${names}已经创建，不会随产品的修改或移除而作废。不需要的，请到生产列表作废。`;
    return { title: '提醒', message, confirm: '继续提交' };
  },
  // Reports how much of each order item this plan would take, to be held against what is already
  // planned. `step` carries the line's id, the same key under which `send` creates the plan.
  takes: ({ values, lines }, { plannedQuantity }) =>
    plannedOfOrder(
      values.productionFlowType?.value,
      lines.map((line) => ({
        orderItemId: line.orderItemId,
        goods: { name: planName(line) },
        quantity: line.yard_count,
        unit: line.unit,
        step: line.id,
      })),
      plannedQuantity.ask,
    ),
  asks: asksToPlanMore,
  // Works line by line and waits for each, because the custom values need the id of the plan just
  // created. If a call fails, the loop ends there and later lines are not begun.
  send: async (now, { createProduction, saveOptionalValues, updateProduction }, step) => {
    // Read once, so every plan of this sending gets the same custom values.
    const items = ownValues(now);
    const made: { id: string }[] = [];
    for (const [index, line] of now.lines.entries()) {
      const input = planInput(now.values, line, { isComplete: isComplete(now), isFirst: index === 0 });
      const name = `${planName(line)} 的生产计划`;
      const answer = await step(
        name,
        createProduction,
        { input },
        async (before, sent) => {
          // With an earlier answer for this line, the plan exists, so it is brought from the input
          // sent then to the input of now. The earlier answer is returned, and the id below stays
          // that of the existing plan.
          await correctPlan(
            name,
            before.createProduction.production!.id,
            sent.input,
            input,
            updateProduction,
          );
          return before;
        },
        line.id,
      );
      const { id } = answer.createProduction.production!;
      const own = { input: { valueableType: 'Production' as const, valueableId: id, items } };
      // Skipped when there are no custom values. The key differs from the bare line id, which the
      // creation already uses; sharing one would mix up the two answers. On a repeat the values
      // are simply sent again in full.
      if (items.length)
        await step(
          `${name}的自定义信息`,
          saveOptionalValues,
          own,
          () => saveOptionalValues({ variables: own }),
          `${line.id} 的自定义信息`,
        );
      // Kept in the order of the lines, so the first entry belongs to the first line.
      made.push({ id });
    }
    return { made };
  },
  // Several plans may have been made, but the flow names one as its result: that of the first
  // line. With no lines it is undefined.
  made: ({ made }) => made[0],
  // Gives false when the opener wants the plan back. Otherwise 'outer' and 'repair' lead to
  // 'Productions', and other flows to 'SelfProductions'.
  opens: (_, { opened, values }) =>
    !opened.returns && [goesOut(values.productionFlowType) ? 'Productions' : 'SelfProductions'],
});

export const {
  Index,
  Dynamic,
  Product,
  Result,
  CardingTech,
  WeaveTech,
  FinisheTech,
  RecipeGroups,
  CompleteRecipeGroups,
  Recipe,
  CompleteRecipe,
} = flow;
