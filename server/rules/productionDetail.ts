/*
 * Takes production plans from status to status, splits them into cards, and records how far their
 * steps have come. Status changes run through `move`, which looks up the step that leads to the
 * wanted status, refuses if there is none, and hands the changes to `changePlan`. Cards are
 * `Production` rows too, tied to their plan by `parentId`, and can be opened only while the plan
 * is `working`. Steps are `Procedure` rows that `complete` ends after its checks, and their output
 * is summed from `DyeVatProgress` rows.
 */
import {
  isOwnMake,
  type ProductionStatus,
  type ProductionStep,
  productionSteps,
  statusAfter,
  stepTo,
} from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { isRoot } from './permits.ts';
import { changePlan, checkNumber, planSteps } from './productionPlanning.ts';
import { sum } from './quantities.ts';
import { without } from './shared.ts';

type Input = Record<string, any>;

/**
 * Keyed by the step type, so a step added there without a text here fails to compile.
 */
const texts: Record<ProductionStep, string> = {
  confirm: '完成了配货',
  schedule: '排单完成，开始生产',
  finish: '生产完毕',
  ship: '全部出厂完毕',
  reopen: '重新出厂',
  reschedule: '重新排单',
};

/**
 * Typed as `never`, so `move` can return it without changing its own result type, and the compiler
 * knows afterwards that a step was found.
 */
const refuse = (company: Company, plan: Row, wanted: string): never => {
  const status = company.shape.textOf('ProductionStatus', plan.status);
  throw new Refusal(`生产计划 ${plan.sn} 目前为“${status}”，不能${wanted}`);
};

/** Takes a plan on by the step that leads to the wanted status. */
function move(company: Company, id: string, status: ProductionStatus, scheduled: Input = {}) {
  const plan = company.find('Production', id);
  if (!plan) {
    // `find` gives nothing for a voided plan, but the records still have it, so the refusal can
    // name its number. It stays blank for an id that is unknown there too.
    const number = company.records.get('Production', id)?.sn ?? '';
    throw new Refusal(`生产计划 ${number} 已作废，请返回后重试`);
  }
  const step = stepTo(plan, status);
  if (!step) return refuse(company, plan, `切换到“${company.shape.textOf('ProductionStatus', status)}”`);
  // Cards copied factory and due date when they were opened, so they would go on with a schedule
  // that the plan itself has given up.
  if (step === 'reschedule' && company.list(plan, 'subordinates').length) {
    throw new Refusal(`生产计划 ${plan.sn} 已开卡，请先作废这些卡`);
  }
  const { factoryId, dueAt } = scheduled;
  // Scheduling takes the factory from the input, then from the plan, and only for the company's
  // own make from `ownFactory`. Own make counts as shipped as soon as it is finished, other goods
  // only by the `ship` step. `reopen` clears that time again, and the remaining steps leave it as
  // it is.
  const moved = changePlan(company, id, {
    status,
    ...(step === 'schedule' && {
      factoryId: factoryId ?? plan.factoryId ?? (isOwnMake(plan) ? ownFactory(company) : undefined),
      dueAt: dueAt ?? plan.dueAt,
    }),
    ...(step === 'ship' || (step === 'finish' && isOwnMake(plan)) ? { shippedAt: company.now() } : {}),
    ...(step === 'reopen' && { shippedAt: null }),
  });
  tell(company, plan.trackerIds ?? [], plan, `production.${step}`, texts[step]);
  return moved;
}

/**
 * The first company row speaks for the whole installation. Without one, or without a default
 * factory, the result is undefined.
 */
const ownFactory = (company: Company): string | undefined => company.all('Company')[0]?.defaultFactoryId;

/**
 * What a card takes over from its plan: how the goods are made. What it serves and who leads it stay with the plan alone, so
 * that nothing counts twice.
 */
const described = [
  'productVariantId',
  'quantityUnit',
  'productionTypeId',
  'productionCategoryId',
  'flowType',
  'factoryId',
  'dueAt',
  'status',
  'code',
  'rawNum',
  'colorTag',
  'width',
  'widthUnit',
  'gramWeight',
  'gramWeightUnit',
  'meterWeight',
  'ratedLossRate',
  'compressionRate',
];

/** Gives parts of a scheduled plan cards of their own. */
export function addCards(company: Company, plan: Row, { count, sn, quantity, batchCount, note }: Input) {
  if (plan.status !== 'working') refuse(company, plan, '开卡');
  // Missing amounts pass, as `undefined < 0` is false, and are stored as 0 below.
  if (quantity < 0 || batchCount < 0) throw new Refusal('数量和匹数不能为负数');
  const steps = company.list(plan, 'procedures').map(({ procedureTypeId }) => procedureTypeId);
  // A count that is missing, 0 or negative still gives one card.
  const cards = Math.max(1, count ?? 1);
  return Array.from({ length: cards }, (_, index) => {
    // A typed number is spread over several cards: `A7` with a count of 3 becomes `A7-1`, `A7-2`
    // and `A7-3`, while a single card keeps `A7`.
    const typed = sn && cards > 1 ? `${sn}-${index + 1}` : sn;
    checkNumber(company, typed);
    // Each card gets the full amounts, not a share: a quantity of 100 with a count of 3 makes
    // three cards of 100. They are created one after another, so that `freeNumber` already sees
    // the card before and doesn't give its number twice.
    const card = company.create('Production', {
      ...Object.fromEntries(described.map((name) => [name, plan[name]])),
      parentId: plan.id,
      scheduledFromId: plan.id,
      sn: typed || freeNumber(company, plan.sn),
      quantity: quantity ?? 0,
      batchCount: batchCount ?? 0,
      note,
    });
    // Each card has the plan's kinds of steps planned anew, so its progress is recorded apart from
    // the plan's.
    planSteps(company, card, steps);
    return card;
  });
}

/** `SC260309001-2`: no card gets the number of a voided one. */
function freeNumber(company: Company, plan: string) {
  // Collected from all plans and cards, as numbers can also be typed. The first gap is filled:
  // with `-1` and `-3` known, the next card is `-2`.
  const known = new Set([...company.records.every('Production')].map(({ sn }) => sn));
  let index = 1;
  while (known.has(`${plan}-${index}`)) index++;
  return `${plan}-${index}`;
}

/** Only those named for a step may end it, and whoever leads the company. */
function complete(company: Company, step: Row, trace: object | null | undefined) {
  const type = company.need('ProcedureType', step.procedureTypeId);
  const plan = company.need('Production', step.productionId);
  if (plan.status !== 'working') refuse(company, plan, '完成工序');
  // Read through the rule, since a step that has no status but a `completedAt` counts as completed
  // too.
  if (company.read(step, 'status') === 'completed') throw new Refusal('该工序已完成');
  // The list of names matters only in the `custom` mode. There, a type without a list lets nobody
  // through but the root.
  if (type.passMode === 'custom' && !isRoot(company) && !type.passerIds?.includes(company.viewer?.id)) {
    throw new Refusal(`您不是“${company.read(type, 'name')}”的切换工序操作人`);
  }
  const completerId = company.viewer?.id;
  const action = 'Production_complete_procedure';
  // In the trace `operatorId` stands after the fields of the input, so it names the viewer
  // whatever was sent along.
  company.update('Procedure', step.id, {
    status: 'completed',
    completedAt: company.now(),
    completerId,
    traceId: trace && company.create('Trace', { action, ...trace, operatorId: completerId }).id,
  });
}

const recorded = ['inputQuantity', 'inputBatchCount', 'producedQuantity', 'producedBatchCount'];

/** Writes one record of a step's progress; `known` is the one that it replaces. */
function record(company: Company, known: Row | undefined, input: Input) {
  // Figures that were left out pass, because only a number below 0 fails this comparison.
  if (recorded.some((name) => input[name] < 0)) throw new Refusal('数量和匹数不能为负数');
  if (known) company.update('DyeVatProgress', known.id, input);
  else company.create('DyeVatProgress', input);
}

const progresses = (company: Company, { id }: Row) =>
  company.records.leadingTo('DyeVatProgress', 'procedureId', id);

/** What a step has made: the sum of its records, or what was noted once for the whole. */
const output = (name: 'producedQuantity' | 'producedBatchCount') => (step: Row, company: Company) => {
  // A single record is enough to set the step's own figure aside: records of 40 and 60 give 100,
  // even if 90 is noted on the step.
  const rows = progresses(company, step);
  return rows.length ? sum(rows.map((row) => row[name])) : (step[name] ?? 0);
};

export const productionDetail: Rules = {
  'Mutation.updateProductionStatus': ({ id, status }, company) => {
    move(company, id, status);
  },
  'Mutation.updateProductionStatuses': ({ ids, status, ...scheduled }, company) => {
    // Plans are moved one by one with the same factory and due date, and the first refusal ends
    // the call.
    for (const id of ids) move(company, id, status, scheduled);
  },
  'Mutation.resetProductionToPending': ({ id }, company) => {
    move(company, id, statusAfter({}, 'reschedule'));
  },
  'Mutation.updateProductionFlowType': ({ id, flowType }, company) => {
    const plan = company.need('Production', id);
    if (!['picking', 'pending', 'working'].includes(plan.status)) refuse(company, plan, '切换流程');
    // True only when the plan passes between own make and outside make. A change within the same
    // kind keeps the factory.
    const changes = isOwnMake(plan) !== isOwnMake({ flowType });
    changePlan(company, id, {
      flowType,
      // The other's factory no longer has it.
      ...(changes && { factoryId: isOwnMake({ flowType }) ? ownFactory(company) : null }),
    });
  },
  'Mutation.createSubordinateProductionFirst': ({ productionId, subordinate, ...scheduled }, company) => {
    // The plan has to be moved first: `addCards` demands a `working` plan, and the card copies
    // factory and due date from the row that `move` returns.
    const plan = move(company, productionId, productionSteps.schedule.outside, scheduled);
    return { production: addCards(company, plan, { ...subordinate, count: 1 })[0] };
  },
  'Mutation.createSubordinateProduction': ({ parentId, ...card }, company) => ({
    productions: addCards(company, company.need('Production', parentId), card),
  }),
  'Mutation.followProduction': ({ id }, company) => {
    const plan = company.need('Production', id);
    // Taken out before being added, so that following twice leaves the viewer in the list once.
    const followerIds = [...without(plan.followerIds, company.viewer!.id), company.viewer!.id];
    company.records.put({ ...plan, followerIds });
  },
  'Mutation.unfollowProduction': ({ id }, company) => {
    const plan = company.need('Production', id);
    company.records.put({ ...plan, followerIds: without(plan.followerIds, company.viewer!.id) });
  },

  'Mutation.passProduction': ({ id, trace }, company) => {
    const step = company.read(company.need('Production', id), 'currentProcedure');
    if (!step) throw new Refusal('当前已是最后一道工序！');
    complete(company, step, trace);
  },
  'Mutation.updateProcedure': ({ id, status, trace, ...values }, company) => {
    // Completing goes through the checks of `complete`. Any other status clears the time, the
    // person and the trace of an earlier completion, which would otherwise stay on an open step.
    if (status === 'completed') complete(company, company.need('Procedure', id), trace);
    else if (status) {
      company.update('Procedure', id, { status, completedAt: null, completerId: null, traceId: null });
    }
    company.update('Procedure', id, values);
  },
  'Mutation.createOrUpdateDyeVatProgress': ({ procedureId, isOthers, dyeVatNumber, ...input }, company) => {
    const step = company.need('Procedure', procedureId);
    if (!isOthers && !dyeVatNumber) throw new Refusal('请填写缸号');
    // Goods outside named vats share the key null, so a step has one record for each vat number
    // and one for all the others. Entering vat `12` again updates its record instead of adding a
    // second.
    const vat = isOthers ? null : dyeVatNumber;
    const known = progresses(company, step).find((row) => (row.isOthers ? null : row.dyeVatNumber) === vat);
    record(company, known, { ...input, procedureId, isOthers: !!isOthers, dyeVatNumber: vat });
  },
  'Mutation.createDigitalDyeVatProgress': (input, company) => {
    // Called only for its check that the step exists. Unlike the rule above, each call adds a
    // record, and an operator in the input wins over the viewer.
    company.need('Procedure', input.procedureId);
    record(company, undefined, { operatorId: company.viewer?.id, ...input });
  },
  'Mutation.updateDigitalDyeVatProgress': ({ id, ...input }, company) =>
    record(company, company.need('DyeVatProgress', id), input),
  'Mutation.deleteAllDyeVatProgresses': ({ procedureId }, company) => {
    const step = company.need('Procedure', procedureId);
    for (const { id } of progresses(company, step)) company.void('DyeVatProgress', id);
    // With the records gone, `output` falls back to the figures on the step, so these are set to 0
    // as well, or an older note would show up again.
    company.update('Procedure', procedureId, { producedQuantity: 0, producedBatchCount: 0 });
  },

  'Procedure.status': ({ status, completedAt }) => status ?? (completedAt ? 'completed' : 'pending'),
  'Procedure.producedQuantity': output('producedQuantity'),
  'Procedure.producedBatchCount': output('producedBatchCount'),
  'DyeVatProgressPage.groupByOperator': ({ rows }, company) =>
    [...Map.groupBy(rows as Row[], ({ operatorId }) => operatorId as string)].map(([operatorId, own]) => ({
      operator: company.find('Employee', operatorId) ?? null,
      totalQuantity: sum(own.map(({ producedQuantity }) => producedQuantity)),
      totalBatchCount: sum(own.map(({ producedBatchCount }) => producedBatchCount)),
    })),
};
