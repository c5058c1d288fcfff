import { rateOf } from '../../App/Utilities/clothRate.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { counted, label } from './batchCloths.ts';
import { asText, inUnit, rounded, totalIn } from './quantities.ts';

// Goods that a warehouse keeps as a quantity and a number of rolls, without the rolls.

type Goods = {
  quantity: number;
  batchCount: number;
  factoryNumber?: string | null;
  /** Without it, the line's. */
  vatNum?: string | null;
};

type Kept = { warehouseId: string; productVariantId: string; quantityUnit: string; rawNum?: string | null };

/** Adds goods to what the warehouse keeps of the same kind. Gives the note of it. */
export function add(company: Company, { rawNum = null, ...kept }: Kept, goods: Goods): Row {
  const { quantity, batchCount, factoryNumber } = goods;
  const stock =
    company.records
      .leadingTo('WarehouseStock', 'productVariantId', kept.productVariantId)
      .find(
        (held) =>
          held.warehouseId === kept.warehouseId &&
          held.quantityUnit === kept.quantityUnit &&
          (company.read(held, 'rawNum') || null) === rawNum,
      ) ?? company.create('WarehouseStock', { ...kept, rawNum });
  company.update('WarehouseStock', stock.id, {
    quantity: rounded((stock.quantity ?? 0) + quantity),
    batchCount: (stock.batchCount ?? 0) + batchCount,
    factoryNumbers: [...new Set([...(stock.factoryNumbers ?? []), factoryNumber])].filter(Boolean),
  });
  return company.create('WarehouseStockHistory', { warehouseStockId: stock.id, quantity, batchCount });
}

/** What a reception's line brought comes into stock; the line remembers where. */
export function store(company: Company, line: Row, warehouseId: string, goods: Goods) {
  const { productVariantId, quantityUnit, dyeVatNumber } = line;
  const rawNum = goods.vatNum || dyeVatNumber || null;
  const { id } = add(company, { warehouseId, productVariantId, quantityUnit, rawNum }, goods);
  company.records.put({ ...line, warehouseStockHistoryIds: [...(line.warehouseStockHistoryIds ?? []), id] });
}

/** A voided line takes its goods out again, as long as they are there. */
export function takeBack(line: Row, company: Company) {
  for (const { warehouseStockId, quantity, batchCount } of company.list(line, 'warehouseStockHistories')) {
    const stock = company.need('WarehouseStock', warehouseStockId);
    if (stock.quantity < quantity || stock.batchCount < batchCount) {
      throw new Refusal('这批货物已出仓，不能作废');
    }
    company.update('WarehouseStock', stock.id, {
      quantity: rounded(stock.quantity - quantity),
      batchCount: stock.batchCount - batchCount,
    });
  }
}

/** Gives the note of what was taken. */
function lower(company: Company, stock: Row, quantity: number, batchCount: number): string {
  company.update('WarehouseStock', stock.id, {
    quantity: rounded(stock.quantity - quantity),
    batchCount: stock.batchCount - batchCount,
  });
  const note = { warehouseStockId: stock.id, quantity: -quantity, batchCount: -batchCount };
  return company.create('WarehouseStockHistory', note).id;
}

type Wanted = { quantity?: number | null; batchCount?: number | null; vatNum?: string | null };

/** Takes goods of a line's variant out of a warehouse for it, from the vat that is named or from one with enough. */
export function draw(company: Company, line: Row, warehouse: Row | undefined, wanted: Wanted) {
  const [quantity, batchCount] = [wanted.quantity ?? 0, wanted.batchCount ?? 0];
  if (quantity < 0 || batchCount < 0 || !(quantity || batchCount)) throw new Refusal('请填写数量或匹数');
  const cloth = company.read(line, 'productVariant.product');
  const lying = company.records
    .leadingTo('WarehouseStock', 'productVariantId', line.productVariantId)
    .filter((stock) => rateOf(inUnit(stock).unit, inUnit(line).unit, cloth))
    .filter((stock) => !warehouse || stock.warehouseId === warehouse.id)
    .filter((stock) => !wanted.vatNum || (stock.vatNum ?? stock.rawNum) === wanted.vatNum);
  const needed = (stock: Row) => rounded(quantity * rateOf(inUnit(stock).unit, inUnit(line).unit, cloth)!);
  const stock = lying.find((each) => each.quantity >= needed(each) && each.batchCount >= batchCount);
  if (!stock) {
    const most = lying.sort((one, other) => other.quantity - one.quantity)[0];
    const left = most ? `，最多可出 ${asText(inUnit(most))} / ${most.batchCount} 匹` : '';
    throw new Refusal(`${warehouse?.name ?? '仓库'}该产品的粗码库存不足${left}`);
  }
  const warehouseStockHistoryIds = [
    ...(line.warehouseStockHistoryIds ?? []),
    lower(company, stock, needed(stock), batchCount),
  ];
  // A line for a factory counts by itself what was sent of it.
  const sent = line.__typename === 'RawClothsShipmentItem' && {
    batchQuantity: rounded((line.batchQuantity ?? 0) + quantity),
    shippedCount: (line.shippedCount ?? 0) + batchCount,
  };
  company.records.put({ ...line, ...sent, warehouseStockHistoryIds });
}

/** A roll as its stock counts it, which may keep by weight what was measured. */
function asLooseIn(company: Company, stock: Row, roll: Row) {
  const { unit } = inUnit(stock);
  return totalIn(unit, [counted(unit, company, label)(roll)]);
}

/**
 * A roll that is made while it is picked lay among the goods without rolls, if there are as many of those: the ones of
 * that number, where they are enough.
 */
export function drawRoll(company: Company, roll: Row, rawNum?: string): Row {
  const warehouseId = company.read(roll, 'stockPosition.warehouse.id');
  const lying = company.records
    .leadingTo('WarehouseStock', 'productVariantId', roll.productVariantId)
    .filter((each) => {
      const quantity = asLooseIn(company, each, roll);
      return each.warehouseId === warehouseId && quantity > 0 && each.quantity >= quantity;
    });
  const stock = lying.find((each) => rawNum && company.read(each, 'rawNum') === rawNum) ?? lying[0];
  if (!stock) return roll;
  lower(company, stock, asLooseIn(company, stock, roll), Math.min(1, stock.batchCount));
  return company.records.put({ ...roll, warehouseStockId: stock.id });
}

/** What is left of such a roll lies there again. */
export function giveBackRoll(roll: Row, company: Company) {
  const stock = company.find('WarehouseStock', roll.warehouseStockId);
  if (stock) lower(company, stock, -asLooseIn(company, stock, roll), -1);
}

/** Only its line tells which goods such a roll was made of. */
export function drawFor(company: Company, { id }: Row, { rawNum }: Row) {
  const roll = company.need('BatchCloth', id);
  const stock = company.find('WarehouseStock', roll.warehouseStockId);
  if (!stock || !rawNum || company.read(stock, 'rawNum') === rawNum) return;
  giveBackRoll(roll, company);
  drawRoll(company, roll, rawNum);
}

/** Puts what was drawn for a line back where it lay. */
export function giveBack(company: Company, line: Row) {
  for (const id of line.warehouseStockHistoryIds ?? []) {
    const { warehouseStockId, quantity, batchCount } = company.need('WarehouseStockHistory', id);
    const stock = company.find('WarehouseStock', warehouseStockId);
    if (!stock) continue;
    company.update('WarehouseStock', stock.id, {
      quantity: rounded(stock.quantity - quantity),
      batchCount: stock.batchCount - batchCount,
    });
  }
}
