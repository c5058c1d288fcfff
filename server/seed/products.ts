/*
 * Fills a company with colours, printed patterns, product categories, products and their variants,
 * then with the codes and costs that factories and suppliers attach to them. seedProducts drives
 * it all: colours come first because patterns, pictures and variants pick from them, while staff,
 * raw cloths, tags, suppliers, factories and procedure kinds must already be in the company. Each
 * cloth title becomes three products, and each product gets a variant per chosen colour, or per
 * colourway if it is printed. The passes at the end read back rows stored before them, so they
 * can't move up.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, date, day, dice } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { picture } from './pictures.ts';
import { presetsFor } from './productionPlanning.ts';

/**
 * The position sets both code and age: 本白 becomes C0001 at day -700, and 银灰, the thirtieth, C0030
 * at day -671. A colour inserted in the middle shifts the codes of those after it.
 */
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

/**
 * The names double as keys. Each must have an entry in `cloths`, or the loop over `cloths[name]`
 * in seedProducts throws. An entry in `made` is optional: 平纹布, 牛津布 and 平网印花 have none and fall
 * back to 府绸坯.
 */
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

/** The raw cloth that each kind is made of. */
const made: Record<string, string> = {
  斜纹布: '斜纹坯',
  缎面: '色丁坯',
  汗布: '汗布坯',
  罗纹: '汗布坯',
  毛圈布: '毛圈坯',
  珠地: '汗布坯',
  数码印花: '雪纺坯',
};

/**
 * Handed out in turn by pattern index, so HX0001 and HX0006 both get `flower`.
 */
const motifs = ['flower', 'dot', 'stripe', 'check', 'wave'];

/**
 * Returns the stored rows rather than the tuples, since later steps need the ids along with `hex`.
 * Creators rotate through `staff`, which must not be empty: `index % 0` is NaN, and reading `.id`
 * would throw.
 */
function seedColors(company: Company, staff: readonly Row[]) {
  return colours.map(([name, hex], index) =>
    add(company, 'Color', {
      code: `C${String(index + 1).padStart(4, '0')}`,
      name,
      hex,
      imageIds: [picture(company, 'plain', 'plain', hex)],
      creatorId: staff[index % staff.length].id,
      createdAt: day(-700 + index),
    }),
  );
}

/** Patterns, each in a few colourways. */
function seedPatterns(
  company: Company,
  chance: ReturnType<typeof dice>,
  colors: readonly Row[],
  staff: readonly Row[],
) {
  return Array.from({ length: 24 }, (_, index) => {
    const name = `HX${String(index + 1).padStart(4, '0')}`;
    const createdAt = day(-400 + index * 14);
    // Three neighbours in the staff list, wrapping at its end: pattern 0 takes members 0, 1 and 2.
    // With fewer than three employees, one person fills several roles.
    const [drafterId, designerId, colorerId] = [0, 1, 2].map(
      (turn) => staff[(index + turn) % staff.length].id,
    );
    // Stored before its colourways because they need `pattern.id`. One pattern in three has a tag,
    // by turns 碎花 (index 0, 6) and 几何 (index 3, 9).
    const pattern = add(company, 'Pattern', {
      name,
      number: name,
      storeMachineId: 1 + (index % 4),
      storeDetail: `D:/花型/${name}`,
      tagIds: index % 3 ? [] : [company.named('Tag', index % 2 ? '几何' : '碎花', 'Pattern.tags').id],
      drafterId,
      designerId,
      creatorId: designerId,
      createdAt,
    });
    const motif = motifs[index % motifs.length];
    const colourways = chance.some(colors, chance.between(2, 4)).map((ground, way) => {
      // The ground is left out of the choice, as a figure in the same colour would vanish and
      // yield a name such as 黑色底黑色花.
      const figure = chance.one(colors.filter(({ id }) => id !== ground.id));
      return add(company, 'FactoryPattern', {
        patternId: pattern.id,
        variantCode: `${name}-${way + 1}`,
        color: `${ground.name}底${figure.name}花`,
        fileName: `${name}-${way + 1}.tif`,
        colorerId,
        colorsCount: chance.between(2, 8),
        imageIds: [picture(company, 'satin', motif, ground.hex, figure.hex)],
        createdAt,
      });
    });
    // The pattern shows the picture of its first colourway, which didn't exist yet when the
    // pattern was stored.
    company.update('Pattern', pattern.id, { imageIds: colourways[0].imageIds });
    // One list per pattern, so that seedProducts can pick a pattern together with its colourways.
    return colourways;
  });
}

export function seedProducts(company: Company) {
  const chance = dice(23);
  const staff = company.all('Employee');
  const colors = seedColors(company, staff);
  const patterns = seedPatterns(company, chance, colors, staff);
  const rawCloths = company.all('RawCloth');
  const presets = presetsFor(company);
  const tags = company.all('Tag').filter(({ tagType }) => tagType === 'product');
  const designers = company.all('Employee').filter(({ position }) => position === 'designer');
  // The index passed in is `number` after its increment, so JC0001 gets `Art. 2001`, and JC0005,
  // JC0010 and so on are tagged. The density is what follows the slash: 21×21/108×58 gives 108×58,
  // while 75D×100D has no slash and gives null. Without designers the creator is undefined;
  // without a product tag the fifth product throws.
  const details = ({ spec }: Row, index: number) => ({
    creatorId: designers[index % designers.length]?.id,
    specification: spec,
    enName: `Art. ${2000 + index}`,
    density: spec?.split('/')[1] ?? null,
    stockAlertThreshold: 500,
    stockAlertThresholdUnit: 'meter',
    tagIds: index % 5 ? [] : [tags[0].id],
  });
  // Runs on across all categories, which keeps the product names unique. It goes up only where a
  // product is named, so code above that line sees the count before the product and code below it
  // the count including it.
  let number = 0;
  for (const [branch, names] of Object.entries(branches)) {
    const root = add(company, 'ProductCategory', { name: branch });
    for (const name of names) {
      const category = add(company, 'ProductCategory', { name, parentId: root.id });
      // `endsWith` ignores the width and any fibre in front, so 色丁坯 finds 60 英寸涤纶色丁坯. The first
      // match wins, whatever its width. The `!` holds only if the raw cloths were seeded before.
      const rawCloth = rawCloths.find((each) => each.name.endsWith(made[name] ?? '府绸坯'))!;
      for (const [title, weave, compositionsNote, price] of cloths[name]) {
        for (let make = 0; make < 3; make++) {
          const knitted = branch === '针织面料';
          const printed = branch === '印花面料';
          // Read before the increment: the first product lands on day -680 and the 54th on day
          // -97.
          const createdAt = day(-680 + number * 11);
          // Both are rounded to a tenth. A price of 16.8 gives a lowest price of 15.1 (151.2
          // becomes 151) and a cost of 11.8 (117.6 becomes 118).
          const defaultPrice = {
            price,
            lowestPrice: Math.round(price * 9) / 10,
            cost: Math.round(price * 7) / 10,
          };
          const quantityUnit = knitted ? 'kg' : 'meter';
          // The purchase price is 40% with the same rounding, so 16.8 gives 6.7. These fields
          // belong to the rmb prices only; `abroad` sets its own units.
          const money = {
            priceUnit: `rmb_${quantityUnit}`,
            currencyUnit: 'rmb',
            costUnit: quantityUnit,
            purchasePrice: Math.round(price * 4) / 10,
            purchaseUnit: quantityUnit,
          };
          // Used just for the product's picture; the variants draw their colours separately and
          // may not include it.
          const main = chance.one(colors);
          // Only the third make of a cloth can be a sample, because `&&` stops before the draw for
          // the first two.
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
            imageIds: [picture(company, weave, 'plain', main.hex)],
            ...details(rawCloth, number),
            createdAt,
          });
          const rawClothId = rawCloth.id;
          // A printed product takes the colourways of two patterns, any other product a handful of
          // colours. A variant therefore has either `factoryPatternId` or `colorId`, never both.
          const kinds = printed
            ? chance.some(patterns, 2).flatMap((ways) => ways.map(({ id }) => ({ factoryPatternId: id })))
            : chance.some(colors, chance.between(4, 9)).map(({ id }) => ({ colorId: id }));
          // The rmb list comes first, the usd list second. There 16.8 becomes 2.36 (16.8 × 14.05 =
          // 236.04, rounded, over 100), and the rmb amount stays in `toCurrencyPrice`.
          const prices = [{ ...defaultPrice, ...money }, abroad(defaultPrice, knitted)];
          for (const kind of kinds) {
            const own = { productId: product.id, rawClothId, sample, variantCategory: 'finished', createdAt };
            // `number` already counts this product, so `draft` is true from JC0049 on: the last
            // six of 54.
            add(company, 'ProductVariant', {
              ...own,
              ...kind,
              quantityUnit,
              prices,
              skuCost: defaultPrice.cost,
              lossRate: 3,
              lowestQuantity: 300,
              // The colours of the newest products are still open.
              draft: number > 48,
              productionPresetIds: presets(printed),
            });
          }
        }
      }
    }
  }
  seedHalfFinished(company);
  seedCodesAtFactories(company);
  seedCosting(company);
}

/** The price list for customers abroad. */
const abroad = (rmb: Record<'price' | 'lowestPrice' | 'cost', number>, knitted: boolean) => ({
  ...Object.fromEntries(Object.entries(rmb).map(([name, value]) => [name, Math.round(value * 14.05) / 100])),
  toCurrencyPrice: rmb.price,
  toCurrencyLowestPrice: rmb.lowestPrice,
  toCurrencyCost: rmb.cost,
  priceUnit: knitted ? 'usd_kg' : 'usd_meter',
  costUnit: knitted ? 'kg' : 'meter',
  currencyUnit: 'usd',
  exchangeRate: 7.12,
});

/** Cloth that was scoured or singed and waits to be dyed. */
function seedHalfFinished(company: Company) {
  const category = add(company, 'ProductCategory', { name: '半成品' });
  // If rows come back in the order they were added, these are the six kinds of raw cloth in the
  // first width.
  for (const [index, rawCloth] of company.all('RawCloth').slice(0, 6).entries()) {
    const createdAt = day(-500 + index);
    const product = add(company, 'Product', {
      name: `BC${String(index + 1).padStart(4, '0')}`,
      title: `${rawCloth.name}退浆布`,
      variantCategory: 'intermediary',
      categoryId: category.id,
      width: 160,
      widthUnit: 'cm',
      imageIds: rawCloth.imageIds,
      createdAt,
    });
    // Takes the first colour, so the colours must be stored by now. The cost is 120% of the raw
    // price to a tenth: 6.5 gives 7.8.
    add(company, 'ProductVariant', {
      productId: product.id,
      variantCategory: 'intermediary',
      colorId: company.all('Color')[0].id,
      rawClothId: rawCloth.id,
      quantityUnit: rawCloth.quantityUnit,
      skuCost: Math.round(rawCloth.price.value * 12) / 10,
      createdAt,
    });
  }
}

/** Factories know colours and colourways under codes of their own. */
function seedCodesAtFactories(company: Company) {
  // The first factory of each type gets all the codes. If a type has no factory, reading its `id`
  // in the loops below throws.
  const [dyer, printer] = ['dyeing', 'printing'].map((type) => factoriesFor(company, type)[0]);
  for (const [index, color] of company.all('Color').entries()) {
    const { creatorId, createdAt } = color;
    company.update('Color', color.id, { factoryId: dyer.id });
    const known = { colorId: color.id, factoryId: dyer.id, code: `HY-${3100 + index * 7}` };
    add(company, 'FactoryColor', { ...known, creatorId, createdAt });
  }
  for (const [index, way] of company.all('FactoryPattern').entries()) {
    const known = { factoryPatternId: way.id, factoryId: printer.id, code: `HM-${500 + index}` };
    // Colourways were stored with a `colorerId` but no `creatorId`, so the former is credited with
    // the code.
    add(company, 'FactoryPatternColor', { ...known, creatorId: way.colorerId, createdAt: way.createdAt });
  }
}

/** What the work on a variant costs, and from whom it can be bought ready-made. */
function seedCosting(company: Company) {
  const [dyer] = factoriesFor(company, 'dyeing');
  const kinds = company.all('ProcedureKind');
  const suppliers = company.all('Supplier');
  // Variants of raw cloth and materials have no product and drop out here. Half-finished cloth has
  // one and stays in the list, despite the name.
  const finished = company.all('ProductVariant').filter(({ productId }) => productId);
  for (const [index, { id: productVariantId, quantityUnit, skuCost }] of finished.slice(0, 120).entries()) {
    // The raw cloth supplier sits one place after the supplier of the ready-made offer below, so
    // the two differ as soon as there is more than one supplier.
    company.update('ProductVariant', productVariantId, {
      standardProfitRate: 30,
      profitRate: 22,
      factoryCode: `FZ-${700 + index}`,
      rawClothSupplierId: suppliers[(index + 1) % suppliers.length].id,
      procedureCurrencyUnit: index % 4 === 1 ? 'usd' : 'rmb',
    });
    // A window of two kinds: even indexes take the first and second, odd ones the second and
    // third. With fewer kinds the slice is merely shorter.
    for (const { id: procedureKindId } of kinds.slice(index % 2, (index % 2) + 2)) {
      // 18% of the variant's cost, to the cent: 11.8 gives 2.12.
      const cost = Math.round(skuCost * 18) / 100;
      const work = { procedureKindId, factoryId: dyer.id, cost, currencyUnit: 'rmb', quantityUnit };
      add(company, 'ProductVariantProcedure', { productVariantId, ...work });
    }
    // Every third variant has an offer, dated as many days back as its index: the one at 6 is six
    // days old.
    if (index % 3 === 0) {
      const offer = { price: skuCost, priceUnit: `rmb_${quantityUnit}`, date: date(-index) };
      add(company, 'ProductVariantSupplier', {
        productVariantId,
        supplierId: suppliers[index % suppliers.length].id,
        productCode: `S${4000 + index}`,
        ...offer,
      });
    }
  }
}
