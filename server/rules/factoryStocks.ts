import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { rounded } from './quantities.ts';
import { numberOf } from './shared.ts';

type Goods = { quantity?: number | null; batchCount?: number | null };

/** Where goods of one variant and number lie at a factory; a new place where there are none yet. */
export function stockAt(company: Company, place: Row | Record<string, any>) {
  const { factoryId, productVariantId, quantityUnit, rawNum = null } = place;
  const known = company.records
    .leadingTo('RawClothsStock', 'factoryId', factoryId)
    .find(
      (stock) =>
        !stock.completerId &&
        stock.productVariantId === productVariantId &&
        stock.quantityUnit === quantityUnit &&
        (stock.rawNum || null) === (rawNum || null),
    );
  return (
    known ??
    company.create('RawClothsStock', {
      factoryId,
      productVariantId,
      quantityUnit,
      rawNum,
      quantity: 0,
      batchCount: 0,
    })
  );
}

function book(company: Company, { id }: Row, quantity: number, batchCount: number, document: Row) {
  const stock = company.need('RawClothsStock', id);
  company.create('FactoryStockHistory', {
    stockId: id,
    direction: quantity < 0 ? 'out' : 'in',
    quantity,
    trackable: {
      id: document.id,
      type: document.__typename,
      number: numberOf(company, document.__typename, document.id),
    },
  });
  return company.update('RawClothsStock', id, {
    quantity: rounded(stock.quantity + quantity),
    batchCount: stock.batchCount + batchCount,
  });
}

/** Goods come into a factory's stock with a document. */
export const receive = (company: Company, stock: Row, { quantity, batchCount }: Goods, document: Row) =>
  book(company, stock, quantity ?? 0, batchCount ?? 0, document);

/** Goods leave it again, as far as production hasn't used them. */
export function withdraw(company: Company, stock: Row, { quantity, batchCount }: Goods, document: Row) {
  if (stock.quantity < (quantity ?? 0)) throw new Refusal('工厂已使用这批货物，不能撤回');
  return book(company, stock, -(quantity ?? 0), -(batchCount ?? 0), document);
}
