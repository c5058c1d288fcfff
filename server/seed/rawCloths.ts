/*
 * Gives a company its raw cloths with past offers, and its dyestuffs, auxiliaries and accessories,
 * each with a product variant that purchases can refer to. Cloth and variant, like material and
 * variant, point at each other, so one row is stored without the link and stored again once the
 * other has an id. Suppliers and tags must exist before this runs.
 */
import type { Company } from '../engine/company.ts';
import { add, date, day, dice } from './dice.ts';
import { picture } from './pictures.ts';

/** Raw cloths with their gram weights and prices in 元 per metre or kilogram; each is woven in several widths. */
const cloths: [name: string, spec: string, composition: string, gramWeight: number, price: number][] = [
  ['斜纹坯', '21×21/108×58', '100%棉', 195, 6.5],
  ['府绸坯', '40×40/133×72', '100%棉', 120, 8.5],
  ['涤纶色丁坯', '75D×100D', '97%涤纶 3%氨纶', 135, 5.2],
  ['精棉汗布坯', '32S 精梳', '100%棉', 160, 32],
  ['毛圈坯', '32S+16S', '80%棉 20%涤纶', 280, 29.5],
  ['雪纺坯', '75D 加捻', '100%涤纶', 85, 4.8],
];

const inches = [60, 57, 63, 67];

const materials: [type: string, name: string, color: string | null, price: number][] = [
  ['染料', '活性红 3BS', '红', 42],
  ['染料', '活性黄 3RS', '黄', 38],
  ['染料', '活性黑 KN-B', '黑', 21],
  ['染料', '分散蓝 2BLN', '蓝', 55],
  ['助剂', '柔软剂 D-800', null, 9.6],
  ['助剂', '固色剂 Y', null, 7.8],
  ['辅料', '纸管 1.6 米', null, 1.9],
  ['辅料', '防潮袋', null, 0.6],
];

/** Each raw cloth has the variant under which it is bought and kept; so has each material. */
export function seedRawCloths(company: Company) {
  const chance = dice(39);
  const sources = company.all('Supplier');
  // Widths outside, kinds inside, which makes 4 × 6 = 24 cloths: P101 to P106 are the six kinds at
  // 60 inches, and P107 starts over at 57.
  const woven = inches.flatMap((inch) => cloths.map((cloth) => ({ inch, cloth })));
  for (const [index, { inch, cloth }] of woven.entries()) {
    const [kind, spec, compositionsNote, gramWeight, price] = cloth;
    const name = `${inch} 英寸${kind}`;
    const code = `P${101 + index}`;
    const quantityUnit = /汗布|毛圈/.test(name) ? 'kg' : 'meter';
    const imageIds = [picture(company, 'plain', 'plain', 'e9e2d0')];
    const createdAt = day(-720);
    const variant = add(company, 'ProductVariant', {
      name,
      variantCode: code,
      variantCategory: 'raw',
      quantityUnit,
      imageIds,
      createdAt,
    });
    // Two neighbours among the first four suppliers, wrapping round: index 3 gets suppliers 3 and
    // 0. With fewer than four suppliers, reading `.id` throws.
    const supplierIds = [sources[index % 4].id, sources[(index + 1) % 4].id];
    const rawCloth = add(company, 'RawCloth', {
      name,
      number: code,
      spec,
      compositionsNote,
      rawProductVariantId: variant.id,
      supplierIds,
      quantityUnit,
      width: Math.round(inch * 2.54),
      widthUnit: 'cm',
      gramWeight,
      gramWeightUnit: 'g_m2',
      lossRate: 0.03,
      warningQuantity: 2000,
      tagIds: [
        company.named('Tag', kind.includes('涤') || kind.includes('雪纺') ? '化纤' : '棉', 'RawCloth.tags')
          .id,
      ],
      price: { value: price, type: `rmb_${quantityUnit}` },
      imageIds,
      createdAt,
    });
    // Closes the circle: purchases find the price of raw cloth through the variant's `rawClothId`.
    company.records.put({ ...variant, rawClothId: rawCloth.id });
    // Two offers per supplier, 60 days apart: the first supplier's lie 0 and 60 days back, the
    // second's 30 and 90, all shifted by the cloth's index.
    for (const [back, supplierId] of [...supplierIds, ...supplierIds].entries()) {
      // The draw is a percentage, so dividing by 100 leaves a price in cents: 96 on 6.5 gives 624,
      // hence 6.24.
      const offered = Math.round(price * chance.between(96, 104)) / 100;
      add(company, 'RawClothOffer', {
        rawClothId: rawCloth.id,
        supplierId,
        offeredAt: date(-30 * back - index),
        price: offered,
        priceUnit: `rmb_${quantityUnit}`,
        createdAt: day(-30 * back - index),
      });
    }
  }

  // The Set keeps one entry per type, so the four dyestuffs share a single MaterialType.
  const types = new Map(
    [...new Set(materials.map(([type]) => type))].map((name) => [
      name,
      add(company, 'MaterialType', { name }).id,
    ]),
  );
  for (const [index, [type, name, color, price]] of materials.entries()) {
    const variantCode = `W${201 + index}`;
    const quantityUnit = type === '辅料' ? 'piece' : 'kg';
    const material = { name, variantCode, color, price, quantityUnit, materialTypeId: types.get(type) };
    const { id: materialId } = add(company, 'Material', material);
    const variant = {
      name,
      variantCode,
      materialId,
      quantityUnit,
      variantCategory: 'material',
      createdAt: day(-700),
    };
    const { id: productVariantId } = add(company, 'ProductVariant', variant);
    // `material` is the plain input without type or id, so both are added here to store the same
    // row again, now with its variant.
    company.records.put({ __typename: 'Material', id: materialId, ...material, productVariantId });
  }
}
