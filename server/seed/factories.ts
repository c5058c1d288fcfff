/*
 * Sets up the factories and the stocks of cloth that lie with them. Opening stocks are booked
 * directly through `bring`; later transfers, corrections and closings go through `by`, which runs
 * the company's own mutations at a past time. `levelFactoryStocks` then replays the bookings of
 * every stock and adds what is needed to keep it from falling below zero, so it has to come after
 * whatever else books on a stock.
 */
import type { Company } from '../engine/company.ts';
import { bring, stockAt } from '../rules/factoryStocks.ts';
import { rounded } from '../rules/quantities.ts';
import { add, by, date, day, dice } from './dice.ts';
import { addContact } from './people.ts';

const factories: [name: string, types: string[], scope: string][] = [
  ['绍兴鸿运印染厂', ['dyeing', 'finishing'], '涤棉、全棉染色，日产 8 万米'],
  ['柯桥兴达染整', ['dyeing'], '针织染色、拉幅定型'],
  ['萧山华美印花', ['printing'], '数码印花、平网印花'],
  ['海宁富邦针织', ['weaving'], '汗布、罗纹、卫衣布织造'],
  ['吴江永盛织造', ['weaving'], '喷水、喷气织机 300 台'],
  ['柯桥宏图后整理', ['finishing', 'bonding'], '磨毛、涂层、复合'],
  ['绍兴天和检验', ['inspection'], '验布、打卷、包装'],
  ['锦程自有车间', ['inspection', 'finishing'], '自有'],
];

export function seedFactories(company: Company) {
  const chance = dice(41);
  const followers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const rows = factories.map(([name, factoryTypes, businessScope], index) => {
    const factory = add(company, 'Factory', {
      name,
      number: `GC${101 + index}`,
      phone: `0575-8456${1000 + index * 37}`,
      factoryTypes,
      businessScope,
      billingInterval: chance.one([30, 60]),
      connectorIds: [chance.one(followers).id],
      createdAt: day(-800),
    });
    for (let count = chance.between(1, 2); count > 0; count--) addContact(company, chance, factory);
    return factory;
  });
  // The last factory in the list becomes the default, so one added after it would take its place.
  company.records.put({ ...company.all('Company')[0], defaultFactoryId: rows.at(-1)!.id });
}

export const factoriesFor = (company: Company, type: string) =>
  company.all('Factory').filter(({ factoryTypes }) => factoryTypes.includes(type));

/** Raw cloth and finished goods that lay at the factories that dye and print before anybody kept books of them. */
export function seedFactoryStocks(company: Company) {
  const chance = dice(43);
  const staff = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const variants = company.all('ProductVariant');
  const raw = variants.filter(({ variantCategory }) => variantCategory === 'raw');
  const finished = variants.filter(({ variantCategory }) => variantCategory === 'finished');
  const makers = [...factoriesFor(company, 'dyeing'), ...factoriesFor(company, 'printing')];
  for (const factory of makers) {
    // `index` runs on through raw and finished variants and sets both the date and, for raw cloth,
    // the number: 2025-02-03 gives P250203.
    for (const [index, variant] of [...raw, ...chance.some(finished, 4)].entries()) {
      const place = {
        factoryId: factory.id,
        productVariantId: variant.id,
        rawNum:
          variant.variantCategory === 'raw'
            ? `P${date(-400 - index)
                .replaceAll('-', '')
                .slice(2)}`
            : String(chance.between(1, 60)),
        quantityUnit: variant.quantityUnit,
      };
      const batchCount = chance.between(12, 90);
      const isFlawed = variant.variantCategory === 'finished' && index % 2 === 0;
      const stock = stockAt(company, place);
      bring(company.as({ viewer: chance.one(staff) }), stock, stock, {
        quantity: batchCount * 100,
        batchCount,
        defectiveQuantity: isFlawed ? 100 : 0,
        defectiveBatchCount: isFlawed ? 1 : 0,
        createdAt: day(-400 - index),
      });
    }
  }
}

/** What happens at factories beside production: goods go on to others, stocks are corrected, and closed in the end. */
export function seedFactoryChanges(company: Company) {
  const chance = dice(57);
  const staff = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  // Passes over the first finishing factory, which also dyes and thus gets opening stocks itself:
  // goods could otherwise be sent to where they already lie.
  const [finisher] = factoriesFor(company, 'finishing').slice(1);
  // A change takes 900 at most, so a stock above 1500 is not emptied by it.
  const stocks = company.all('RawClothsStock').filter(({ quantity }) => quantity > 1500);
  for (const [index, stock] of stocks.slice(0, 40).entries()) {
    const follower = by(company, chance.one(staff), day(-index, '15:10:00'));
    const quantity = chance.between(2, 9) * 100;
    // Every third stock is corrected instead: index 2 goes down and index 5 up, by a tenth of the
    // quantity drawn and without touching batches.
    if (index % 3 === 2) {
      const sign = index % 2 ? 1 : -1;
      follower('createRawClothsChange', {
        rawClothsStockId: stock.id,
        reason: sign > 0 ? 'add_stock' : 'reduce_stock',
        note: sign > 0 ? '盘点多出' : '盘点短少',
        quantity: (sign * quantity) / 10,
        batchCount: 0,
      });
      continue;
    }
    follower('createRawClothsTransfer', {
      fromStockId: stock.id,
      toFactoryId: finisher!.id,
      quantity,
      batchCount: quantity / 100,
    });
    // The transfers before index 9 stay under way; from there on they arrive a day after they were
    // sent.
    if (index < 9) continue;
    // Relies on the new transfer being the last one, so nothing else may create a transfer in
    // between.
    const { id } = company.all('RawClothsTransfer').at(-1)!;
    // When the index divides by 5, 3 go missing: 500 sent, 497 received.
    by(
      company,
      chance.one(staff),
      day(1 - index, '10:30:00'),
    )('markRawClothsTransferAsArrived', {
      id,
      receivedQuantity: index % 5 ? quantity : quantity - 3,
      receivedBatchCount: quantity / 100,
    });
  }
  const finished = company.all('Production').filter(({ status }) => status === 'to_ship');
  for (const [index, { id: productionId, quantity, batchCount }] of finished.entries()) {
    // Takes every third production. A quantity of 1001 in 7 batches becomes 501 in 3, as the one
    // is rounded and the other cut down.
    if (index % 3) continue;
    // Half of it waits at the factory until the customer asks for it.
    const goods = { quantity: Math.round(quantity / 2), batchCount: batchCount >> 1 };
    by(
      company,
      chance.one(staff),
      day(-index, '17:20:00'),
    )('batchPutIntoRawClothsStocks', {
      items: [{ productionId, ...goods, rawNum: String(chance.between(1, 60)) }],
    });
  }
  for (const [index, stock] of company.all('RawClothsStock').entries()) {
    if (index % 9 === 8) by(company, staff[0]!, day(-3))('completeRawClothsStock', { id: stock.id });
  }
}

/** What was used and had never been sent there had lain there from the start: no stock was ever below nothing. */
export function levelFactoryStocks(company: Company) {
  for (const stock of company.all('RawClothsStock')) {
    // Sorted by time, since back-dated bookings need not have been recorded in that order and the
    // running total depends on it.
    const bookings = company.records
      .leadingTo('FactoryStockHistory', 'stockId', stock.id)
      .toSorted((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
    const missing = (name: 'quantity' | 'batchCount') => {
      let [left, least] = [0, 0];
      // Follows the running total down to its lowest point, starting from 0: +200, -500, +100
      // gives 200, -300, -200, so 300 are missing.
      for (const booking of bookings) least = Math.min(least, (left += booking[name]));
      return -least;
    };
    const lacking = { quantity: rounded(missing('quantity')), batchCount: missing('batchCount') };
    if (lacking.quantity || lacking.batchCount) {
      bring(company, stock, stock, { ...lacking, createdAt: day(-700) });
    }
    // The booking just made is not in `bookings`, so the totals start from its figures. With the
    // 300 of the example they run 500, 0, 100.
    let [cachedStockQuantity, cachedStockBatchCount] = [lacking.quantity, lacking.batchCount];
    for (const { quantity, batchCount, documentType, documentId } of bookings) {
      cachedStockQuantity = rounded(cachedStockQuantity + quantity);
      cachedStockBatchCount += batchCount;
      // Other bookings count towards the totals but store no balance, so the skip has to come
      // after the sums.
      if (documentType !== 'RawClothsUsage') continue;
      const usage = company.need('RawClothsUsage', documentId);
      company.records.put({ ...usage, cachedStockQuantity, cachedStockBatchCount });
    }
  }
}
