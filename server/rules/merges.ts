import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rounded } from './quantities.ts';

// What one place keeps of the same goods under one number is one stock, also where a merge has made them the same: nobody
// could take more than a part of them at once.

const stocks = {
  WarehouseStock: { place: 'warehouseId', figures: ['quantity', 'batchCount'] },
  RawClothsStock: {
    place: 'factoryId',
    figures: ['quantity', 'batchCount', 'defectiveQuantity', 'defectiveBatchCount'],
  },
};

function addUp(company: Company, type: keyof typeof stocks, key: string, id: string) {
  const { place, figures } = stocks[type];
  const kindOf = (stock: Row) =>
    JSON.stringify([
      stock[place],
      stock.productVariantId,
      stock.quantityUnit,
      stock.rawNum || stock.vatNum || null,
    ]);
  // Those that a factory has closed stay as they were closed.
  const open = company.records.leadingTo(type, key, id).filter(({ completerId }) => !completerId);
  for (const [first, ...others] of Map.groupBy(open, kindOf).values()) {
    if (!first || !others.length) continue;
    const all = [first, ...others];
    const sums = figures.map((name) => [
      name,
      rounded(all.reduce((sum, stock) => sum + (stock[name] ?? 0), 0)),
    ]);
    company.update(type, first.id, {
      ...Object.fromEntries(sums),
      ...(first.factoryNumbers && {
        factoryNumbers: [...new Set(all.flatMap(({ factoryNumbers }) => factoryNumbers ?? []))],
      }),
    });
    company.merge(
      type,
      first.id,
      others.map((stock) => stock.id),
    );
  }
}

/** Of what each record has once, such as an account in a currency, that of the first stays. */
export function keepFirst(company: Company, rows: readonly Row[], key: string) {
  for (const [, ...others] of Map.groupBy(rows, (row) => row[key]).values())
    for (const { __typename, id } of others) company.void(__typename, id);
}

export const merges: Rules = {
  /** The kept factory calls colours and patterns as it did: plans under way name its codes. */
  'Mutation.mergeFactories': ({ id, otherIds }, company) => {
    for (const [type, key] of [
      ['FactoryColor', 'colorId'],
      ['FactoryPatternColor', 'factoryPatternId'],
    ] as const) {
      const codes = [id, ...otherIds].flatMap((each) => company.records.leadingTo(type, 'factoryId', each));
      keepFirst(company, codes, key);
    }
    company.merge('Factory', id, otherIds);
  },
  'merged ProductVariant': ({ id }, company) => {
    addUp(company, 'WarehouseStock', 'productVariantId', id);
    addUp(company, 'RawClothsStock', 'productVariantId', id);
  },
  'merged Factory': ({ id }, company) => addUp(company, 'RawClothsStock', 'factoryId', id),
};
