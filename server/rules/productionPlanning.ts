/*
 * Builds production plans from typed input and keeps their steps in line when a plan changes.
 * Single, batch and per-order creation meet in createPlan, which fills gaps from the order line or
 * the plan before, makes its own refusals, and then writes the plan, its steps and at last the
 * status of the plan before. An update replaces the steps first; changePlan then writes the plan
 * and moves open steps if the factory is another.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { keepInputs } from './customFields.ts';
import { rounded, sum } from './quantities.ts';
import { given } from './shared.ts';

type Input = Record<string, any>;

/**
 * Without a type there are no steps, so callers needn't check for null. The order of the rows
 * counts: new plans get their steps in it, and ProcedureType.next takes the neighbour in it.
 */
const stepsOf = (company: Company, typeId: string | null | undefined) =>
  typeId ? company.records.leadingTo('ProcedureType', 'productionTypeId', typeId) : [];

/** What was typed with a new plan for its technology: unknown materials become known ones, and each recipe gets an id. */
function technology(company: Company, { weaveTech, recipeGroups, ...input }: Input): Input {
  const { materials, ...weaving } = weaveTech ?? {};
  // An id sent with a recipe wins over the new one, since the recipe is spread after it. The
  // material is looked up by materialRecordId just where none was typed.
  return {
    ...input,
    weaveTech: weaveTech && {
      ...weaving,
      materialIds: materials?.map(
        (name: string) => company.named('Material', name, 'WeaveTech.materials').id,
      ),
    },
    recipeGroups: (recipeGroups ?? []).map((group: Input) => ({
      ...group,
      recipes: group.recipes.map((recipe: Input) => ({
        __typename: 'Recipe',
        id: company.newId(),
        ...recipe,
        material: recipe.material ?? company.find('Material', recipe.materialRecordId)?.name,
      })),
    })),
  };
}

/** Gives a plan its steps, each done by the factory that its kind is bound to, else by the plan's own. */
export function planSteps(company: Company, plan: Row, procedureTypeIds: readonly string[]) {
  for (const id of procedureTypeIds) {
    const type = company.need('ProcedureType', id);
    company.create('Procedure', {
      productionId: plan.id,
      procedureTypeId: id,
      status: 'pending',
      factoryId: type.factoryId ?? plan.factoryId,
    });
  }
}

/** Where another factory takes over a plan, the steps that it has still to do go there, but for those that others do for it. */
export function changePlan(company: Company, id: string, values: Input) {
  const before = company.need('Production', id);
  const plan = company.update('Production', id, values);
  if (plan.factoryId === before.factoryId) return plan;
  for (const step of company.list(plan, 'procedures')) {
    // Say the plan goes from dyer to finisher: an open step at dyer goes along, one that was given
    // to inspector stays there, and so does one whose kind names a factory or that is completed.
    // Null and undefined count as the same missing factory.
    const isBound = !!company.read(step, 'procedureType.factoryId');
    const isElsewhere = (step.factoryId ?? null) !== (before.factoryId ?? null);
    if (isBound || isElsewhere || step.completedAt) continue;
    company.update('Procedure', step.id, { factoryId: plan.factoryId ?? null });
  }
  return plan;
}

/** Other steps, or in another order. What was noted of one that stays is still true. */
function changeSteps(company: Company, before: Row, plan: Row, procedureTypeIds: readonly string[]) {
  const former = new Map(company.list(before, 'procedures').map((step) => [step.procedureTypeId, step]));
  for (const { id } of former.values()) company.void('Procedure', id);
  planSteps(company, plan, procedureTypeIds);
  for (const { id, procedureTypeId } of company.list(plan, 'procedures')) {
    const known = former.get(procedureTypeId);
    if (!known) continue;
    const { assigneeIds, expectCompletedAt, productionRequirement, procedureProblem, factoryId } = known;
    // Status and completion are not carried over, as the caller allows this just while the plan is
    // picking or pending. The factory is kept where it differed from the plan's former one;
    // otherwise the one that planSteps chose stands.
    company.update('Procedure', id, {
      assigneeIds,
      expectCompletedAt,
      productionRequirement,
      procedureProblem,
      ...(factoryId !== before.factoryId && { factoryId }),
    });
  }
}

/** No two plans have one number. */
export function checkNumber(company: Company, sn: string | null | undefined, own?: string) {
  // A plan may keep its own number, which is why an update passes its id as own. An empty number
  // passes, since createPlan draws one later.
  if (sn && company.all('Production').some((plan) => plan.sn === sn && plan.id !== own)) {
    throw new Refusal(`生产单号 ${sn} 已存在`);
  }
}

/** The line of an order that a plan is to serve. */
function servedBy(company: Company, { orderItemId, outputOrderItemId }: Input) {
  const id = orderItemId ?? outputOrderItemId;
  const line = company.find('OrderItem', id);
  // Without an id there is nothing to refuse. A voided line isn't found, but records.get still
  // gives its row, so that the refusal can name the goods.
  if (!id || line) return line;
  const goods = company.find('ProductVariant', company.records.get('OrderItem', id)?.productVariantId);
  const name = [goods?.name, goods?.variantCode].filter(Boolean).join(' ');
  throw new Refusal(`订单中的产品 ${name} 已作废，不能为它创建生产计划`);
}

/** The plan whose goods a new one goes on with. They go on once. */
function followedBy(company: Company, { parentId }: Input) {
  const parent = parentId && company.need('Production', parentId);
  if (parent?.status === 'dispatched') throw new Refusal(`生产计划 ${parent.sn} 已流转，不能重复创建`);
  return parent;
}

/** What the line that a plan serves, or the plan that it follows on, says of a new one. */
function inherited(company: Company, input: Input) {
  const parent = followedBy(company, input);
  const line = servedBy(company, input) ?? (parent && company.read(parent, 'outputOrderItem'));
  // Goods that still go on from here may be another cloth than what was ordered.
  const source = input.orderItemId ? line : (parent ?? line);
  // These are defaults, which createPlan overrides with what was typed. With orderItemId the goods
  // and the quantity are the line's; with a parent alone they are the parent's, while the order
  // comes from the line that the parent served.
  return {
    orderId: line?.orderId ?? parent?.orderId,
    outputOrderItemId: line?.id,
    ...(source && {
      productVariantId: source.productVariantId,
      quantity: source.quantity,
      quantityUnit: source.quantityUnit,
    }),
  };
}

export function createPlan(company: Company, { optionalValues, ...input }: Input): Row {
  const { procedureTypeIds, prevDetailQuantities, ...sent } = technology(company, input);
  const type = company.need('ProductionType', sent.productionTypeId);
  // The later spread wins, so a typed quantity of 120 replaces the 300 of the line.
  const values: Input = { ...inherited(company, sent), ...given(sent) };
  const variant = company.find('ProductVariant', values.productVariantId);
  if (!variant) throw new Refusal('请选择要生产的产品');
  if (values.quantity < 0 || values.batchCount < 0) throw new Refusal('数量和匹数不能为负数');
  checkNumber(company, values.sn);
  const preset = company
    .list(variant, 'productionPresets')
    .find(({ productionTypeId }) => productionTypeId === type.id);
  // An empty sn draws the next number, for || treats it as missing, while a quantity of 0 is kept
  // by ??.
  const plan = company.create('Production', {
    ...values,
    sn: values.sn || company.nextNumber('Production', 'sn', 'SC'),
    status: values.status ?? 'pending',
    quantity: values.quantity ?? 0,
    quantityUnit: values.quantityUnit ?? variant.quantityUnit,
    currentProductionPresetId: preset?.id,
    prevQuantity: prevDetailQuantities?.length ? sum(prevDetailQuantities) : values.prevQuantity,
    optionalInputIds: keepInputs(company, company.list(type, 'optionalColumns'), optionalValues ?? []),
  });
  const steps = stepsOf(company, type.id).map(({ id }) => id);
  planSteps(company, plan, procedureTypeIds?.length ? procedureTypeIds : steps);
  const parent = company.find('Production', values.parentId);
  // Marked last, once the new plan exists. From here on followedBy refuses a second plan for the
  // same goods; a parent in another status keeps it.
  if (parent?.status === 'shipped' || parent?.status === 'completed') {
    company.update('Production', parent.id, { status: 'dispatched' });
  }
  return plan;
}

/** What of a line no plan covers yet. */
function openIn(company: Company, line: Row) {
  // With plans for 120 and 300 on a line of 300, the difference of -120 becomes 0, and the line
  // counts as covered.
  return Math.max(0, rounded(line.quantity - company.read(line, 'productionQuantity')));
}

export const productionPlanning: Rules = {
  'new Production': ({ orderItemId, productionTypeId }, company) => ({
    outputOrderItemId: orderItemId,
    productionCategoryId: company.find('ProductionType', productionTypeId)?.categoryId,
  }),
  'Mutation.createProduction': (input, company) => ({ production: createPlan(company, input), error: null }),
  'Mutation.createProductionsFromOrderAuto': ({ orderId, ...input }, company) => {
    const open = company
      .list(company.need('Order', orderId), 'items')
      .map((line) => ({ orderItemId: line.id, quantity: openIn(company, line), batchCount: line.batchCount }))
      .filter(({ quantity }) => quantity > 0);
    if (!open.length) throw new Refusal('该订单的产品都已有生产计划');
    return { productions: open.map((line) => createPlan(company, { ...input, ...line })), errors: [] };
  },
  'Mutation.batchCreateProductions': ({ quantities, ...input }, company) => {
    if (!quantities.length) throw new Refusal('请至少选择一个产品');
    // One refused line fails the whole batch, and plans already made for earlier lines don't
    // remain.
    return {
      productions: quantities.map((line: Input) => createPlan(company, { ...input, ...line })),
      errors: [],
    };
  },
  'Mutation.updateProduction': ({ id, procedureTypeIds, ...values }, company) => {
    const plan = company.need('Production', id);
    checkNumber(company, values.sn, id);
    if (values.quantity < 0 || values.batchCount < 0) throw new Refusal('数量和匹数不能为负数');
    if (procedureTypeIds?.length) {
      if (plan.status !== 'picking' && plan.status !== 'pending')
        throw new Refusal('该计划已投产，不能更改工序');
      // Done before changePlan and with the new values merged in: the new steps then stand at the
      // new factory already, and changePlan takes them for steps done elsewhere and leaves them.
      changeSteps(company, plan, { ...plan, ...values }, procedureTypeIds);
    }
    return { production: changePlan(company, id, values) };
  },

  'ProcedureType.name': ({ name, procedureKindId }, company) =>
    name ?? company.find('ProcedureKind', procedureKindId)?.name ?? '',
  'ProcedureType.next': ({ id, productionTypeId }, company) => {
    const steps = stepsOf(company, productionTypeId);
    return steps[steps.findIndex((step) => step.id === id) + 1] ?? null;
  },
  'Mutation.createProcedureType': ({ productionTypeId, passMode, passerIds, ...input }, company) => {
    company.need('ProductionType', productionTypeId);
    company.need('ProcedureKind', input.procedureKindId);
    // Named people count under custom alone: they are required there, and under another mode the
    // list sent is dropped.
    if (passMode === 'custom' && !passerIds?.length) throw new Refusal('请选择切换工序操作人');
    company.create('ProcedureType', {
      ...input,
      productionTypeId,
      passMode,
      passerIds: passMode === 'custom' ? passerIds : [],
    });
  },
};
