/*
 * Creates 300 customers with contacts, addresses and currency accounts, along with tags for
 * customers and other records. The names are drawn first, into a set, and part of the rest follows
 * from each name: its city decides the address and the landline's code, and its ending whether
 * there is a dollar account. The sellers must exist already, since customers get them as
 * connectors and creators.
 */
import type { Company } from '../engine/company.ts';
import { add, day, dice } from './dice.ts';
import { addContact, mobile } from './people.ts';

const cities: [city: string, province: string, areas: string[], code: string][] = [
  ['杭州', '浙江省', ['萧山区', '余杭区', '拱墅区'], '0571'],
  ['绍兴', '浙江省', ['柯桥区', '越城区'], '0575'],
  ['宁波', '浙江省', ['鄞州区', '海曙区'], '0574'],
  ['上海', '上海市', ['松江区', '闵行区', '嘉定区'], '021'],
  ['苏州', '江苏省', ['吴江区', '昆山市'], '0512'],
  ['广州', '广东省', ['海珠区', '番禺区'], '020'],
  ['东莞', '广东省', ['虎门镇', '厚街镇'], '0769'],
  ['泉州', '福建省', ['石狮市', '晋江市'], '0595'],
  ['青岛', '山东省', ['即墨区', '城阳区'], '0532'],
  ['义乌', '浙江省', ['江东街道', '稠城街道'], '0579'],
];
const first = [
  '云',
  '锦',
  '恒',
  '嘉',
  '美',
  '华',
  '丽',
  '新',
  '天',
  '金',
  '雅',
  '盛',
  '尚',
  '佳',
  '瑞',
  '祥',
  '宏',
  '凯',
  '百',
  '依',
];
const second = [
  '裳',
  '达',
  '织',
  '源',
  '伊',
  '尔',
  '丰',
  '泰',
  '诺',
  '彩',
  '绣',
  '诚',
  '纶',
  '衣',
  '韵',
  '悦',
  '隆',
  '莱',
];
const kinds = ['服饰有限公司', '制衣厂', '纺织品有限公司', '进出口有限公司', '时装有限公司', '家纺有限公司'];
const streets = ['人民路', '解放路', '工业大道', '创业路', '轻纺大道', '中山路', '兴业街'];

export function seedCustomers(company: Company) {
  const chance = dice(31);
  const sellers = company.all('Employee').filter(({ position, leftAt }) => position === 'seller' && !leftAt);
  const tags = ['老客户', '外贸', '电商', '品牌', '需要验货', '月结'].map(
    (name) => add(company, 'Tag', { name, tagType: 'customer' }).id,
  );
  for (const [name, tagType] of [
    ['色牢度 4 级', 'factory_attention'],
    ['定型后缩水 3% 内', 'factory_attention'],
    ['加防潮袋', 'warehouse_attention'],
    ['贴客户唛头', 'warehouse_attention'],
    ['首单', 'order'],
    ['返单', 'order'],
    ['面料展', 'product'],
    ['春夏', 'pattern'],
  ]) {
    add(company, 'Tag', { name, tagType });
  }
  const names = new Set<string>();
  // Goes by the size of the set, so a name drawn twice costs another round. The lists allow 10 ×
  // 20 × 18 × 6 = 21,600 names, far more than are asked for.
  while (names.size < 300) {
    names.add(`${chance.one(cities)[0]}${chance.one(first)}${chance.one(second)}${chance.one(kinds)}`);
  }
  for (const [index, name] of [...names].entries()) {
    // Three days apart: index 0 lies 900 days back and index 299 three. More than 301 customers
    // would reach beyond today.
    const createdAt = day(-900 + index * 3, `${chance.between(10, 17)}:20:00`);
    // Finds a match for sure, as the names were built with a city in front. City names have two
    // characters, which `aliasName` relies on when it takes the next two.
    const [city, province, areas, code] = cities.find(([each]) => name.startsWith(each))!;
    const customerType = chance.one(['cash', 'debit', 'month']);
    const customer = add(company, 'Customer', {
      name,
      aliasName: name.slice(2, 4),
      number: `KH${String(index + 1).padStart(4, '0')}`,
      phone: mobile(chance),
      landline: `${code}-8${chance.between(1_000_000, 9_999_999)}`,
      taxInclusive: chance.chance(0.6),
      level: chance.between(1, 6),
      billingInterval: chance.one([15, 30, 45, 60]),
      customerType,
      channel: chance.one(['exhibition', 'referral', 'visit', 'online']),
      visibility: chance.chance(0.85) ? 'all' : 'default',
      connectorIds: chance.some(sellers, chance.chance(0.2) ? 2 : 1).map(({ id }) => id),
      tagIds: chance.some(tags, chance.between(0, 2)),
      creatorId: chance.one(sellers).id,
      createdAt,
    });
    for (let count = chance.between(1, 3); count > 0; count--) addContact(company, chance, customer);
    for (const category of chance.chance(0.3) ? ['公司', '仓库'] : ['公司']) {
      const street = `${chance.one(streets)} ${chance.between(1, 980)} 号`;
      const place = { province, city: `${city}市`, area: chance.one(areas), street };
      add(company, 'Address', {
        category,
        ...place,
        addressableId: customer.id,
        addressableType: 'Customer',
      });
    }
    // Null for cash customers; the others get 50,000 to 600,000 in steps of 10,000.
    const creditLine = customerType === 'cash' ? null : chance.between(5, 60) * 10_000;
    add(company, 'CurrencyAccount', { customerId: customer.id, currencyUnit: 'rmb', creditLine });
    if (name.includes('进出口')) {
      // Rounded to thousands: 100,000 / 7000 is about 14.3, which gives 14,000. A null credit line
      // stays null.
      const inDollars = creditLine && Math.round(creditLine / 7000) * 1000;
      add(company, 'CurrencyAccount', {
        customerId: customer.id,
        currencyUnit: 'usd',
        creditLine: inDollars,
      });
    }
  }
}
