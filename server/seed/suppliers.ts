/*
 * Creates the suppliers, each with a contact, an address and a bank account that hang on its id.
 * Employees must be stored first, because every supplier is linked to a merchandiser.
 */
import type { Company } from '../engine/company.ts';
import { add, day, dice } from './dice.ts';
import { addContact } from './people.ts';

const suppliers: [name: string, city: string][] = [
  ['魏桥纺织', '滨州市'],
  ['吴江盛虹化纤', '苏州市'],
  ['华孚色纺', '淮北市'],
  ['海宁立信经编', '嘉兴市'],
  ['浙江龙盛染化', '绍兴市'],
  ['柯桥顺达辅料', '绍兴市'],
];

export function seedSuppliers(company: Company) {
  const chance = dice(37);
  const buyers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  // The index numbers the suppliers from GY101 to GY106 and hands the buyers out in turn: with two
  // buyers, suppliers 0, 2 and 4 go to the first. There must be at least one buyer.
  for (const [index, [name, city]] of suppliers.entries()) {
    const supplier = add(company, 'Supplier', {
      name,
      number: `GY${101 + index}`,
      phone: `0512-6${chance.between(1_000_000, 9_999_999)}`,
      billingInterval: chance.one([30, 45, 60]),
      connectorIds: [buyers[index % buyers.length]!.id],
      createdAt: day(-800),
    });
    addContact(company, chance, supplier);
    add(company, 'Address', {
      category: '公司',
      city,
      street: `工业园区 ${chance.between(1, 90)} 号`,
      addressableId: supplier.id,
      addressableType: 'Supplier',
    });
    add(company, 'OrganizationAccount', {
      supplierId: supplier.id,
      name: `${name}有限公司`,
      number: `6222 0212 ${chance.between(1000, 9999)} ${chance.between(1000, 9999)}`,
      createdAt: day(-800),
    });
  }
}
