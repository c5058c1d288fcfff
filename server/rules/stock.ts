/*
 * Books arriving goods into the stock of a warehouse or a factory. Both ways in share one helper,
 * which finds the matching stock or creates it and then adds to it. For a factory, a history row
 * of what came in follows.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { rounded, type Unit } from './quantities.ts';

/** Goods that are counted without their rolls, under the number that came with them. */
export type Goods = {
  productVariantId: string;
  rawNum?: string | null;
  factoryNumber?: string | null;
  quantity: number;
  quantityUnit: Unit;
  batchCount: number;
};

/** Adds to the stock of the same goods in the same place, or begins one. */
function put(company: Company, type: string, place: Record<string, string>, goods: Goods) {
  const { productVariantId, quantity, quantityUnit, batchCount, factoryNumber } = goods;
  // An empty number becomes null, so it meets the stock without a number.
  const rawNum = goods.rawNum || null;
  // `place` must have exactly one key, since only the first is compared.
  const [[key, id]] = Object.entries(place) as [[string, string]];
  const stock: Row =
    company.records
      .leadingTo(type, 'productVariantId', productVariantId)
      .find(
        (held) =>
          held[key] === id &&
          held.quantityUnit === quantityUnit &&
          (company.read(held, 'rawNum') ?? null) === rawNum &&
          !held.completerId,
      ) ?? company.create(type, { ...place, productVariantId, rawNum, quantityUnit });
  // A new stock counts from 0. One of 12 in 3 batches that receives 8 in 1 becomes 20 in 4.
  return company.update(type, stock.id, {
    quantity: rounded((stock.quantity ?? 0) + quantity),
    batchCount: (stock.batchCount ?? 0) + batchCount,
    factoryNumbers: [...new Set([...(stock.factoryNumbers ?? []), factoryNumber].filter(Boolean))],
  });
}

export const putIntoWarehouse = (company: Company, warehouseId: string, goods: Goods) =>
  put(company, 'WarehouseStock', { warehouseId }, goods);

/** `by` is the document that brought them. */
export function putIntoFactory(company: Company, factoryId: string, goods: Goods, by: Row) {
  const stock = put(company, 'RawClothsStock', { factoryId }, goods);
  const trackable = { id: by.id, type: by.__typename, number: by.number };
  // Records the quantity that came, not the new total.
  company.create('FactoryStockHistory', {
    stockId: stock.id,
    direction: 'in',
    quantity: goods.quantity,
    trackable,
  });
  return stock;
}
