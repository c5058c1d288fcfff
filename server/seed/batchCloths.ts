/*
 * Fills the company with rolls of cloth and then works on those in stock. Every roll of
 * `seedRolls` goes through the one closure that `inspection` returns, which holds the dice, the
 * running count and the numbers per day. `seedCuts`, `seedPackages` and `seedParentRolls` find
 * their rolls by querying the records and put changed copies back, so they need `seedRolls` to
 * have run. Their order matters too: parent rolls are sewn from rolls that are neither packed nor
 * cut off from others, which shows only once the other two are done.
 */
import { rateOf } from '../../App/Utilities/clothRate.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { rollCode } from '../rules/batchCloths.ts';
import { add, date, day, dice, offsetOf } from './dice.ts';
import { ordersInProduction, rawLinesOf, rollSize } from './productions.ts';
import { positionsIn } from './warehouse.ts';

const defects: Record<string, string[]> = {
  染色: ['色花', '色差', '污渍'],
  织造: ['断经', '断纬', '破洞'],
  后整理: ['纬斜', '折痕'],
};

const usual = { width: 148, widthUnit: 'cm', gramWeight: 180, gramWeightUnit: 'g_m2' };

/** What a roll has of its cloth. */
const measuresOf = (product: Row | null | undefined) =>
  product?.width && product.gramWeight
    ? {
        width: product.width,
        widthUnit: product.widthUnit,
        gramWeight: product.gramWeight,
        gramWeightUnit: product.gramWeightUnit,
      }
    : {};

/** Makes rolls as the inspectors do: measured, graded, with the defects that they found. */
function inspection(company: Company) {
  const chance = dice(71);
  const inspectors = company.all('Employee').filter(({ position }) => position === 'inspector');
  const levels = ['A', 'B', 'C'].map((name) => add(company, 'QcLevel', { name }).id);
  const kinds = Object.entries(defects).flatMap(([name, parts]) => {
    const { id: parentId } = add(company, 'DefectType', { name });
    return parts.map((part) => add(company, 'DefectType', { name: part, parentId }).id);
  });
  let count = 0;
  const perDay = new Map<number, number>();

  // `value` is the label quantity in the variant's own unit, and `vat` the vat's number and the
  // roll's place in it, undefined for raw cloth. `more` is spread last into the record, so it can
  // replace defaults such as `allocStatus`.
  return (variant: Row, offset: number, value: number, vat: [number, number] | undefined, more: object) => {
    const weight = variant.quantityUnit === 'kg';
    const second = weight ? 'meter' : 'kg';
    // `measuresOf` gives all four fields or none, so a product with a width but no gram weight
    // falls back to the usual values for both. Later spreads win, hence the product's own figures
    // come last.
    const cloth = { ...usual, ...measuresOf(company.read(variant, 'product')) };
    const flaws = chance.chance(0.08) ? chance.between(1, 3) : 0;
    // Takes the inspectors in turn, by the count before it is raised below. Without at least one
    // inspector the index is NaN and reading `id` throws.
    const inspector = inspectors[count % inspectors.length].id;
    const number = (perDay.get(offset) ?? 0) + 1;
    perDay.set(offset, number);
    const code = rollCode(date(offset), ++count);
    // Vat 12, roll 3 on 2026-03-09 gives 20260309-12-3; without a vat this stays undefined, and so
    // does `dyeVat` in the record.
    const dyeVat = vat && `${date(offset).replaceAll('-', '')}-${vat.join('-')}`;
    // The actual quantity is the label's plus 0 to 0.5: a label of 52.3 becomes 523 tenths, and a
    // draw of 4 makes 52.7. Two flaws give a deduction of 1, 8 points and level C; a third makes
    // the roll defective but leaves it at level C, as the index stops at 2.
    const roll = add(company, 'BatchCloth', {
      code,
      number,
      productVariantId: variant.id,
      variantCategory: variant.variantCategory,
      sample: !!variant.sample,
      dyeVat: dyeVat && { id: `${code}-vat`, value: dyeVat, vatNum: String(vat[0]), vatCount: vat[1] },
      unitType: weight ? 'weight' : 'length',
      unifieldLabelValue: value,
      unifieldLabelUnit: variant.quantityUnit,
      unifieldActualValue: (Math.round(value * 10) + chance.between(0, 5)) / 10,
      unifieldDeductValue: flaws / 2,
      secondaryLabelValue: Math.round(value * 10 * (rateOf(second, variant.quantityUnit, cloth) ?? 0.3)) / 10,
      secondaryLabelUnit: second,
      ...cloth,
      machineCode: `Y0${(count % 4) + 1}`,
      qcStatus: flaws > 2 ? 'defective' : 'normal',
      qcLevelId: levels[Math.min(flaws, 2)],
      fpsPoints: flaws * 4,
      allocStatus: 'pickable',
      employeeIds: [inspector],
      creatorId: inspector,
      createdAt: day(offset, '14:30:00'),
      ...more,
    });
    // One record per flaw, with 0.5 and 4 points each, so that they add up to the roll's own
    // deduction and points. Places alternate between a stretch and a spot: 2 to 3, then 9.5, then
    // 16 to 17.
    for (let flaw = 0; flaw < flaws; flaw++) {
      const place = flaw % 2 ? { location: flaw * 7 + 2.5 } : { start: flaw * 7 + 2, finish: flaw * 7 + 3 };
      add(company, 'Defect', {
        batchClothId: roll.id,
        defectTypeId: chance.one(kinds),
        ...place,
        deductQuantity: 0.5,
        deductPoints: 4,
        trackerId: inspector,
      });
    }
    return roll;
  };
}

/** The rolls of every line that was received or shipped, and those that lie in stock for whoever buys them. */
export function seedRolls(company: Company) {
  const chance = dice(73);
  const inspect = inspection(company);
  const [finished, samples, raw] = ['成品仓', '样品仓', '坯布仓'].map((name) => positionsIn(company, name));

  for (const line of company.all('OrderItem')) {
    const [received] = company.records.leadingTo('ReceptionItem', 'orderItemId', line.id);
    const [shipped] = company.records.leadingTo('ShipmentItem', 'orderItemId', line.id);
    const shipment = shipped && company.need('Shipment', shipped.shipmentId);
    const gone = !!shipment?.shippedAt;
    const picked = gone || (shipment && shipment.status !== 'pending' && shipment.status !== 'picking');
    // What was received decides, even when it is 0, since `??` passes over null and undefined
    // alone. Without a received count, a picked line is taken to have all its rolls. A count above
    // 0 thus implies that `received` or `shipped` exists, which the date below relies on.
    const count = received?.receivedBatchCount ?? (picked ? line.batchCount : 0);
    if (!count) continue;
    const variant = company.need('ProductVariant', line.productVariantId);
    const offset = dayOf(received?.createdAt ?? shipped.createdAt);
    const vat = chance.between(1, 60);
    // A line of 1000 in 20 rolls has 50 to a roll; a draw of 103 gives 515 tenths, so 51.5.
    for (let each = 1; each <= count; each++) {
      // Within what may be delivered in excess.
      const size = Math.round(((line.quantity / line.batchCount) * chance.between(100, 103)) / 10) / 10;
      // Shipped rolls take over the shipment's status as `stockStatus` and get no stock position.
      // Picked ones that have not left are still in stock but marked 'picked', which keeps them
      // out of `freeRolls`, as their `orderId` does too.
      inspect(variant, offset, size, [vat, each], {
        orderId: line.orderId,
        possibleOrderItemId: line.id,
        // What is still on its way has no rolls yet.
        receptionItemId: received?.receivedBatchCount ? received.id : null,
        ...(picked && {
          shipmentItemId: shipped.id,
          allocStatus: gone ? 'pickable' : 'picked',
          allocatedAt: shipment.createdAt,
        }),
        ...(gone
          ? { stockStatus: shipment.status, shippedAt: shipment.shippedAt }
          : { stockStatus: 'in_stock', stockPositionId: chance.one(variant.sample ? samples : finished) }),
      });
    }
  }

  // Raw cloth that came in for an order lies ready for it.
  for (const { order, progress } of ordersInProduction(company)) {
    if (progress > 0.4) continue;
    for (const { variant, batchCount } of rawLinesOf(company, order)) {
      const more = {
        orderId: order.id,
        stockStatus: 'in_stock',
        stockPositionId: chance.one(raw),
        manual: true,
      };
      for (let each = 0; each < Math.min(4, batchCount); each++) {
        inspect(variant, dayOf(order.createdAt), rollSize(variant), undefined, more);
      }
    }
  }

  const variants = company
    .all('ProductVariant')
    .filter(({ variantCategory }) => variantCategory !== 'material');
  // Deals the rolls out in turn, so that the variants' shares differ by one roll at most. They get
  // no `orderId`, which is what lets `freeRolls` and the functions below find them.
  for (let count = 0; count < 2400; count++) {
    const variant = variants[count % variants.length];
    const isRaw = variant.variantCategory === 'raw';
    const place = isRaw ? raw : variant.sample ? samples : finished;
    const size = variant.quantityUnit === 'kg' ? chance.between(180, 260) : chance.between(450, 820);
    inspect(
      variant,
      -chance.between(0, 90),
      size / 10,
      isRaw ? undefined : [(count % 60) + 1, (count % 9) + 1],
      {
        stockStatus: 'in_stock',
        stockPositionId: chance.one(place),
        manual: count % 20 === 0,
      },
    );
  }
}

/**
 * A time still to come counts as today, so that no roll is dated ahead.
 */
const dayOf = (time: string) => Math.min(0, offsetOf(time));

/** Rolls of one variant that nobody has picked yet. */
export function freeRolls(company: Company, variantId: string) {
  // Ignores `packageId`, so a caller that wants loose rolls has to filter for that, as
  // `seedPackages` does.
  return company.records
    .leadingTo('BatchCloth', 'productVariantId', variantId)
    .filter((roll) => roll.stockStatus === 'in_stock' && roll.allocStatus === 'pickable' && !roll.orderId);
}

/** Samples cut off from rolls in stock. */
export function seedCuts(company: Company) {
  const [position] = positionsIn(company, '样品仓');
  const keeper = company.all('Employee').find((employee) => employee.position === 'warehouse_keeper')!;
  const lying = company.all('BatchCloth').filter((roll) => roll.stockStatus === 'in_stock' && !roll.orderId);
  for (const [index, roll] of lying.slice(-20).entries()) {
    // Rounded to tenths to drop floating-point remainders: 52.3 less 3 leaves 49.3.
    const left = Math.round((roll.unifieldLabelValue - 3) * 10) / 10;
    company.records.put({ ...roll, unifieldLabelValue: left, unifieldActualValue: left });
    // The copy needs an `id` of its own after the spread: `add` spreads the values over the id it
    // makes, so the old roll's id would win otherwise.
    add(company, 'BatchCloth', {
      ...roll,
      id: company.newId(),
      code: rollCode(date(0), company.records.count('BatchCloth') + 1),
      sample: true,
      dividedFromId: roll.id,
      dividerId: keeper.id,
      unifieldLabelValue: 3,
      unifieldActualValue: 3,
      unifieldDeductValue: 0,
      secondaryLabelValue: null,
      stockPositionId: position,
      createdAt: day(-index, '16:20:00'),
    });
  }
}

/** Packages as they stand in the warehouse, four rolls in each. */
export function seedPackages(company: Company) {
  const lying = company
    .all('BatchCloth')
    .filter((roll) => roll.stockStatus === 'in_stock' && roll.allocStatus === 'pickable' && !roll.orderId);
  // Package 1 takes the rolls at 4 to 7, package 24 those at 96 to 99. The slices don't overlap,
  // so no roll lands in two of these packages; if the list runs out, a package stays short or
  // empty.
  for (let number = 1; number <= 24; number++) {
    const pack = add(company, 'Package', { number, status: 'packed', packedAt: day(-number) });
    for (const roll of lying.slice(number * 4, number * 4 + 4)) {
      company.records.put({ ...roll, packageId: pack.id });
    }
  }
  // Some hold just what a shipment is waiting for.
  const waiting = company.all('Shipment').filter(({ status }) => status === 'picking');
  for (const [index, shipment] of waiting.slice(-6).entries()) {
    const { productVariantId } = company.read(shipment, 'items');
    const number = 25 + index;
    const pack = add(company, 'Package', { number, status: 'packed', packedAt: day(-number) });
    // Asked anew for each shipment, because `packageId` on fresh rows shows what earlier rounds
    // have packed; the rows in `lying` are older than that.
    const loose = freeRolls(company, productVariantId).filter(({ packageId }) => !packageId);
    for (const roll of loose.slice(-3)) {
      company.records.put({ ...roll, packageId: pack.id });
    }
  }
}

/** Rolls sewn together for the way, six to a parent roll; and what has happened to them and to those just picked. */
export function seedParentRolls(company: Company) {
  const keeper = company.all('Employee').find((employee) => employee.position === 'warehouse_keeper')!;
  const note = (roll: Row, text: string, about: Row, createdAt: string) =>
    add(company, 'Activity', {
      key: 'batch_cloth.change',
      text,
      ownerId: keeper.id,
      trackableId: roll.id,
      trackableType: 'BatchCloth',
      routableId: about.id,
      routableType: about.__typename,
      createdAt,
    });

  const byVariant = Map.groupBy(
    company
      .all('BatchCloth')
      .filter((roll) => roll.stockStatus === 'in_stock' && roll.allocStatus === 'pickable')
      .filter((roll) => !roll.orderId && !roll.packageId && !roll.dividedFromId),
    ({ productVariantId }) => productVariantId,
  );
  const groups = [...byVariant.values()].filter((rolls) => rolls.length >= 6).slice(0, 8);
  for (const [index, rolls] of groups.entries()) {
    const held = rolls.slice(0, 6);
    // Adds whole tenths and divides once, so that six rolls of 50.1 make 300.6 without a
    // floating-point remainder.
    const value = held.reduce((total, roll) => total + Math.round(roll.unifieldLabelValue * 10), 0) / 10;
    const createdAt = day(-index, '17:10:00');
    const pack = add(company, 'Package', { number: 101 + index, status: 'packed', packedAt: createdAt });
    // Variant, measures and position come from the first roll held, then the id and the quantities
    // are replaced. The package is noted on the parent, not on the six.
    const parent = add(company, 'BatchCloth', {
      ...held[0],
      id: company.newId(),
      code: rollCode(date(0), company.records.count('BatchCloth') + 1),
      unifieldLabelValue: value,
      unifieldActualValue: value,
      unifieldDeductValue: 0,
      secondaryLabelValue: null,
      packageId: pack.id,
      createdAt,
    });
    for (const roll of held) {
      const { stockPositionId } = parent;
      company.records.put({ ...roll, parentId: parent.id, stockPositionId });
      note(roll, '合匹', parent, createdAt);
    }
  }

  const picked = company.all('BatchCloth').filter(({ allocStatus }) => allocStatus === 'picked');
  for (const roll of picked.slice(-200)) {
    const shipment = company.read(roll, 'shipmentItem.shipment');
    if (shipment) note(roll, `配货到出仓单 ${shipment.number}`, shipment, roll.allocatedAt);
  }
}
