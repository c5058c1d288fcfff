import type { Company } from '../engine/company.ts';
import { add, date, day, dice } from './dice.ts';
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
  company.records.put({ ...company.all('Company')[0], defaultFactoryId: rows.at(-1)!.id });
}

export const factoriesFor = (company: Company, type: string) =>
  company.all('Factory').filter(({ factoryTypes }) => factoryTypes.includes(type));

/** Raw cloth and finished goods that lie at the factories that dye and print. */
export function seedFactoryStocks(company: Company) {
  const chance = dice(43);
  const staff = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const variants = company.all('ProductVariant');
  const raw = variants.filter(({ variantCategory }) => variantCategory === 'raw');
  const finished = variants.filter(({ variantCategory }) => variantCategory === 'finished');
  const makers = [...factoriesFor(company, 'dyeing'), ...factoriesFor(company, 'printing')];
  for (const factory of makers) {
    for (const [index, variant] of [...raw, ...chance.some(finished, 4)].entries()) {
      const batchCount = chance.between(12, 90);
      const quantity = batchCount * 100;
      const stock = add(company, 'RawClothsStock', {
        factoryId: factory.id,
        productVariantId: variant.id,
        rawNum: `P${date(-40 - index)
          .replaceAll('-', '')
          .slice(2)}`,
        factoryNumbers: [`YS${chance.between(100, 999)}`],
        quantityUnit: variant.quantityUnit,
        quantity,
        batchCount,
        defectiveQuantity: index % 4 ? 0 : 100,
        defectiveBatchCount: index % 4 ? 0 : 1,
        completerId: index % 9 === 8 ? staff[0].id : null,
      });
      const moved = { stockId: stock.id, creatorId: chance.one(staff).id };
      const [came, went] = [day(-40 - index), day(-12 - index)];
      add(company, 'FactoryStockHistory', {
        ...moved,
        direction: 'in',
        quantity: quantity + 300,
        createdAt: came,
      });
      add(company, 'FactoryStockHistory', { ...moved, direction: 'out', quantity: -300, createdAt: went });
    }
  }
}
