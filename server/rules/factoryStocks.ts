import { isFinished } from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { asText, inUnit, isLike, rounded, sum, totalIn, type Unit } from './quantities.ts';

// Goods that lie at factories. A stock changes only by a booking, and each booking names the document that caused it: so
// a stock is always the sum of its bookings, and whatever a document has moved can be taken back by one call.

/** Good goods, and the flawed ones beside them. */
export const figures = ['quantity', 'batchCount', 'defectiveQuantity', 'defectiveBatchCount'] as const;
type Figures = { [name in (typeof figures)[number]]: number };
export type Goods = {
  [name in keyof Figures]?: number | null;
} & {
  /** When they moved, if not just now. */
  createdAt?: string;
};

/** One value for each figure. */
const each = (value: (name: keyof Figures) => number) =>
  Object.fromEntries(figures.map((name) => [name, rounded(value(name))])) as Figures;

type Place = { factoryId: string; productVariantId: string; quantityUnit: string; rawNum?: string | null };

/** Where goods of one variant and number lie at a factory; a new place where there are none yet. */
export function stockAt(company: Company, place: Place | Row): Row {
  const { factoryId, productVariantId, quantityUnit } = place;
  const rawNum = place.rawNum || null;
  const known = company.records
    .leadingTo('RawClothsStock', 'factoryId', factoryId)
    .find(
      (stock) =>
        !stock.completerId &&
        stock.productVariantId === productVariantId &&
        stock.quantityUnit === quantityUnit &&
        (stock.rawNum || null) === rawNum,
    );
  return (
    known ??
    company.create('RawClothsStock', { factoryId, productVariantId, quantityUnit, rawNum, ...each(() => 0) })
  );
}

/** "JC01 - 46": of several stocks, the one that a refusal is about. */
const called = (company: Company, stock: Row) =>
  [company.read(stock, 'productVariant.name'), stock.rawNum].filter(Boolean).join(' - ');

/** The stock, unless somebody has closed it: its goods count as gone. */
export function openStock(company: Company, id: string) {
  const stock = company.need('RawClothsStock', id);
  if (!stock.completerId) return stock;
  throw new Refusal(`${called(company, stock)} 的库存已完成，请先恢复`);
}

/** Whether it counts: it is open, and something has moved there. */
export const isHeld = (stock: Row, company: Company) =>
  !stock.completerId && company.records.leadingTo('FactoryStockHistory', 'stockId', stock.id).length > 0;

function book(company: Company, stock: Row, document: Row, moved: Figures, createdAt?: string) {
  company.create('FactoryStockHistory', {
    stockId: stock.id,
    documentId: document.id,
    documentType: document.__typename,
    direction: figures.some((name) => moved[name] < 0) ? 'out' : 'in',
    ...moved,
    createdAt,
  });
  return company.update(
    'RawClothsStock',
    stock.id,
    each((name) => (stock[name] ?? 0) + moved[name]),
  );
}

/** Goods come into a factory's stock with a document. */
export function bring(company: Company, { id }: Row, document: Row, { createdAt, ...goods }: Goods) {
  const stock = company.need('RawClothsStock', id);
  return book(
    company,
    stock,
    document,
    each((name) => goods[name] ?? 0),
    createdAt,
  );
}

/** Goods leave it with a document: no more than there is, unless the factory has used what nobody had booked in. */
export function take(
  company: Company,
  { id }: Row,
  document: Row,
  { createdAt, ...goods }: Goods,
  mayOverdraw = false,
) {
  const stock = company.need('RawClothsStock', id);
  const wanted = each((name) => goods[name] ?? 0);
  // Flawed goods that nobody had counted as such lie among the good ones.
  const flawed = (name: 'defectiveQuantity' | 'defectiveBatchCount') =>
    Math.min(wanted[name], Math.max(0, stock[name] ?? 0));
  const [defectiveQuantity, defectiveBatchCount] = [
    flawed('defectiveQuantity'),
    flawed('defectiveBatchCount'),
  ];
  const quantity = rounded(wanted.quantity + wanted.defectiveQuantity - defectiveQuantity);
  const rolls = wanted.batchCount + wanted.defectiveBatchCount - defectiveBatchCount;
  const lying = stock.batchCount ?? 0;
  if (!mayOverdraw && (quantity > stock.quantity || (!quantity && rolls > lying))) {
    const held = `${asText(inUnit(stock))} / ${lying} 匹`;
    throw new Refusal(
      `${called(company, stock)} 在${company.read(stock, 'factory.name')}的库存不足，只剩 ${held}`,
    );
  }
  // Rolls are counted less carefully than metres: with the last metre all of them are gone, and never more while some is left.
  const isAll = quantity > 0 && quantity === stock.quantity;
  const isOver = quantity > stock.quantity;
  const batchCount = isAll ? lying : isOver ? rolls : Math.min(rolls, Math.max(0, lying));
  const moved = { quantity, batchCount, defectiveQuantity, defectiveBatchCount };
  return book(
    company,
    stock,
    document,
    each((name) => -moved[name]),
    createdAt,
  );
}

/** The same, and gives how many good rolls that were: nobody counts those that go with the last metre. */
export function takeRolls(company: Company, { id }: Row, document: Row, goods: Goods): number {
  const before = company.need('RawClothsStock', id);
  const after = take(company, before, document, goods);
  const gone = (name: 'batchCount' | 'defectiveBatchCount') => (before[name] ?? 0) - after[name];
  // Flawed ones may have lain among them.
  const flawed = (goods.defectiveBatchCount ?? 0) - gone('defectiveBatchCount');
  return goods.batchCount || gone('batchCount') - flawed;
}

/** Goods as their stock counts them, where their document counts in another unit. */
export function countedIn(company: Company, stock: Row, quantityUnit: Unit, goods: Goods): Goods {
  const { unit } = inUnit(stock);
  if (quantityUnit === unit) return goods;
  if (!isLike(unit, quantityUnit)) {
    const name = company.shape.textOf('QuantityUnit', unit);
    throw new Refusal(`${called(company, stock)} 的库存以${name}计，请按${name}填写`);
  }
  const inItsUnit = (value?: number | null) => totalIn(unit, [{ value: value ?? 0, unit: quantityUnit }]);
  const { quantity, defectiveQuantity } = goods;
  return { ...goods, quantity: inItsUnit(quantity), defectiveQuantity: inItsUnit(defectiveQuantity) };
}

/** The bookings that a document has caused. */
export const bookingsOf = (company: Company, { id }: Row) =>
  company.records.leadingTo('FactoryStockHistory', 'documentId', id);

/** Everything that a document has moved goes back, as long as the factory hasn't used it. */
export function undo(company: Company, document: Row) {
  for (const booking of bookingsOf(company, document)) {
    // What comes back mustn't disappear in a stock that nobody looks at anymore.
    const stock =
      booking.direction === 'out'
        ? openStock(company, booking.stockId)
        : company.need('RawClothsStock', booking.stockId);
    const before = each((name) => (stock[name] ?? 0) - (booking[name] ?? 0));
    if (figures.some((name) => /uantity/.test(name) && booking[name] > 0 && before[name] < 0)) {
      throw new Refusal('工厂已使用这批货物，不能撤回');
    }
    company.records.put({ ...booking, deletedAt: company.now() });
    company.update('RawClothsStock', stock.id, before);
  }
}

export type Count = { quantity: number; batchCount: number };

/** Good and flawed ones together, in one unit. */
const count = (rows: readonly Row[], unit: Unit): Count => ({
  quantity: totalIn(
    unit,
    rows.map((row) => ({
      value: (row.quantity ?? 0) + (row.defectiveQuantity ?? 0),
      unit: row.quantityUnit ?? unit,
    })),
  ),
  batchCount: sum(rows.flatMap((row) => [row.batchCount, row.defectiveBatchCount])),
});

/** Each booking with the unit of its stock. */
const inStockUnit = (company: Company, bookings: readonly Row[]) =>
  bookings.map((booking) => ({
    ...booking,
    quantityUnit: company.need('RawClothsStock', booking.stockId).quantityUnit,
  }));

/** What a line of a reception brings away: as long as it is on its way, what was announced. */
function leaving(company: Company, line: Row): Row {
  const stage = company.read(line, 'reception.status') === 'delivering' ? 'expected' : 'received';
  return {
    ...line,
    quantity: line[`${stage}Quantity`],
    batchCount: line[`${stage}BatchCount`],
    defectiveQuantity: line[`${stage}DefectiveQuantity`],
    defectiveBatchCount: line[`${stage}DefectiveBatchCount`],
  };
}

/**
 * What a plan has made, as far as its last step recorded it; what its documents brought away, into a warehouse, to a customer
 * or to another factory; and what of its goods lies in its factory's stock since.
 */
export function wayOf(company: Company, plan: Row) {
  const { unit } = inUnit(plan);
  const leading = (type: string) => company.records.leadingTo(type, 'productionId', plan.id);
  const lines = leading('ReceptionItem').map((line) => leaving(company, line));
  const shipped = leading('ShipmentItem')
    .filter((line) => company.read(line, 'shipment.status') !== 'rejected')
    .map((line) => ({ ...line, batchCount: line.expectedBatchCount }));
  const documents = [...lines, ...leading('RawClothsTransfer'), ...shipped];
  const drawn = documents.flatMap((document) =>
    bookingsOf(company, document).filter(({ direction }) => direction === 'out'),
  );
  const last = company.list(plan, 'procedures').at(-1);
  const made: Count = {
    quantity: last ? company.read(last, 'producedQuantity') : 0,
    batchCount: last ? company.read(last, 'producedBatchCount') : 0,
  };
  return {
    made,
    sent: count(documents, unit),
    kept: count(inStockUnit(company, [...bookingsOf(company, plan), ...drawn]), unit),
  };
}

const cardsOf = (company: Company, { id }: Row) =>
  company.records.leadingTo('Production', 'scheduledFromId', id);

/** As much of a plan as has no card of its own: the rest leaves with its cards. */
export function withoutCards(company: Company, plan: Row, name: keyof Count) {
  return Math.max(0, rounded((plan[name] ?? 0) - sum(cardsOf(company, plan).map((card) => card[name]))));
}

/** What has left a plan beside its cards, though it was theirs. A little more than was planned is nobody's. */
export function takenFromCards(company: Company, plan: Row, name: keyof Count) {
  const { sent, kept } = wayOf(company, plan);
  const [own, gone] = [withoutCards(company, plan, name), sent[name] + kept[name]];
  return cardsOf(company, plan).length && gone > own * 1.1 ? rounded(gone - own) : 0;
}

/** What is left of a plan, or of a card whose goods may have left with its plan. `restOf` tells what each has by itself. */
export function leftOf(company: Company, plan: Row, name: keyof Count, restOf: (plan: Row) => number) {
  const whole = company.find('Production', plan.scheduledFromId);
  const taken = whole?.[name] ? takenFromCards(company, whole, name) : 0;
  if (!taken) return restOf(plan);
  return Math.max(0, Math.min(restOf(plan), rounded(sum(cardsOf(company, whole!).map(restOf)) - taken)));
}

/** Whether nothing is left of a plan that could still come into its factory's stock. One without a quantity has no end. */
export function isAllKept(company: Company, plan: Row) {
  /** What a card has made beyond its share comes there, too. */
  const shareOf = (each: Row) => {
    const planned = withoutCards(company, each, 'quantity');
    return cardsOf(company, each).length ? planned : Math.max(planned, wayOf(company, each).made.quantity);
  };
  const restOf = (each: Row) => {
    const { sent, kept } = wayOf(company, each);
    return Math.max(0, rounded(shareOf(each) - sent.quantity - kept.quantity));
  };
  return (plan.quantity > 0 || shareOf(plan) > 0) && !leftOf(company, plan, 'quantity', restOf);
}

/**
 * Goods of a plan leave its factory with a document that is there already: first what the plan still has, then what it has
 * put into the factory's stock. Otherwise the same cloth would lie in two places.
 */
export function takeFromPlan(company: Company, plan: Row, document: Row, { createdAt, ...goods }: Goods) {
  const { unit } = inUnit(plan);
  const wanted = count([{ ...document, ...goods }], unit);
  const { made, sent, kept } = wayOf(company, plan);
  // Where nobody records what is finished, as much comes as was planned, until the plan is done.
  const all = made.quantity || (isFinished(plan) ? 0 : withoutCards(company, plan, 'quantity'));
  let over = Math.min(wanted.quantity, kept.quantity, rounded(sent.quantity + kept.quantity - all));
  for (const stockId of new Set<string>(bookingsOf(company, plan).map((booking) => booking.stockId))) {
    const stock = company.need('RawClothsStock', stockId);
    const quantity = Math.min(over, totalIn(unit, [inUnit(stock)]));
    if (quantity <= 0) continue;
    const batchCount = Math.round((wanted.batchCount * quantity) / wanted.quantity);
    const goods = countedIn(company, stock, unit, { quantity, batchCount });
    take(company, stock, document, { ...goods, createdAt });
    over = rounded(over - quantity);
  }
}
