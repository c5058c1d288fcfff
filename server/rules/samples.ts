/*
 * Takes sampling tasks from creation through approval and sampling, and keeps what was made. Each
 * task made here points to a `StrikeOffItem` of its own, which holds the factory, price and due
 * date. `makeTasks` creates the two together; `move` then checks every step against the step
 * tables, and at `sampling_finish` has `record` write the result to the item and to a new
 * `Sample`. An approval doesn't pass through `move`: its decision arrives at `decided StrikeOff`,
 * which opens the task for sampling.
 */
import {
  type StrikeOffPermit,
  type StrikeOffStatus,
  type StrikeOffStep,
  strikeOffBack,
  strikeOffSteps,
} from '../../App/Utilities/strikeOffSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval, tell } from './approvals.ts';
import { bill } from './bills.ts';
import { keepInputs } from './customFields.ts';
import { isGranted, staffGranted } from './permits.ts';
import { rounded } from './quantities.ts';
import { labelOf, standing } from './shared.ts';

type Input = Record<string, any>;

/**
 * Stands in as the unit of a sample that names none.
 */
const sets = { name: 'set', zh_CN: '套' };

/**
 * A missing quantity or price counts as 0, so the result is 0 and not NaN.
 */
const amount = (quantity?: number | null, price?: number | null) => rounded((quantity ?? 0) * (price ?? 0));

/** A task for each product. Whoever may approve tasks decides on those of the others. */
function makeTasks(company: Company, { items, optionalValues, strikeOffTypeId, factoryId, ...input }: Input) {
  if (!items.length) throw new Refusal('请至少添加一款产品');
  // The type asked for goes before the default one. With neither, the task has no type and its
  // optional values are dropped.
  const type =
    company.find('StrikeOffType', strikeOffTypeId) ??
    company.all('StrikeOffType').find((each) => each.default);
  // An empty list means that no approval is needed. That is so for a creator who may approve, and
  // also where `staffGranted` finds nobody to ask.
  const approverIds = isGranted(company, 'StrikeOff', 'approve')
    ? []
    : staffGranted(company, 'StrikeOff', 'approve');
  return items.map((wanted: Input) => {
    const { productVariantId } = wanted;
    // Called for its check alone, before anything is written for this product.
    company.need('ProductVariant', productVariantId);
    // The item comes before the task, which stores its id. The factory and producers of the whole
    // input override those in `wanted`.
    const item = company.create('StrikeOffItem', { ...wanted, factoryId, producerIds: input.producerIds });
    const task = company.create('StrikeOff', {
      ...input,
      number: company.nextNumber('StrikeOff', 'number', 'DY'),
      status: approverIds.length ? 'pending_approval' : 'pending_sampling',
      strikeOffTypeId: type?.id,
      itemId: item.id,
      optionalInputIds: type
        ? keepInputs(company, company.list(type, 'optionalColumns'), optionalValues ?? [])
        : [],
    });
    tell(company, input.noticerIds ?? [], task, 'strikeOff.create', `打样单 ${task.number} 已创建`);
    if (!approverIds.length) return task;
    // An approval is opened about an existing task, so its id can be written to the task only
    // afterwards.
    const { id: creationAuditingId } = openApproval(company, task, approverIds, input.note);
    return company.update('StrikeOff', task.id, { creationAuditingId });
  });
}

/** What the factory made is kept as a record of its own; the task shows the latest. */
function record(company: Company, task: Row, sample: Input) {
  // Read before the update, since its quantity, price and code fill what the sample leaves out: if
  // the item says 3 and the sample names no quantity, the `Sample` gets 3.
  const item = company.need('StrikeOffItem', task.itemId);
  const { code, factoryPatternCode, price, note, colorTag, producerIds, quantity } = sample;
  const made = { code, factoryPatternCode, price, note, colorTag, producerIds, quantity };
  // The due date gives way to the time at which the sample was made.
  company.update('StrikeOffItem', item.id, { ...made, dueAt: sample.sampledAt });
  // The ids come after the spread, so factory and product are those of the item, whatever the
  // input says.
  company.create('Sample', {
    ...sample,
    quantity: quantity ?? item.quantity,
    price: price ?? item.price,
    code: code ?? item.code,
    strikeOffItemId: item.id,
    factoryId: item.factoryId,
    productVariantId: item.productVariantId,
  });
}

/**
 * Undefined means that the step needs no permit, and `may updateStrikeOffStatus` then lets it
 * pass.
 */
const permitOf = (step: StrikeOffStep) =>
  step === 'go_back' ? undefined : (strikeOffSteps[step] as { permit?: StrikeOffPermit }).permit;

/**
 * Ordinary steps have a fixed start and end. `go_back` may start from any status that is a key of
 * `strikeOffBack`, and finds its end there.
 */
export function move(company: Company, id: string, step: StrikeOffStep, sample: Input = {}) {
  const { from, to } =
    step === 'go_back' ? { from: Object.keys(strikeOffBack), to: undefined } : strikeOffSteps[step];
  const task = standing(company, 'StrikeOff', id, ...from);
  // The factory must be settled on the item by now, because `record` later copies it from there to
  // the `Sample`.
  if (step === 'sampling') {
    if (!sample.factoryId) throw new Refusal('请选择工厂');
    company.update('StrikeOffItem', task.itemId, { factoryId: sample.factoryId, dueAt: sample.dueAt });
  }
  if (step === 'sampling_finish') record(company, task, sample);
  // `task` is the row read before the step, so the way back is looked up by the status that it is
  // leaving.
  const status = to ?? strikeOffBack[task.status as keyof typeof strikeOffBack];
  const people = [...(task.sellerIds ?? []), ...(task.producerIds ?? [])];
  tell(company, people, task, `strikeOff.${step}`, company.shape.textOf('StrikeOffAction', step));
  return company.update('StrikeOff', id, { status });
}

/**
 * The statuses in which a task may still be deleted.
 */
const open: StrikeOffStatus[] = ['pending_approval', 'pending_sampling', 'sampling'];

export const samples: Rules = {
  'decided StrikeOff': (task, { status }, company) => {
    // A refusal changes nothing here, nor does a decision about a task that has already left
    // `pending_approval`.
    if (status !== 'approved' || task.status !== 'pending_approval') return;
    company.update('StrikeOff', task.id, { status: 'pending_sampling' });
  },
  'may updateStrikeOffStatus': ({ action }, company) => {
    const permit = permitOf(action);
    return !permit || isGranted(company, 'StrikeOff', permit);
  },
  'Mutation.batchCreateStrikeOffs': (input, company) => ({
    strikeOffs: makeTasks(company, input),
    error: null,
  }),
  'Mutation.updateStrikeOff': ({ id, optionalValues, ...input }, company) => {
    const task = standing(company, 'StrikeOff', id, 'pending_approval', 'pending_sampling');
    if (optionalValues) {
      const columns = company.list(task, 'strikeOffType.optionalColumns');
      const written = new Set(optionalValues.map(({ name }: Input) => name));
      // Only columns that were sent are replaced. With values for A and B stored and B sent, A
      // keeps its id and B gets the one from `keepInputs`.
      const kept = company
        .list(task, 'optionalInputs')
        .filter((each) => !written.has(company.read(each, 'column.name')));
      const optionalInputIds = [
        ...kept.map((each) => each.id),
        ...keepInputs(company, columns, optionalValues),
      ];
      company.records.put({ ...task, optionalInputIds });
    }
    return { strikeOff: company.update('StrikeOff', id, input) };
  },
  'Mutation.updateStrikeOffStatus': ({ id, action, sample }, company) => ({
    strikeOff: move(company, id, action, sample ?? {}),
  }),
  'Mutation.deleteStrikeOff': ({ id }, company) => {
    standing(company, 'StrikeOff', id, ...open);
    company.void('StrikeOff', id);
  },
  'Mutation.updateSample': ({ id, ...input }, company) => {
    const sample = company.update('Sample', id, input);
    // Comes after the update, so that the bill is given the new amounts.
    bill(company, sample);
    return { sample };
  },
  'StrikeOff.payables': (task, company) =>
    company
      .all('Payable')
      .filter(({ payeeType, payeeId }) => payeeType === 'Sample' && payeeId === task.itemId),
  'Sample.quantityUnitLabel': ({ quantityUnit }, company) =>
    quantityUnit ? labelOf(company, 'QuantityUnit', quantityUnit) : sets,
  'Sample.sumPrice': ({ quantity, price }) => amount(quantity, price),
  'Sample.actualSumPrice': ({ actualQuantity, actualPrice }) =>
    actualQuantity ? amount(actualQuantity, actualPrice) : null,
};
