import { overDeducted } from '../../App/Utilities/overDeducted.ts';
import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { checkVoid } from './approvals.ts';
import { checkUnit, dyeVat, isShipped, rollRate } from './batchCloths.ts';
import { countOnce } from './looseGoods.ts';
import { type Amount, isLike, nameOf, rounded, sum, totalIn, type Unit } from './quantities.ts';
import {
  awayWith,
  change,
  free,
  hold,
  inStock,
  lineKeys,
  note,
  pick,
  position,
  positionIn,
  putInto,
  release,
  releaseAll,
  spotLineOf,
  takeAlong,
  unbound,
  unpick,
  whole,
  wholeOf,
  withCode,
} from './rollMoves.ts';
import { drawRoll, giveBackRoll } from './warehouseStocks.ts';

/** What has left is cut, merged and packed by whoever has it. */
const here = (roll: Row) => {
  if (isShipped(roll)) throw new Refusal(`布匹 ${roll.code} 已出仓`);
  return roll;
};

/** Refuses a roll in a package, which couldn't be picked as a whole any more. */
const loose = (roll: Row) => {
  if (roll.packageId) throw new Refusal(`布匹 ${roll.code} 已打包，请先拆包`);
  return roll;
};

/** Refuses a roll of which more is deducted for its flaws than there is. */
const worthAnything = (roll: Row) => {
  const { unifieldLabelValue, unifieldDeductValue, unifieldLabelUnit } = roll;
  const refusal = overDeducted({ unifieldLabelValue, unifieldDeductValue }, nameOf(unifieldLabelUnit));
  if (refusal) throw new Refusal(refusal);
  return roll;
};

/** What a part of a roll takes along of its figures. */
const share = (roll: Row, value: number) => {
  const part = (figure?: number | null) =>
    figure ? rounded((figure * value) / roll.unifieldLabelValue) : (figure ?? null);
  return {
    unifieldLabelValue: rounded(value),
    unifieldActualValue: part(roll.unifieldActualValue),
    secondaryLabelValue: part(roll.secondaryLabelValue),
  };
};

/** Refuses the number of another package that is still packed. */
function unusedNumber(company: Company, number: number) {
  const isTaken = company
    .all('Package')
    .some(
      (pack) =>
        pack.number === number && pack.status === 'packed' && company.list(pack, 'batchCloths').length,
    );
  if (isTaken) throw new Refusal(`包号 ${number} 已存在`);
}

/** A parent roll is a package of its own, which bears the number. */
function numbered(company: Company, { packageId }: Row, number: number | null | undefined) {
  if (number === undefined) return {};
  if (number === null) return { packageId: null };
  const own = company.find('Package', packageId);
  if (own?.number !== number) unusedNumber(company, number);
  const pack = own
    ? company.update('Package', packageId, { number })
    : company.create('Package', { number, status: 'packed', packedAt: company.now() });
  return { packageId: pack.id };
}

/** A new roll like another one: the same cloth in the same place, but free, with a code and a life of its own. */
function another(company: Company, like: Row, values: object) {
  const own = company.create('BatchCloth', { productVariantId: like.productVariantId });
  const { id, code, createdAt, creatorId } = own;
  const lines = Object.fromEntries(Object.values(lineKeys).map((key) => [key, null]));
  return company.records.put({
    ...like,
    ...unbound,
    // The sale from the yard for which its like is picked has no part in it.
    ...(like.stockStatus === 'allocate_finished' && { stockStatus: 'in_stock' }),
    packageId: null,
    away: null,
    ...lines,
    ...values,
    id,
    code,
    createdAt,
    creatorId,
  });
}

type NewRoll = Record<string, unknown> & {
  productVariantId: string;
  value: unknown;
  unit?: string;
  secondaryValue?: unknown;
  secondaryUnit?: string;
  dyeVat?: Record<string, unknown>;
  stockPositionId?: string | null;
};

/** A roll that is typed in instead of measured. With a place it lies in stock. */
export function addRoll(company: Company, { dyeVat: vat, ...input }: NewRoll) {
  const { productVariantId, value, unit, secondaryValue, secondaryUnit, stockPositionId, ...more } = input;
  const variant = company.need('ProductVariant', productVariantId);
  const place = stockPositionId && position(company, stockPositionId);
  if (!(Number(value) > 0)) throw new Refusal('布匹数量必须大于 0');
  const roll = company.create('BatchCloth', {
    sample: false,
    ...more,
    productVariantId,
    unifieldLabelValue: Number(value),
    unifieldActualValue: Number(value),
    unifieldLabelUnit: unit ?? variant.quantityUnit,
    ...(secondaryValue
      ? { secondaryLabelValue: Number(secondaryValue), secondaryLabelUnit: secondaryUnit }
      : {}),
    ...(place && { stockPositionId: place.id, stockStatus: 'in_stock' }),
  });
  note(company, roll, '创建了布匹');
  countOnce(company, roll);
  return vat ? company.records.put({ ...roll, dyeVat: dyeVat(company, roll, vat) }) : roll;
}

/** Gives what is left of the roll, then the new one. */
export function divide(
  company: Company,
  roll: Row,
  value: number,
  { sample, stockPositionId }: { sample?: boolean; stockPositionId?: string } = {},
): [Row, Row] {
  whole(company, here(roll));
  // Unpacking it would give back what was cut off.
  if (company.list(roll, 'children').length) throw new Refusal(`布匹 ${roll.code} 由多匹合成，请先拆包`);
  if (!(value > 0 && value < roll.unifieldLabelValue)) throw new Refusal('数量必须大于 0 且小于布匹数量');
  const cut = another(company, roll, {
    ...share(roll, value),
    unifieldDeductValue: 0,
    sample: sample ?? roll.sample,
    dividedFromId: roll.id,
    dividerId: company.viewer?.id,
    stockPositionId: stockPositionId ? position(company, stockPositionId).id : roll.stockPositionId,
  });
  const left = share(roll, roll.unifieldLabelValue - value);
  worthAnything({ ...roll, ...left });
  return [change(company, roll, left, sample ? '剪样' : '分匹', cut), cut];
}

/** As much of a roll as is wanted, in whatever unit: a part of it, or all. */
export function partOf(company: Company, roll: Row, wanted: Amount, sample?: boolean) {
  checkUnit(company, inStock(company, roll), wanted.unit);
  const value = rounded(wanted.value / rollRate(wanted.unit, roll, company)!);
  return value === roll.unifieldLabelValue ? roll : divide(company, roll, value, { sample })[1];
}

/** Finds the line by its own name, since "not found" beside the code of a roll would tell of the roll. */
function lineOf(company: Company, { shipmentItemType, shipmentItemId }: Row) {
  const line = company.find(shipmentItemType, shipmentItemId);
  if (!line) {
    const voided = company.records.get(shipmentItemType, shipmentItemId);
    const stands = !!voided && !!company.find('Shipment', voided.shipmentId);
    throw new Refusal(stands ? '该产品已从单据中移除，不能配货' : '该单据已作废，不能配货');
  }
  return line;
}

/** Voids a document whose rolls stay in stock, unless they are to go with it. */
export function voidWithRolls(
  company: Company,
  document: Row,
  rolls: readonly Row[],
  withBatchCloths = false,
) {
  company.void(document.__typename, document.id);
  // A parent roll takes its children along.
  for (const { id } of withBatchCloths ? rolls : []) {
    if (company.find('BatchCloth', id)) company.void('BatchCloth', id);
  }
}

const asAmount = (value: (roll: Row) => number) => (roll: Row) => ({
  value: value(roll),
  unit: roll.unifieldLabelUnit,
});

const deductedFrom = (roll: Row): number => roll.unifieldDeductValue ?? 0;

/** What merged rolls weigh beside their length, or the other way about: nothing, unless that is known of each. */
function secondOf({ secondaryLabelUnit: unit }: Row, rolls: readonly Row[]) {
  const isKnown = (roll: Row) => roll.secondaryLabelValue && isLike(unit, roll.secondaryLabelUnit);
  if (!rolls.every(isKnown)) return null;
  return totalIn(
    unit,
    rolls.map(({ secondaryLabelValue: value, secondaryLabelUnit: own }) => ({ value, unit: own })),
  );
}

/** What a roll is worth follows from its flaws. What has left was sold as it was. */
function grade(company: Company, id: string) {
  const roll = company.need('BatchCloth', id);
  const defects = company.list(roll, 'defects');
  const fpsPoints = sum(defects.map(({ deductPoints }) => deductPoints));
  const unit: Unit = roll.unifieldLabelUnit;
  // Of a merged roll also what was deducted before it was merged.
  const merged = totalIn(unit, company.list(roll, 'children').map(asAmount(deductedFrom)));
  const levels = company.all('QcLevel');
  company.records.put({
    ...roll,
    fpsPoints,
    ...(!isShipped(roll) && {
      unifieldDeductValue: sum([merged, ...defects.map((defect) => defect.deductQuantity)]),
    }),
    ...(levels.length > 0 && {
      qcLevelId: levels[Math.min(Math.ceil(fpsPoints / pointsPerLevel), levels.length - 1)]!.id,
    }),
  });
}

/** The best grade has no points; one flaw of the gravest kind costs the next. */
const pointsPerLevel = 4;

export const batchClothChanges: Rules = {
  'BatchCloth^AllocedAt': ({ allocatedAt, allocatedNumber = 0 }) =>
    `${allocatedAt ?? ''} ${String(allocatedNumber).padStart(9, '0')}`,
  'BatchCloth.yardSaleItem': (roll, company) =>
    (roll.allocStatus !== 'holding' && spotLineOf(roll, company)) || null,
  'keeps BatchCloth': [
    'shipmentItem',
    'transferShipmentItem',
    'rawClothsShipmentItem',
    'yardSaleItem.spotOrderShipment',
    awayWith,
  ],
  'parts BatchCloth': ['children'],
  'voided BatchCloth': (roll, company) => {
    giveBackRoll(roll, company);
    countOnce(company, roll);
  },
  'voided Order': releaseAll,
  'voided OrderItem': releaseAll,

  'Mutation.createBatchCloth': (input, company) => {
    const { actualValue, actualUnit, actualSecondaryValue, actualSecondaryUnit, shortcut, ...more } = input;
    const batchCloth = addRoll(company, {
      ...more,
      // Whoever makes a roll on the spot has it before him.
      stockPositionId: more.stockPositionId ?? (shortcut ? positionIn(company, null) : undefined),
      value: actualValue,
      unit: actualUnit,
      secondaryValue: actualSecondaryValue,
      secondaryUnit: actualSecondaryUnit,
    });
    return { batchCloth: input.shortcut ? drawRoll(company, batchCloth) : batchCloth };
  },
  'Mutation.updateBatchCloth': ({ id, dyeVat: vat, packageNumber, ...input }, company) => {
    const roll = company.need('BatchCloth', id);
    if (input.stockStatus) whole(company, roll);
    const isMeasuredAnew = ['unifieldLabelValue', 'secondaryLabelValue'].some(
      (name) => input[name] !== undefined && (input[name] ?? 0) !== (roll[name] ?? 0),
    );
    // What was billed with it stays as it was.
    if (isMeasuredAnew) whole(company, here(roll));
    // Who weighs a roll anew says nothing of its metres, though these are what a line in metres bills.
    const follows =
      isMeasuredAnew && input.secondaryLabelValue === undefined
        ? { secondaryLabelValue: share(roll, Number(input.unifieldLabelValue)).secondaryLabelValue }
        : {};
    const gone = input.stockStatus === 'shipped' && { stockPositionId: null };
    const next = company.update('BatchCloth', id, {
      ...input,
      ...follows,
      ...gone,
      ...numbered(company, roll, packageNumber),
    });
    note(company, roll, '修改了布匹');
    takeAlong(company, next);
    if (isMeasuredAnew) countOnce(company, worthAnything(next));
    return {
      batchCloth: vat
        ? company.records.put({ ...next, dyeVat: dyeVat(company, roll, { ...vat, strict: true }) })
        : next,
    };
  },
  'Mutation.deleteBatchCloth': ({ id }, company) => {
    const roll = company.need('BatchCloth', id);
    if (company.read(roll, 'delAuditing.status') === 'pending') {
      return { error: { code: 20800, message: '布匹作废正在等待审核' } };
    }
    checkVoid(company, whole(company, roll), '布匹');
    company.void('BatchCloth', id);
  },
  'Mutation.batchDeleteBatchCloth2': ({ batchCloths }, company) => {
    for (const { batchClothCodes } of batchCloths) {
      for (const code of batchClothCodes) {
        const roll = withCode(company, code);
        // Among hundreds one has to be told which it is.
        checkVoid(company, whole(company, roll), `布匹 ${code} `);
        if (company.blockers(roll).length > 0) throw new Refusal(`布匹 ${code} 已配货，不能作废`, 40003);
        company.void('BatchCloth', roll.id);
      }
    }
  },

  'Mutation.divideBatchCloth': ({ id, divide: value, ...how }, company) => ({
    batchCloths: divide(company, company.need('BatchCloth', id), Number(value), how),
  }),
  'Mutation.mergeBatchCloth': ({ id, ids }, company) => {
    const named = new Set<string>(ids);
    if (named.size < 2) throw new Refusal('请选择要合并的两匹布');
    const rolls = Array.from(named, (each) => loose(here(free(company, company.need('BatchCloth', each)))));
    const variants = new Set(rolls.map(({ productVariantId }) => productVariantId));
    if (variants.size > 1) throw new Refusal('所选布匹的规格不同，不能合匹');
    const kept = company.need('BatchCloth', id);
    const unit: Unit = kept.unifieldLabelUnit;
    if (!rolls.every((roll) => isLike(unit, roll.unifieldLabelUnit))) {
      throw new Refusal('所选布匹的单位不同，不能合匹');
    }
    const together = (value: (roll: Row) => number) => totalIn(unit, rolls.map(asAmount(value)));
    const parent = another(company, kept, {
      // The rolls that are merged know by themselves where they lay.
      warehouseStockId: null,
      unifieldLabelValue: together((roll) => roll.unifieldLabelValue),
      unifieldActualValue: together((roll) => roll.unifieldActualValue ?? roll.unifieldLabelValue),
      unifieldDeductValue: together(deductedFrom),
      secondaryLabelValue: secondOf(kept, rolls),
    });
    for (const roll of rolls) change(company, roll, { parentId: parent.id }, '合匹', parent);
    return { batchCloth: takeAlong(company, parent) };
  },
  'Mutation.unpackBatchCloth': ({ id }, company) => {
    const parent = here(free(company, company.need('BatchCloth', id)));
    const { stockPositionId, stockStatus } = parent;
    const rolls = company.list(parent, 'children');
    if (!rolls.length) throw new Refusal(`布匹 ${parent.code} 没有合匹`);
    for (const roll of rolls) {
      change(company, roll, { parentId: null, stockPositionId, stockStatus }, '拆包');
    }
    company.void('BatchCloth', id);
  },

  'Mutation.holdBatchClothStock': ({ holdType, holdId, batchClothIds }, company) => {
    const document = company.need(holdType, holdId);
    // No step of a document that has ended would ever free the roll.
    if (hasLeft(document.status) || document.completedAt) throw new Refusal('该单据已结束，不能预占');
    for (const id of batchClothIds) {
      hold(company, here(company.need('BatchCloth', id)), document, document);
    }
  },
  'Mutation.releaseBatchClothStock': ({ holdId, batchClothIds }, company) => {
    for (const id of batchClothIds) {
      const roll = company.need('BatchCloth', id);
      if (roll.hold?.holdId !== holdId) throw new Refusal(`布匹 ${roll.code} 没有被此单据预占`);
      release(company, roll, () => true);
    }
  },

  'Mutation.putBatchClothIntoStock': ({ stocks }, company) => ({
    batchCloths: stocks.map(({ batchClothId, batchClothCode, stockPositionCode }: Row) => {
      const roll = batchClothCode
        ? withCode(company, batchClothCode)
        : company.need('BatchCloth', batchClothId);
      const { id: stockPositionId, stockFullName } = position(company, stockPositionCode);
      // It comes back with a refund, or once a stock check has found it.
      here(roll);
      change(company, wholeOf(company, roll), putInto(stockPositionId, roll), `放入 ${stockFullName}`);
      return company.need('BatchCloth', roll.id);
    }),
  }),
  'Mutation.putOrderBatchClothsIntoStock': ({ stockPositionCode, orderId, orderItemIds }, company) => {
    const { id: stockPositionId, stockFullName } = position(company, stockPositionCode);
    const lines: string[] | undefined = orderItemIds?.length ? orderItemIds : undefined;
    for (const roll of company.list(company.need('Order', orderId), 'batchCloths')) {
      if (isShipped(roll) || roll.parentId) continue;
      if (lines && !lines.includes(roll.possibleOrderItemId)) continue;
      change(company, roll, putInto(stockPositionId, roll), `放入 ${stockFullName}`);
    }
  },
  'Mutation.getBatchClothOutOfStock': ({ shipmentItems }, company) => ({
    batchCloths: shipmentItems.map((item: Row) =>
      pick(company, withCode(company, item.batchClothCode), lineOf(company, item)),
    ),
  }),
  'Mutation.putBatchClothBackToStock': ({ shipmentItems }, company) => {
    for (const item of shipmentItems) {
      unpick(company, withCode(company, item.batchClothCode), lineOf(company, item));
    }
  },

  'Mutation.packBatchCloths': ({ number, labelStyleIds, batchClothIds }, company) => {
    if (number) unusedNumber(company, number);
    const last = Math.max(0, ...company.all('Package').map((pack) => pack.number ?? 0));
    const pack = company.create('Package', {
      number: number ?? last + 1,
      labelStyleIds: labelStyleIds ?? [],
      status: 'packed',
      packedAt: company.now(),
    });
    for (const id of batchClothIds) {
      const roll = loose(here(free(company, company.need('BatchCloth', id))));
      change(company, roll, { packageId: pack.id }, '打包');
    }
    return { package: pack };
  },
  'Mutation.unpackBatchCloths': ({ id }, company) => {
    const pack = company.need('Package', id);
    for (const roll of company.list(pack, 'batchCloths')) change(company, roll, { packageId: null }, '拆包');
    company.update('Package', id, { status: 'unpacked' });
  },
  'Mutation.updatePackageNumber': ({ id, number }, company) => {
    if (number !== company.need('Package', id).number) unusedNumber(company, number);
    company.update('Package', id, { number });
  },

  'Mutation.createDefect': ({ id, defect: { unitPoints, deductPoints, ...defect } }, company) => {
    const length = Math.max(1, Math.ceil((defect.finish ?? 0) - (defect.start ?? 0)));
    const { batchClothId } = company.create('Defect', {
      ...defect,
      batchClothId: company.need('BatchCloth', id).id,
      deductPoints: deductPoints ?? (unitPoints ?? 0) * length,
    });
    grade(company, batchClothId);
    if (defect.deductQuantity) worthAnything(company.need('BatchCloth', batchClothId));
  },
  'voided Defect': ({ batchClothId }, company) => grade(company, batchClothId),
};
