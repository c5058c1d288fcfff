/*
 * Decides how rolls of cloth get their starting values, which filters and sort keys they answer
 * to, and what figures are derived from them singly, per page and per package. The helpers at the
 * top read a roll's state and turn its label into amounts, which `rollRate` and `counted` carry
 * over into another unit. The table at the end builds on these helpers, reaching related records
 * through `company`. The helpers change no record: they return values, or throw a `Refusal` where
 * a unit or a vat can't be accepted.
 */
import { rateOf } from '../../App/Utilities/clothRate.ts';
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import {
  type Amount,
  asTexts,
  balance,
  isLike,
  money,
  nameOf,
  rounded,
  sum,
  summary,
  textIn,
  textOf,
  totalIn,
  type Unit,
} from './quantities.ts';
import { byRecord } from './shared.ts';

/**
 * A new roll starts as `pending`, so it isn't stock until its status becomes `in_stock`.
 */
export const isStored = (roll: Row) => roll.stockStatus === 'in_stock';
/** Picked for a sale from the yard, a roll is no stock any more, but lies where it lay until it leaves. */
export const lies = (roll: Row) => isStored(roll) || roll.stockStatus === 'allocate_finished';
/**
 * A roll merged into another can't be picked by itself, whatever its own status says; the roll it
 * was merged into is offered in its place.
 */
const isPickable = (roll: Row) => roll.allocStatus === 'pickable' && !roll.parentId;
/**
 * Delivery is a later stage of having left, so both statuses count; testing for `shipped` alone
 * would lose a roll once it is delivered.
 */
export const isShipped = (roll: Row) => roll.stockStatus === 'shipped' || roll.stockStatus === 'delivered';
/** Has left, but not to a customer: back to who made it, to be worked at, or to another warehouse. */
export const isElsewhere = (roll: Row) =>
  isShipped(roll) && !!(roll.away || roll.transferShipmentItemId || roll.rawClothsShipmentItemId);

/**
 * The figure on the label as it stands, whatever was measured or deducted later.
 */
export const label = (roll: Row): Amount => ({
  value: roll.unifieldLabelValue,
  unit: roll.unifieldLabelUnit,
});
/**
 * The measured figure has no unit of its own and is read in the label's. Only a missing one falls
 * back to the label: a label of 50 with 48.5 measured gives 48.5, without a measurement 50, and a
 * measured 0 stays 0.
 */
export const measured = (roll: Row): Amount => ({
  value: roll.unifieldActualValue ?? roll.unifieldLabelValue,
  unit: roll.unifieldLabelUnit,
});

/**
 * How much of `unit` one of a roll's own unit is: by the other figure of its label, or else by its width and weight;
 * undefined where neither tells that.
 */
export function rollRate(unit: Unit, roll: Row, company: Company): number | undefined {
  // The rate is always from the main unit to `unit`, so the second figure serves only to relate
  // the two.
  const { unifieldLabelValue, unifieldLabelUnit: own, secondaryLabelValue, secondaryLabelUnit } = roll;
  // The second figure is used only where the main unit is of another kind than the wanted one. A
  // roll labelled 100 metres and 25 kg, asked for kg, gives 1 * 25 / 100 = 0.25 kg per metre. A
  // second figure of 0 tells nothing and is passed over.
  if (!isLike(unit, own) && secondaryLabelValue && isLike(unit, secondaryLabelUnit)) {
    return (rateOf(unit, secondaryLabelUnit)! * secondaryLabelValue) / unifieldLabelValue;
  }
  // The roll's own data goes first and its product's is asked only if that gives no rate. When
  // both fail the result is undefined, which `checkUnit` refuses and `counted` takes as 0.
  return rateOf(unit, own, roll) ?? rateOf(unit, own, company.read(roll, 'productVariant.product'));
}

/** What a roll counts for where goods are kept in that unit: a line in metres takes rolls that were weighed, too. */
export const counted =
  (unit: Unit, company: Company, amount = balance) =>
  (roll: Row): Amount => {
    // `amount` chooses which figure is converted, so balance, label and deduction all go by the
    // same rate: a balance of 80 metres at 0.25 kg per metre counts as 20 kg. A figure in a like
    // unit is returned unconverted, so a caller has to look at the unit of the result rather than
    // assume `unit`.
    const own = amount(roll);
    if (isLike(unit, own.unit)) return own;
    return { value: own.value * (rollRate(unit, roll, company) ?? 0), unit };
  };

/** Refuses a roll that would count for nothing. */
export function checkUnit(company: Company, roll: Row, unit: Unit | undefined) {
  // Without a unit there is nothing to convert to, and the roll passes. Otherwise this has to run
  // before the roll is counted, since `counted` would quietly let it add 0.
  if (unit && rollRate(unit, roll, company) === undefined) {
    const lacking = unit === 'kg' ? '重量' : unit === 'piece' ? '件数' : '长度';
    throw new Refusal(
      `布匹 ${roll.code} 没有${lacking}，不能按${nameOf(unit)}计算，请先补充次单位或门幅克重`,
    );
  }
}

/** What the rolls on a line come to, in the line's own unit. */
export function rollFigures(unit: Unit, rolls: readonly Row[], company: Company) {
  // Every roll is converted before adding, so rolls labelled in metres and in kg can share a line.
  // One that has no rate adds 0 to the totals but is still in `count`.
  const total = (amount: typeof balance) => totalIn(unit, rolls.map(counted(unit, company, amount)));
  return {
    count: rolls.length,
    balance: total(balance),
    label: total(label),
    deducted: total((roll) => ({ value: roll.unifieldDeductValue ?? 0, unit: roll.unifieldLabelUnit })),
  };
}

/**
 * Pieces and kg are no lengths, and neither is a missing unit, so a roll without a second figure
 * can be asked as well.
 */
const isLength = (unit?: Unit | null) => unit === 'meter' || unit === 'yard';

/** A roll has a main figure and often a second one: of length and weight, one is the other's neighbour. */
function side(roll: Row, wanted: 'length' | 'weight'): Amount | undefined {
  // The main figure stands first and wins where both are of the wanted kind.
  const sides: [number, Unit][] = [
    [roll.unifieldLabelValue, roll.unifieldLabelUnit],
    [roll.secondaryLabelValue, roll.secondaryLabelUnit],
  ];
  // A figure of 0 or none is skipped, so the second one can step in for an empty main one.
  const found = sides.find(
    ([value, unit]) => value && (wanted === 'length' ? isLength(unit) : unit === 'kg'),
  );
  return found && { value: found[0], unit: found[1] };
}

/** What is deducted for defects is told in the main unit. */
function balanceIn(roll: Row, wanted: 'length' | 'weight') {
  // Only the main figure has a balance. For a roll of 50 metres and 12 kg the length is what
  // `balance` leaves of the 50, while the weight stays at the labelled 12.
  const found = side(roll, wanted);
  return found?.unit === roll.unifieldLabelUnit ? balance(roll).value : found?.value;
}

/** Rolls of a variant lie together by the vat in which they were dyed. */
const byVat = (rolls: readonly Row[]) => [
  ...Map.groupBy(rolls, (roll): string | null => roll.dyeVat?.vatNum ?? null),
];

/** Orders rolls by vat, and within a vat by `next`; both may be numbers. */
const inVats = ({ dyeVat: vat }: Row, next: string) =>
  `${String(vat?.vatNum ?? '').padStart(12)} ${next.padStart(8)}`;

/** A packed roll is made of the rolls in it: where both are found, their cloth counts once. */
function onceOnly(rolls: readonly Row[]) {
  // A roll is dropped only if the one it was merged into is in the same list. A pack of 100 listed
  // with its parts of 60 and 40 counts 100; the parts listed without it count 60 + 40.
  const ids = new Set(rolls.map(({ id }) => id));
  return rolls.filter(({ parentId }) => !parentId || !ids.has(parentId));
}

/** Ten digits: the month and a running number. */
export const rollCode = (date: string, number: number) =>
  date.replaceAll('-', '').slice(2, 6) + String(number).padStart(6, '0');

/** A roll is found by its id or by the code on its label. */
export function rollOf(company: Company, idOrCode: string | undefined, voided = false) {
  // Without a key no lookup is made, so an absent id can't match a roll that has no code.
  if (!idOrCode) return undefined;
  const byCode = company.records.leadingTo('BatchCloth', 'code', idOrCode)[0];
  // An id goes before a code, should the same text be both.
  const row = company.records.get('BatchCloth', idOrCode) ?? byCode;
  // The flag has to match exactly: by default a voided roll isn't found, and with `voided` set a
  // living one isn't.
  return row && !!row.deletedAt === voided ? row : undefined;
}

/**
 * Tests the form alone: eight digits, whether or not they make a date of the calendar. Missing
 * text is no day.
 */
const isDay = (text = '') => /^\d{8}$/.test(text);

/** `20260309-12-3` from its parts, and the parts from it. */
export function dyeVat(
  company: Company,
  roll: Row,
  { value, vatNum, vatCount, strict }: Record<string, any>,
) {
  // A roll that has a vat keeps that vat's day when its number is changed. Otherwise the day it
  // was created is taken, so 2026-03-09 becomes 20260309.
  const known = roll.dyeVat?.value?.split('-')[0];
  const day = isDay(known) ? known : roll.createdAt.slice(0, 10).replaceAll('-', '');
  // A value typed as a whole goes before its parts. From parts, number 12 and count 3 give
  // 20260309-12-3, but where the number is itself a day, as 20260309, no second day is put before
  // it and the result is 20260309-3. The filter drops what is missing, so no stray dashes remain.
  const text: string | undefined =
    value ?? (vatNum ? [!isDay(vatNum) && day, vatNum, vatCount].filter(Boolean).join('-') : undefined);
  // Null stands for a roll without a vat.
  if (!text) return null;
  // Typed in as a whole, a vat may go without its day, or have nothing but its day.
  const parts = text.split('-');
  // With three or more parts the first is taken for the day and left out; with two, both belong to
  // the vat.
  const own = parts.length > 2 ? parts.slice(1) : parts;
  // Numbers given separately are kept as they are, since they may hold dashes themselves.
  // Otherwise the last part is the count and the rest the vat: 20260309-A-1-3 gives vat A-1 and
  // count 3, 12-3 gives 12 and 3, and a single part is a vat without a count.
  const [vat, count] =
    vatNum && !value ? [vatNum, vatCount] : own.length > 1 ? [own.slice(0, -1).join('-'), own.at(-1)] : own;
  // The same vat may occur on another variant, and the roll itself is left out so that saving it
  // again isn't a clash with its own value.
  const taken = company
    .all('BatchCloth')
    .some(
      (other) =>
        other.id !== roll.id &&
        other.dyeVat?.value === text &&
        other.productVariantId === roll.productVariantId,
    );
  // Rolls of one vat share its number, so only a text with a count has to be unique, and only if
  // `strict` asks for it. A roll that keeps its present vat passes even where another already has
  // the same.
  if (strict && count && taken && text !== roll.dyeVat?.value) throw new Refusal('卷号已存在');
  // The id is derived from the roll's, so changing the vat keeps the same id.
  return { id: `${roll.id}-vat`, value: text, vatNum: vat, vatCount: count ? Number(count) : null };
}

/**
 * Goes from the type itself up to its root, nearest first.
 */
const selfAndAncestors = (type: Row, company: Company): Row[] => {
  // The walk ends where no parent is found, so parents must not form a circle.
  const parent = company.find('DefectType', type.parentId);
  return [type, ...(parent ? selfAndAncestors(parent, company) : [])];
};

/**
 * Belonging to a package goes by `packageId`; it is separate from merging, which goes by
 * `parentId`.
 */
const packed = (pack: Row, company: Company) => company.records.leadingTo('BatchCloth', 'packageId', pack.id);

/**
 * The key tells what a rule does: `new` gives starting values, `?` tests a roll against a filter,
 * `^` gives a value to sort by, and a dot names a derived field or a query. Filters treat `false`
 * in two ways. Those that compare with `=== wanted` then ask for the opposite, while those that
 * begin with `!wanted ||` let every roll through.
 */
export const batchCloths: Rules = {
  'new BatchCloth': ({ unifieldLabelUnit }, company) => ({
    code: rollCode(company.today(), company.records.count('BatchCloth') + 1),
    stockStatus: 'pending',
    allocStatus: 'pickable',
    qcStatus: 'normal',
    manual: false,
    unitType: unifieldLabelUnit === 'kg' ? 'weight' : 'length',
  }),
  'Query.batchCloth': ({ id, code, deleted, pack }, company) => {
    // An id is preferred to a code, and asking for deleted rolls finds voided ones only.
    const roll = rollOf(company, id || code, !!deleted);
    // A roll is a pack if others were merged into it.
    const isPack = !!roll && company.list(roll, 'children').length > 0;
    // Unless `pack` is a boolean, either kind will do; a roll of the wrong kind is answered like
    // one that doesn't exist.
    return roll && (typeof pack !== 'boolean' || pack === isPack) ? roll : null;
  },
  /**
   * Merged rolls lie there as one, unless the list leaves out what they were merged into. `false` asks for all rolls.
   */
  'BatchCloth?inStore': (roll, wanted, _, { excludeParent, pack }) =>
    !wanted || (isStored(roll) && (!!excludeParent || pack === false || !roll.parentId)),
  'BatchCloth?pack': (roll, wanted, company) => company.list(roll, 'children').length > 0 === wanted,
  'BatchCloth?excludeParent': (roll, wanted, company) => !wanted || !company.list(roll, 'children').length,
  'BatchCloth?packed': (roll, wanted) => !!roll.packageId === wanted,
  'BatchCloth?manual': (roll, wanted) => !!roll.manual === wanted,
  'BatchCloth?inspected': (roll, wanted) => !roll.manual === wanted,
  /** What isn't picked is offered to whoever picks: merged rolls only as one. */
  'BatchCloth?allocating': (roll, wanted) =>
    wanted ? roll.allocStatus === 'picked' : roll.allocStatus !== 'picked' && !roll.parentId,
  'BatchCloth?allocatingToTransferShipment': (roll, wanted) => isPickable(roll) === wanted,
  'BatchCloth?allocatingToPreorder': (roll, wanted) => isPickable(roll) === wanted,
  'BatchCloth?holding': (roll, wanted) => (roll.allocStatus === 'holding') === wanted,
  'BatchCloth?defecting': (roll, wanted, company) => company.list(roll, 'defects').length > 0 === wanted,
  'BatchCloth?rawClothOrderId': (roll, id) => roll.variantCategory === 'raw' && roll.orderId === id,

  'BatchCloth?vatNum': (roll, wanted) => roll.dyeVat?.vatNum === wanted,
  'BatchCloth?hasVatNum': (roll, wanted) => !!roll.dyeVat?.vatNum === wanted,

  'BatchCloth^BalanceLengthValue': (roll) => balanceIn(roll, 'length'),
  'BatchCloth^BalanceWeightValue': (roll) => balanceIn(roll, 'weight'),
  'BatchCloth^VatCount': ({ dyeVat: vat }) => vat?.vatCount ?? undefined,
  'BatchCloth^Normal': ({ createdAt }) => createdAt,
  'BatchCloth^VatCountAndVatNum': (roll) => inVats(roll, String(roll.dyeVat?.vatCount ?? '')),
  'BatchCloth^NormalAndVatNum': (roll) => inVats(roll, roll.createdAt),
  'BatchCloth^ProductName': (roll, company) => company.read(roll, 'productVariant.product.name'),

  'BatchCloth.variantCategory': (roll, company) =>
    roll.variantCategory ??
    company.find('ProductVariant', roll.productVariantId)?.variantCategory ??
    'finished',
  'BatchCloth.labelLengthValue': (roll) => side(roll, 'length')?.value ?? null,
  'BatchCloth.labelLengthUnit': (roll) => side(roll, 'length')?.unit ?? null,
  'BatchCloth.labelWeightValue': (roll) => side(roll, 'weight')?.value ?? null,
  'BatchCloth.labelWeightUnit': (roll) => side(roll, 'weight')?.unit ?? null,
  'BatchCloth.actualValue': (roll) => measured(roll).value,
  'BatchCloth.actualLengthValue': (roll) => (isLength(roll.unifieldLabelUnit) ? measured(roll).value : null),
  'BatchCloth.actualLengthUnit': (roll) => (isLength(roll.unifieldLabelUnit) ? roll.unifieldLabelUnit : null),
  'BatchCloth.actualWeightValue': (roll) => (roll.unifieldLabelUnit === 'kg' ? measured(roll).value : null),
  'BatchCloth.actualWeightUnit': (roll) => (roll.unifieldLabelUnit === 'kg' ? 'kg' : null),
  'BatchCloth.meterLength': (roll) => {
    // The length may stand in either figure and in yards, so it is converted. A roll without a
    // length gives null, which a reader can tell from 0.
    const length = side(roll, 'length');
    return length ? totalIn('meter', [length]) : null;
  },
  'BatchCloth.yardLength': (roll) => {
    // The counterpart of `meterLength`, with the same null for a roll that has no length.
    const length = side(roll, 'length');
    return length ? totalIn('yard', [length]) : null;
  },
  'BatchCloth.balanceWeightValue': (roll) => (roll.unifieldLabelUnit === 'kg' ? balance(roll).value : null),
  'BatchCloth.status': (roll, company) => {
    // Being voided outranks all else, as the other statuses stay on the record.
    if (roll.deletedAt) return '已作废';
    // Being picked or held is told before the stock status: a roll that is `in_stock` and `picked`
    // shows as picked.
    const { shape } = company;
    return roll.allocStatus === 'picked' || roll.allocStatus === 'holding'
      ? shape.textOf('BatchClothAllocStatus', roll.allocStatus)
      : shape.textOf('BatchClothStockStatus', roll.stockStatus);
  },
  'Defect.position': ({ location, start, finish }) =>
    typeof location === 'number' ? String(location) : finish ? `${start ?? 0} ~ ${finish}` : null,
  'DefectType.selfAndAncestors': selfAndAncestors,
  'BatchCloth.totalDefects': (roll, company) => company.list(roll, 'defects').length,
  'BatchCloth.defectsCount': (roll, company) => company.list(roll, 'defects').length,
  'BatchCloth.defectsMeta': (roll, company) => {
    // Points are added up from the defects, while `totalFps` is read from the roll and not worked
    // out here.
    const defects = company.list(roll, 'defects');
    return {
      totalCount: defects.length,
      totalDeductPoints: sum(defects.map(({ deductPoints }) => deductPoints)),
      totalFps: roll.fpsPoints ?? null,
      qcLevel: company.find('QcLevel', roll.qcLevelId)?.name ?? null,
    };
  },
  'BatchCloth.dividedToCount': (roll, company) => company.list(roll, 'dividedTo').length,

  'BatchClothPage.counts': ({ rows }) => rows.length,
  'BatchClothPage.inStoreCount': ({ rows }) => rows.filter(isStored).length,
  'BatchClothPage.shippedCount': ({ rows }) => rows.filter(isShipped).length,
  'BatchClothPage.defectsCount': ({ rows }, company) =>
    rows.reduce((count: number, roll: Row) => count + company.list(roll, 'defects').length, 0),
  'BatchClothPage.totalBalanceQuantitySummary': ({ rows }) => summary(onceOnly(rows).map(balance)),
  'BatchClothPage.totalUnifieldQuantitySummary': ({ rows }) => summary(onceOnly(rows).map(label)),
  'BatchClothPage.totalIsolatedLabelQuantitySummary': ({ rows }) =>
    summary(
      onceOnly(rows).flatMap((roll) => [side(roll, 'length') ?? [], side(roll, 'weight') ?? []].flat()),
    ),
  'BatchClothPage.totalIsolatedActualQuantitySummary': ({ rows }) => summary(onceOnly(rows).map(measured)),
  'BatchClothPage.totalBalanceLength': ({ rows }) => textIn('meter', rows.map(balance)),
  'BatchClothPage.totalBalanceWeight': ({ rows }) => textIn('kg', rows.map(balance)),
  'BatchClothPage.totalBalancePiece': ({ rows }) => textIn('piece', rows.map(balance)),
  'BatchClothPage.defectiveTotalBalanceLength': ({ rows }) =>
    textIn('meter', rows.filter(({ qcStatus }: Row) => qcStatus === 'defective').map(balance)),
  'BatchClothPage.meterBalanceLength': ({ rows }) => textOf('meter', rows.map(balance)),
  'BatchClothPage.yardBalanceLength': ({ rows }) => textOf('yard', rows.map(balance)),

  'Query.nextVatCount': ({ productVariantId, valuePrefix, vatNum, vatDate }, company) => {
    // Collects the counts already used in the vat that is meant; the answer is one above the
    // highest.
    const counts = company
      .all('BatchCloth')
      .filter((roll) => !productVariantId || roll.productVariantId === productVariantId)
      .flatMap(({ dyeVat: vat }) => {
        // An empty list vanishes in `flatMap`, so a roll without a vat adds no count.
        if (!vat?.value) return [];
        // The first group is greedy, so the split is at the last dash: 20260309-12-3 gives
        // 20260309-12 and 3.
        const [, vatOf = '', count] = /^(.+)-(\d+)$/.exec(vat.value) ?? [];
        // A given prefix goes first; otherwise day and number make one, but only if both are
        // there.
        const prefix = valuePrefix ?? (vatNum && vatDate && `${vatDate}-${vatNum}`);
        // The narrowest key available decides. A prefix must match whole, so 20260309-1 doesn't
        // take in 20260309-12; a number alone matches on any day, and without either the day is
        // enough.
        const isMeant = prefix
          ? vatOf === prefix
          : vatNum
            ? vat.vatNum === vatNum
            : vat.value.startsWith(vatDate);
        return isMeant ? Number(count) : [];
      });
    // The 0 makes the first count 1 where none is found. Gaps aren't filled: after 1, 2 and 5
    // comes 6.
    return { nextVatCount: Math.max(0, ...counts) + 1 };
  },
  'Query.batchClothQuantityCheck': ({ productVariantId, quantity }, company) => {
    const rolls = company.records.leadingTo('BatchCloth', 'productVariantId', productVariantId);
    // With no rolls this is minus infinity, which any quantity would exceed; the length test below
    // lets the first roll of a variant through.
    const most = Math.max(...rolls.map(({ unifieldLabelValue }) => Number(unifieldLabelValue)));
    // Exactly twice is still allowed: with a largest label of 50, 100 passes and 101 is refused.
    if (rolls.length > 0 && Number(quantity) > 2 * most) {
      throw new Refusal(`数量 ${quantity} 超过该规格以往布匹的两倍，请核对`);
    }
    return true;
  },
  'Query.batchClothDyeVatCheck': ({ productVariantId, dyeVat: typed }, company) => {
    dyeVat(company, { __typename: 'BatchCloth', id: '', createdAt: company.now(), productVariantId }, typed);
    return true;
  },
  'Query.vatDate': (_, company) => ({ vatDate: company.today().replaceAll('-', '') }),
  'Query.topDefects': ({ startDate, endDate }, company) => {
    // A defect is dated by the day its roll was created, not by when it was noted.
    const isMeant = ({ batchClothId }: Row) => {
      const made = company.find('BatchCloth', batchClothId)?.createdAt.slice(0, 10);
      // Both ends are included, and either may be left open. Days written as year, month and day
      // compare correctly as text. A defect whose roll isn't found is left out.
      return made && (!startDate || made >= startDate) && (!endDate || made <= endDate);
    };
    // Grouped by the id of the type, so each type is looked up once, for the result.
    const found = Map.groupBy(
      company.all('Defect').filter(isMeant),
      ({ defectTypeId }): string => defectTypeId,
    );
    // Most frequent first; equal counts keep the order in which their types first came up.
    return [...found]
      .map(([id, defects]) => ({ defectType: company.find('DefectType', id), defectCount: defects.length }))
      .sort((one, other) => other.defectCount - one.defectCount);
  },

  'Query.batchClothsMeta': (args, company) => {
    const found = company.search('BatchCloth', 'batchClothsMeta', args);
    // A variant is named in the result only if all rolls found share it.
    const variants = new Set(found.map(({ productVariantId }) => productVariantId));
    const defects = found.flatMap((roll) => company.list(roll, 'defects'));
    // In store and out of store add up to `counts`, since one is the negation of the other; a
    // pending roll is thus among those out of store. A cost is balance times `skuCost`, so 50 at 8
    // adds 400, and a variant without a cost adds 0.
    return {
      counts: found.length,
      ids: found.map(({ id }) => id),
      totalCosts: money(
        found.map((roll) => ({
          value: balance(roll).value * (company.find('ProductVariant', roll.productVariantId)?.skuCost ?? 0),
          currencyUnit: 'rmb',
        })),
      ),
      productVariant: variants.size === 1 ? company.find('ProductVariant', [...variants][0]) : null,
      totalDefectsLength: rounded(sum(found.map(({ unifieldDeductValue }) => unifieldDeductValue))),
      totalDefectsCount: defects.length,
      totalOutStoreCount: found.filter((roll) => !isStored(roll)).length,
      totalInStoreCount: found.filter(isStored).length,
    };
  },
  'Query.groupedBatchCloths': (args, company) => {
    // `excludeParent` follows the spread so that the arguments can't undo it. It also makes the
    // `inStore` filter admit rolls that were merged, so their cloth is counted by the parts rather
    // than by the pack.
    const found = company
      .search('BatchCloth', 'groupedBatchCloths', { ...args, excludeParent: true })
      .filter((roll) => !company.list(roll, 'children').length);
    const variants = byRecord(found, (roll) => company.find('ProductVariant', roll.productVariantId));
    return page(
      variants.map(([productVariant, rolls]) => {
        // Rolls without a vat form a group under null. It appears among the items but not in
        // `dyeVatCount`: two vats and some loose rolls give three items and a count of 2.
        const vats = byVat(rolls);
        return {
          productVariant,
          dyeVatCount: vats.filter(([vatNum]) => vatNum).length,
          inStoreQuantities: asTexts(rolls.filter(isStored).map(label)),
          items: vats.map(([vatNum, own]) => ({
            vatNum,
            batchCount: own.length,
            inStoreQuantities: asTexts(own.filter(isStored).map(label)),
          })),
        };
      }),
      args,
    );
  },
  'Query.batchClothsQc': (args, company) => {
    // The totals in `meta` are taken from this whole list, not from the groups.
    const found = company.search('BatchCloth', 'batchClothsQc', args);
    const variants = byRecord(found, (roll) => company.find('ProductVariant', roll.productVariantId));
    // A deduction is kept in the main unit of the label, so it goes into the length total or the
    // weight total accordingly.
    const deducted = found.map((roll) => ({
      value: roll.unifieldDeductValue ?? 0,
      unit: roll.unifieldLabelUnit,
    }));
    // The arguments narrow the search only; `page` gets an empty object and so none of them.
    return {
      ...page(
        variants.map(([productVariant, rolls]) => ({
          productVariant,
          batchClothsCount: rolls.length,
          items: byVat(rolls).map(([vatNum, own]) => ({ vatNum, batchCloths: own })),
        })),
        {},
      ),
      meta: {
        totalCount: found.length,
        totalActualLength: textIn('meter', found.map(measured)),
        totalActualWeight: textIn('kg', found.map(measured)),
        totalDeductLength: textIn('meter', deducted),
        totalDeductWeight: textIn('kg', deducted),
      },
    };
  },
  'Query.machineCodes': (_, company) =>
    [...new Set(company.all('BatchCloth').flatMap(({ machineCode }) => machineCode ?? []))].sort((a, b) =>
      a < b ? -1 : 1,
    ),
  'Query.qcReport': ({ itemId, itemType, columns, itemColumns, mode, orderBy }, company) => {
    // The item is looked up first, so that no link is given for one that doesn't exist. Without a
    // type it is taken for an order item.
    if (!company.find(itemType ?? 'OrderItem', itemId)) return null;
    // Lists are joined by commas, and `URLSearchParams` escapes what can't stand in a link as it
    // is.
    const asked = new URLSearchParams({
      columns: (columns ?? []).join(','),
      about: (itemColumns ?? []).join(','),
      mode: mode ?? 'simple',
      order: orderBy?.field ?? '',
    });
    return `${company.origin}/documents/${itemId}/qc_report.png?${asked}`;
  },
  'Query.productionLabelImageLink': ({ productionId, labelStyleId }, company) =>
    company.find('Production', productionId)
      ? `${company.origin}/api/v1/productions/${productionId}/label_image?label_style_id=${labelStyleId}`
      : null,

  'PackagePage.allIds': ({ rows }) => rows.map(({ id }: Row) => id),
  'Package.batchCloths': packed,
  'Package.batchCount': (pack, company) => packed(pack, company).length,
  'Package.batchClothsAllInStore': (pack, company) => packed(pack, company).every(isStored),
  'Package.quantities': (pack, company) => summary(packed(pack, company).map(balance)),
  'Package.batchClothsGroupedBySku': (pack, company) =>
    [...Map.groupBy(packed(pack, company), (roll) => roll.productVariantId)].map(
      ([productVariantId, batchCloths]) => ({
        productVariantId,
        batchCloths,
      }),
    ),
};
