import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { rounded } from './quantities.ts';

// Goods that a warehouse keeps as a quantity and a number of rolls, without the rolls.

type Goods = {
  quantity: number;
  batchCount: number;
  factoryNumber?: string | null;
  /** Without it, the line's. */
  vatNum?: string | null;
};

/** What a reception's line brought comes into stock; the line remembers where. */
export function store(company: Company, line: Row, warehouseId: string, goods: Goods) {
  const { productVariantId, quantityUnit, dyeVatNumber } = line;
  const { quantity, batchCount, factoryNumber, vatNum } = goods;
  const rawNum = vatNum || dyeVatNumber || null;
  const stock =
    company.records
      .leadingTo('WarehouseStock', 'productVariantId', productVariantId)
      .find(
        (held) =>
          held.warehouseId === warehouseId &&
          held.quantityUnit === quantityUnit &&
          (company.read(held, 'rawNum') || null) === rawNum,
      ) ?? company.create('WarehouseStock', { warehouseId, productVariantId, rawNum, quantityUnit });
  company.update('WarehouseStock', stock.id, {
    quantity: rounded((stock.quantity ?? 0) + quantity),
    batchCount: (stock.batchCount ?? 0) + batchCount,
    factoryNumbers: [...new Set([...(stock.factoryNumbers ?? []), factoryNumber])].filter(Boolean),
  });
  const { id } = company.create('WarehouseStockHistory', {
    warehouseStockId: stock.id,
    quantity,
    batchCount,
  });
  company.records.put({ ...line, warehouseStockHistoryIds: [...(line.warehouseStockHistoryIds ?? []), id] });
}

/** A voided line takes its goods out again, as long as they are there. */
export function takeBack(line: Row, company: Company) {
  for (const { warehouseStockId, quantity, batchCount } of company.list(line, 'warehouseStockHistories')) {
    const stock = company.need('WarehouseStock', warehouseStockId);
    if (stock.quantity < quantity) throw new Refusal('这批货物已出仓，不能作废');
    company.update('WarehouseStock', stock.id, {
      quantity: rounded(stock.quantity - quantity),
      batchCount: stock.batchCount - batchCount,
    });
  }
}
