/*
 * Books changes made by hand, and the goods production plans use, against stocks at a factory or
 * in a warehouse. An entry names one of the two kinds of stock, and that decides the path:
 * warehouse stocks change by signed amounts, factory stocks by taking or bringing under a
 * document. The record of the change or usage is therefore created before the goods move. A usage
 * also keeps what was left in its stock at that moment.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { bring, openStock, stockAt, take, undo } from './factoryStocks.ts';
import { rounded } from './quantities.ts';
import { add, giveBack } from './warehouseStocks.ts';

type Input = Record<string, any>;

/** A stock without rolls in a warehouse grows or shrinks by hand, too. Gives the note of it. */
function changeInWarehouse(company: Company, id: string, quantity: number, batchCount: number) {
  const stock = company.need('WarehouseStock', id);
  // The amounts are signed: a stock of 50 with -60 would end at -10 and is refused. Metres and
  // rolls are both checked before anything is added.
  if (stock.quantity + quantity < 0 || stock.batchCount + batchCount < 0) {
    throw new Refusal(`${company.read(stock, 'warehouse.name')}的库存不足`);
  }
  const { warehouseId, productVariantId, quantityUnit } = stock;
  const rawNum = company.read(stock, 'rawNum');
  // The stock is addressed by its place, goods and unit rather than by its id. The note that comes
  // back lets a usage remember what to give back.
  return add(company, { warehouseId, productVariantId, quantityUnit, rawNum }, { quantity, batchCount });
}

/** What has moved of a stock by now: rolls are counted less carefully than metres, so fewer may have been there. */
const moved = (before: Row, after: Row) => ({
  quantity: rounded(after.quantity - before.quantity),
  batchCount: after.batchCount - before.batchCount,
});

function change(company: Company, input: Input) {
  // The warehouse is kept out of the stored values, as it only says where refunded goods go.
  const { rawClothsStockId, warehouseStockId, warehouseId, ...values } = input;
  const [quantity, batchCount] = [values.quantity ?? 0, values.batchCount ?? 0];
  const made = company.create('RawClothsChange', {
    ...values,
    quantity,
    batchCount,
    rawClothsStockId,
    warehouseStockId,
    changedAt: values.changedAt ?? company.now(),
  });
  if (!rawClothsStockId) return void changeInWarehouse(company, warehouseStockId, quantity, batchCount);
  const stock = openStock(company, rawClothsStockId);
  // Bookings take plain amounts, so the sign picks the way: -5 metres and -1 roll become a take of
  // 5 and 1.
  const isLess = quantity < 0 || batchCount < 0;
  const goods = { quantity: Math.abs(quantity), batchCount: Math.abs(batchCount) };
  const after = (isLess ? take : bring)(company, stock, made, goods);
  // Replaces the figures asked for by what really moved. Taking 60 metres and 9 rolls from 100 and
  // 4 leaves 40 and 0, so the change reads -60 and -4.
  company.update('RawClothsChange', made.id, moved(stock, after));
  // Only a refund goes on from here: what left the factory's stock is added to a warehouse, which
  // must exist.
  if (values.reason !== 'refund_warehouse') return;
  const { productVariantId, quantityUnit, rawNum } = stock;
  company.need('Warehouse', warehouseId);
  add(company, { warehouseId, productVariantId, quantityUnit, rawNum }, goods);
}

function planOf(company: Company, { productionId, productionSn }: Input) {
  // An id wins over a number. Without an id, a missing number and an unknown one are refused with
  // different words.
  if (productionId) return company.need('Production', productionId);
  const plan = productionSn && company.all('Production').find(({ sn }) => sn === productionSn);
  if (!plan) throw new Refusal(productionSn ? `找不到生产计划 ${productionSn}` : '请填写生产计划');
  return plan;
}

/** What a plan uses leaves its stock: at a factory also more than its books tell. */
export function bookUsage(company: Company, usage: Row) {
  const { quantity, batchCount, warehouseStockId, rawClothsStockId } = usage;
  if (warehouseStockId) {
    // A warehouse gives no more than it has, while the last argument of the take below lets a
    // factory's stock fall under zero.
    const { id } = changeInWarehouse(company, warehouseStockId, -quantity, -batchCount);
    company.records.put({ ...usage, warehouseStockHistoryIds: [id] });
  } else take(company, openStock(company, rawClothsStockId), usage, { quantity, batchCount }, true);
  // Read after the booking, so the usage shows what remained: 30 once 20 of 50 are used.
  const left =
    company.find('WarehouseStock', warehouseStockId) ?? company.need('RawClothsStock', rawClothsStockId);
  company.update('RawClothsUsage', usage.id, {
    cachedStockQuantity: left.quantity,
    cachedStockBatchCount: left.batchCount,
  });
}

/** Puts what a plan has used back into its stock. */
export function takeBackUsage(company: Company, usage: Row) {
  // Both kinds of stock are tried, without asking which one the usage came from.
  giveBack(company, usage);
  undo(company, usage);
  // The row is fetched anew and its notes are emptied, so they can't be given back a second time.
  company.records.put({ ...company.records.get('RawClothsUsage', usage.id)!, warehouseStockHistoryIds: [] });
}

/** The cards of one plan share what is put in for all of them. */
function use(company: Company, { productionIds, productionSn, quantity, batchCount, ...item }: Input) {
  // Written as a negation so that a missing quantity is refused along with zero and negative ones.
  if (!(quantity > 0)) throw new Refusal('请填写投料数量');
  const stock =
    (item.warehouseStockId && company.need('WarehouseStock', item.warehouseStockId)) ||
    openStock(company, item.rawClothsStockId);
  const plans: Row[] = productionIds?.length
    ? productionIds.map((id: string) => company.need('Production', id))
    : [planOf(company, { ...item, productionSn })];
  let [goods, rolls] = [quantity, batchCount ?? 0];
  for (const [index, { id: productionId }] of plans.entries()) {
    const left = plans.length - index;
    // Each plan gets an even part of what is still left, and the last divides by one and takes the
    // rest, so rounding loses nothing. Five rolls for three plans go as 2, 2 and 1.
    const own = { quantity: rounded(goods / left), batchCount: Math.ceil(rolls / left) };
    const values = { ...item, ...own, productionId, productVariantId: stock.productVariantId };
    bookUsage(company, company.create('RawClothsUsage', values));
    goods = rounded(goods - own.quantity);
    rolls -= own.batchCount;
  }
}

export const factoryStockChanges: Rules = {
  'Mutation.createRawClothsStock': ({ initialQuantity, initialBatchCount, images, ...place }, company) => {
    company.need('Factory', place.factoryId);
    company.need('ProductVariant', place.productVariantId);
    const goods = { quantity: initialQuantity ?? 0, batchCount: initialBatchCount ?? 0 };
    // Checked before the stock is looked up, so a refused opening leaves no stock behind.
    if (goods.quantity < 0 || goods.batchCount < 0) throw new Refusal('数量和匹数不能为负数');
    const stock = stockAt(company, place as Row);
    // The stock is the document of its own opening, which makes the opening figures a booking like
    // any other.
    bring(company, stock, stock, goods);
    if (images?.length) company.update('RawClothsStock', stock.id, { images });
  },
  'Mutation.createRawClothsChange': (input, company) => change(company, input),
  'Mutation.completeRawClothsStock': ({ id }, company) => {
    company.update('RawClothsStock', openStock(company, id).id, { completerId: company.viewer?.id });
  },
  'Mutation.restoreRawClothsStock': ({ id }, company) => {
    // The stock is not asked to be open here, as that would refuse the very stocks this is for.
    company.update('RawClothsStock', id, { completerId: null });
  },
  'Mutation.batchCreateRawClothsUsages': ({ items }, company) => {
    if (!items.length) throw new Refusal('请至少添加一款产品');
    for (const item of items) use(company, item);
  },
};
