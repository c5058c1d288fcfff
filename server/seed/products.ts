import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, day, dice } from './dice.ts';

const colours: [name: string, hex: string][] = [
  ['本白', 'f4f1ea'],
  ['米白', 'efe6d5'],
  ['奶黄', 'f3e3b3'],
  ['鹅黄', 'f2d95c'],
  ['姜黄', 'd9a441'],
  ['橘色', 'e8833a'],
  ['珊瑚', 'ea7a66'],
  ['大红', 'c62828'],
  ['酒红', '7b1e2b'],
  ['玫红', 'd1396a'],
  ['粉色', 'f0b8c4'],
  ['藕粉', 'd9b5ad'],
  ['浅紫', 'c5b3dc'],
  ['紫罗兰', '6a4c93'],
  ['天蓝', '8fbfe0'],
  ['湖蓝', '3a8fb7'],
  ['宝蓝', '1f4fa3'],
  ['藏青', '1d2b4f'],
  ['薄荷', 'a9d9c3'],
  ['草绿', '7ba05b'],
  ['军绿', '5a6242'],
  ['墨绿', '1f4737'],
  ['卡其', 'b79d74'],
  ['驼色', 'b07d4f'],
  ['咖啡', '6b4530'],
  ['浅灰', 'c9cacb'],
  ['中灰', '8e9194'],
  ['深灰', '4a4d50'],
  ['黑色', '1c1c1e'],
  ['银灰', 'b4b8be'],
];

const branches: Record<string, string[]> = {
  梭织面料: ['斜纹布', '平纹布', '缎面', '牛津布'],
  针织面料: ['汗布', '罗纹', '毛圈布', '珠地'],
  印花面料: ['数码印花', '平网印花'],
};

/** 品名, weave, composition and a usual price in 元/米. */
const cloths: Record<string, [title: string, weave: string, composition: string, price: number][]> = {
  斜纹布: [
    ['全棉斜纹 21×21', 'twill', '100%棉', 16.8],
    ['涤棉斜纹', 'twill', '65%涤纶 35%棉', 11.5],
    ['天丝斜纹', 'twill', '100%莱赛尔', 28],
  ],
  平纹布: [
    ['全棉府绸', 'plain', '100%棉', 14.2],
    ['亚麻平纹', 'plain', '100%亚麻', 36],
    ['棉麻混纺', 'plain', '55%亚麻 45%棉', 24.5],
  ],
  缎面: [
    ['弹力色丁', 'satin', '97%涤纶 3%氨纶', 13.6],
    ['醋酸缎', 'satin', '72%三醋酸 28%涤纶', 42],
  ],
  牛津布: [['色织牛津纺', 'plain', '100%棉', 18.9]],
  汗布: [
    ['32支精棉汗布', 'plain', '100%棉', 21],
    ['莫代尔汗布', 'plain', '95%莫代尔 5%氨纶', 29.5],
  ],
  罗纹: [['2×2 罗纹', 'twill', '95%棉 5%氨纶', 26]],
  毛圈布: [
    ['抽条卫衣布', 'plain', '80%棉 20%涤纶', 23.5],
    ['鱼鳞毛圈', 'plain', '100%棉', 27],
  ],
  珠地: [['珠地网眼', 'twill', '60%棉 40%涤纶', 19.5]],
  数码印花: [
    ['数码印花雪纺', 'satin', '100%涤纶', 15.8],
    ['数码印花人棉', 'plain', '100%粘胶', 17.2],
  ],
  平网印花: [['平网印花府绸', 'plain', '100%棉', 19.8]],
};

const motifs = ['flower', 'dot', 'stripe', 'check', 'wave'];

export function seedProducts(company: Company) {
  const chance = dice(23);
  const picture = (weave: string, motif: string, ground: string, figure = 'ffffff') =>
    add(company, 'Attachment', { url: `/files/cloth-${weave}-${motif}-${ground}-${figure}.png` }).id;

  const colors = colours.map(([name, hex], index) =>
    add(company, 'Color', {
      code: `C${String(index + 1).padStart(4, '0')}`,
      name,
      hex,
      imageIds: [picture('plain', 'plain', hex)],
      createdAt: day(-700 + index),
    }),
  );
  const patterns = Array.from({ length: 24 }, (_, index) => {
    const name = `HX${String(index + 1).padStart(4, '0')}`;
    const createdAt = day(-400 + index * 14);
    const pattern = add(company, 'Pattern', { name, number: name, createdAt });
    const motif = motifs[index % motifs.length];
    const colourways = chance.some(colors, chance.between(2, 4)).map((ground, way) => {
      const figure = chance.one(colors.filter(({ id }) => id !== ground.id));
      return add(company, 'FactoryPattern', {
        patternId: pattern.id,
        variantCode: `${name}-${way + 1}`,
        color: `${ground.name}底${figure.name}花`,
        colorsCount: chance.between(2, 8),
        imageIds: [picture('satin', motif, ground.hex, figure.hex)],
        createdAt,
      });
    });
    company.update('Pattern', pattern.id, { imageIds: colourways[0].imageIds });
    return colourways;
  });

  const rawCloths = ['60 英寸斜纹坯', '63 英寸府绸坯', '涤纶色丁坯', '32 支汗布坯', '毛圈坯', '雪纺坯'].map(
    (name, index) => {
      const rawProductVariant = add(company, 'ProductVariant', {
        name,
        variantCode: `P${101 + index}`,
        variantCategory: 'raw',
        quantityUnit: index > 2 ? 'kg' : 'meter',
        imageIds: [picture('plain', 'plain', 'e9e2d0')],
        createdAt: day(-720),
      });
      const rawCloth = add(company, 'RawCloth', {
        name,
        number: `P${101 + index}`,
        rawProductVariantId: rawProductVariant.id,
        width: 160,
        widthUnit: 'cm',
        gramWeight: 150 + index * 20,
        gramWeightUnit: 'g_m2',
        lossRate: 0.03,
        price: { value: 6.5 + index * 2, type: index > 2 ? 'rmb_kg' : 'rmb_meter' },
        createdAt: day(-720),
      });
      company.records.put({ ...rawProductVariant, rawClothId: rawCloth.id });
      return rawCloth;
    },
  );

  const variants: Row[] = [];
  let number = 0;
  for (const [branch, names] of Object.entries(branches)) {
    const root = add(company, 'ProductCategory', { name: branch });
    for (const name of names) {
      const category = add(company, 'ProductCategory', { name, parentId: root.id });
      for (const [title, weave, compositionsNote, price] of cloths[name]) {
        for (let make = 0; make < 3; make++) {
          const knitted = branch === '针织面料';
          const printed = branch === '印花面料';
          const createdAt = day(-680 + number * 11);
          const defaultPrice = {
            price,
            lowestPrice: Math.round(price * 9) / 10,
            cost: Math.round(price * 7) / 10,
          };
          const money = { priceUnit: knitted ? 'rmb_kg' : 'rmb_meter', currencyUnit: 'rmb' };
          const main = chance.one(colors);
          const sample = make === 2 && chance.chance(0.4);
          const product = add(company, 'Product', {
            name: `JC${String(++number).padStart(4, '0')}`,
            title,
            compositionsNote,
            variantCategory: 'finished',
            sample,
            categoryId: category.id,
            width: chance.one([145, 148, 150, 160, 180]),
            widthUnit: 'cm',
            gramWeight: chance.between(90, 320),
            gramWeightUnit: 'g_m2',
            defaultPrice: { ...defaultPrice, ...money },
            imageIds: [picture(weave, 'plain', main.hex)],
            createdAt,
          });
          const rawClothId = rawCloths[number % rawCloths.length].id;
          const kinds = printed
            ? chance.some(patterns, 2).flatMap((ways) => ways.map(({ id }) => ({ factoryPatternId: id })))
            : chance.some(colors, chance.between(4, 9)).map(({ id }) => ({ colorId: id }));
          for (const kind of kinds) {
            const own = { productId: product.id, rawClothId, sample, variantCategory: 'finished', createdAt };
            const quantityUnit = knitted ? 'kg' : 'meter';
            variants.push(
              add(company, 'ProductVariant', { ...own, ...kind, quantityUnit, skuCost: defaultPrice.cost }),
            );
          }
        }
      }
    }
  }
  return variants;
}
