/*
 * Turns what arrives of a purchase into a reception at a warehouse or a shipment to a factory, and
 * works out from those documents how much has been passed on. The requested items are first
 * checked and brought into one common form, then the documents are written, people are told, and
 * the purchase records where its goods went. A direct arrival is booked as received at once, while
 * any other waits with only the sent figures filled in. The totals read back these same quantity
 * fields, so writing and counting have to be changed together.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { tell } from './approvals.ts';
import { dyeVat } from './batchCloths.ts';
import { sign } from './factoryShipments.ts';
import { inUnit, rounded, sum, totalIn } from './quantities.ts';
import { positionIn } from './rollMoves.ts';
import { store } from './warehouseStocks.ts';

// What was bought arrives, and is passed on to a warehouse or a factory.

/** Where the goods of a purchase's line went. A purchase names each variant once. */
export function passedOn(line: Row, company: Company) {
  const { unit } = inUnit(line);
  // Parts are matched to the line by variant, through the purchase. If a purchase named a variant
  // twice, both lines would count the same parts.
  const partsIn = (path: string): Row[] =>
    company.list(line, path).filter(({ productVariantId }) => productVariantId === line.productVariantId);
  // The names are in order of preference, and the first that isn't null counts, even if it is 0.
  // With received before expected, a part expecting 50 counts 50 until it is signed for with 48,
  // and 48 from then on.
  const total = (path: string, ...names: string[]) =>
    totalIn(
      unit,
      partsIn(path).map((part) => ({
        ...inUnit(part),
        value: names.map((name) => part[name]).find((value) => value != null) ?? 0,
      })),
    );
  const receptions = 'reception.receptions.items';
  const shipments = 'reception.rawClothsShipments.items';
  // Purchases of former years bear their figures themselves.
  const stored = line.stockQuantity ?? total(receptions, 'receivedQuantity');
  // Say 60 are on their way to a warehouse, unsigned, and a factory signed for 38 of 40, all in
  // one unit. Then stored is 0, shipped 40, received 38, and handed on 60 + 38 = 98. Of 100
  // purchased, 2 are still to be passed on.
  return {
    stored,
    shipped: line.shippedQuantity ?? total(shipments, 'quantity'),
    /** What is on its way counts as it was sent, although nobody has signed for it yet. */
    handedOn: rounded(
      (line.stockQuantity ?? total(receptions, 'receivedQuantity', 'expectedQuantity')) +
        (line.shippedQuantity ?? total(shipments, 'receivedQuantity', 'quantity')),
    ),
    received: line.receivedQuantity ?? rounded(stored + total(shipments, 'receivedQuantity')),
    receivedCount: sum(
      [...partsIn(receptions), ...partsIn(shipments)].map(
        ({ receivedBatchCount }) => receivedBatchCount ?? 0,
      ),
    ),
  };
}

/** What is still to come, and to be passed on. */
export const untransferred = (line: Row, company: Company) =>
  Math.max(0, rounded((line.purchasedQuantity ?? 0) - passedOn(line, company).handedOn));

type Arrival = Record<string, any>;
type Part = ReturnType<typeof partOf>;

/** What came of one line. */
function partOf(company: Company, purchase: Row, item: Arrival) {
  const line = company.need('RawClothsReceptionItem', item.id);
  // The line is looked up by its id alone, so this check keeps an arrival from being booked on a
  // line of another purchase.
  if (line.receptionId !== purchase.id) throw new Refusal('该产品不在此采购单');
  const rolls: number[] = item.quantities ?? [];
  // Single rolls outrank the typed total: rolls of 30 and 20.5 give a quantity of 50.5 and a count
  // of 2, whatever else was entered.
  const quantity = rolls.length ? sum(rolls) : (item.quantity ?? 0);
  const batchCount = rolls.length || (item.batchCount ?? 0);
  // Written as "not greater than 0" so that a roll that is no number is refused too; a test for 0
  // or less would let NaN through.
  if (quantity < 0 || batchCount < 0 || rolls.some((roll) => !(roll > 0))) {
    throw new Refusal('布匹数量必须大于 0');
  }
  // One of the two is enough: three rolls of unknown length are accepted with a quantity of 0.
  if (!quantity && !batchCount) throw new Refusal('数量和匹数请至少填写一个');
  const { quantityUnit: secondaryLabelUnit, meterWeightRate = 1 } = item;
  return {
    productVariantId: line.productVariantId,
    rawNum: item.rawNum as string | undefined,
    factoryNumber: item.factoryNumber as string | undefined,
    quantity,
    quantityUnit: inUnit(line).unit,
    batchCount,
    price: line.price,
    rolls,
    // Gives the extra label fields for one roll, or nothing to spread when no second unit was
    // chosen. A roll of 20 at a rate of 0.3 is labelled 6.
    second: (roll: number) =>
      secondaryLabelUnit ? { secondaryLabelValue: rounded(roll * meterWeightRate), secondaryLabelUnit } : {},
  };
}

export function passOn(company: Company, purchase: Row, arrival: Arrival) {
  const { receptionType, warehouseId = null, factoryId = null, items, notifierIds } = arrival;
  const handledAt = arrival.handledAt ?? company.now();
  if (!items.length) throw new Refusal('请至少选择一个产品');
  // All items are checked before the first document is written, so a bad last item is refused
  // before the good ones leave anything behind.
  const parts: Part[] = items.map((item: Arrival) => partOf(company, purchase, item));
  // Anything but "to_factory", a missing type included, goes to a warehouse.
  const bring = receptionType === 'to_factory' ? bringToFactory : bringToWarehouse;
  const document = bring(company, purchase, { ...arrival, handledAt }, parts);
  tell(company, notifierIds ?? [], document, 'purchase.receive', `采购单 ${purchase.number} 已流转`);
  // The purchase keeps only the latest destination: the side not named is set to null, even if an
  // earlier arrival filled it. The status is left to the caller.
  return company.update('RawClothsReception', purchase.id, {
    receptionType,
    warehouseId,
    factoryId,
    handledAt,
  });
}

function bringToWarehouse(company: Company, purchase: Row, arrival: Arrival, parts: Part[]) {
  const warehouse = company.need('Warehouse', arrival.warehouseId);
  const { direct, handledAt, note, images } = arrival;
  // An arrival that isn't direct gets no received figures and no arrival time, so its goods count
  // as handed on but not yet as stored.
  const reception = company.create('Reception', {
    status: direct ? 'arrived' : 'delivering',
    receptionType: 'created_by_purchase',
    variantCategory: purchase.variantCategory,
    rawClothsReceptionId: purchase.id,
    [purchase.shipperType === 'Factory' ? 'factoryId' : 'supplierId']: purchase.shipperId,
    orderId: purchase.orderId,
    warehouseId: warehouse.id,
    handledAt,
    arrivedAt: direct ? company.now() : null,
    notes: note,
    images,
  });
  const stockPositionId = positionIn(company, warehouse.id);
  for (const part of parts) {
    const { productVariantId, quantity, quantityUnit, batchCount, rawNum } = part;
    const line = company.create('ReceptionItem', {
      receptionId: reception.id,
      productVariantId,
      dyeVatNumber: rawNum,
      quantityUnit,
      currencyUnit: purchase.currencyUnit,
      expectedQuantity: quantity,
      expectedBatchCount: batchCount,
      ...(direct && { receivedQuantity: quantity, receivedBatchCount: batchCount }),
    });
    for (const value of part.rolls) {
      const roll = company.create('BatchCloth', {
        productVariantId,
        receptionItemId: line.id,
        orderId: purchase.orderId,
        manual: true,
        unifieldLabelValue: value,
        unifieldActualValue: value,
        unifieldLabelUnit: quantityUnit,
        ...part.second(value),
        ...(direct && { stockStatus: 'in_stock', stockPositionId }),
      });
      // Decided by the category of the purchase, not of the single variant. Finished and
      // intermediary goods file the number under a dye vat, others keep it as a batch number.
      const isDyed = /finished|intermediary/.test(purchase.variantCategory);
      // The roll is put a second time because the vat is worked out from the roll already created.
      company.records.put({
        ...roll,
        ...(isDyed ? { dyeVat: dyeVat(company, roll, { vatNum: rawNum }) } : { batchNumber: rawNum }),
      });
    }
    // Goods with rolls are in stock through the rolls themselves. Storing the line as well would
    // enter the same cloth twice.
    if (direct && !part.rolls.length) store(company, line, warehouse.id, part);
  }
  return reception;
}

function bringToFactory(company: Company, purchase: Row, arrival: Arrival, parts: Part[]) {
  const factory = company.need('Factory', arrival.factoryId);
  const { direct, handledAt, note, images } = arrival;
  const shipment = company.create('RawClothsShipment', {
    status: 'shipped',
    variantCategory: purchase.variantCategory,
    rawClothsReceptionId: purchase.id,
    factoryId: factory.id,
    orderId: purchase.orderId,
    handledAt,
    note,
    shipInvoices: images,
  });
  // Rolls count here only through their sum and number; no record is made for the single roll.
  for (const part of parts) {
    const { productVariantId, quantity, quantityUnit, batchCount, rawNum, factoryNumber, price } = part;
    const line = company.create('RawClothsShipmentItem', {
      shipmentId: shipment.id,
      productVariantId,
      status: 'shipped',
      quantity,
      quantityUnit,
      batchCount,
      batchQuantity: quantity,
      shippedCount: batchCount,
      rawNum,
      factoryNumber,
      price,
      currencyUnit: purchase.currencyUnit,
    });
    if (direct) sign(line, { receivedQuantity: quantity, receivedBatchCount: batchCount }, company);
  }
  // Without direct receipt the shipment stays "shipped" and its lines unsigned, and passedOn falls
  // back on the quantity sent.
  if (!direct) return shipment;
  return company.update('RawClothsShipment', shipment.id, {
    status: 'delivered',
    deliveredAt: company.now(),
  });
}
