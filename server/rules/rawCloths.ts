/*
 * Keeps a raw cloth in step with the product variant that stands for it, and answers for its
 * stock, its offers and the products made of it. The two records point at each other through
 * rawProductVariantId and rawClothId. Creation therefore writes the variant, then the cloth with
 * the variant's id, then the variant again with the cloth's id. Stock figures are found through
 * that variant, which the count of products leaves out.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { asLine, inUnit, sum } from './quantities.ts';

/** The variants that are made of it, without the one under which it is kept itself. */
const made = (cloth: Row, company: Company) =>
  company.records
    .leadingTo('ProductVariant', 'rawClothId', cloth.id)
    .filter(({ id }) => id !== cloth.rawProductVariantId);

/** Pickers offer raw cloths by their names alone. */
function withFreeName<I extends { id?: string; name?: string }>(input: I, company: Company) {
  // On an update the cloth's own id is skipped, so it may keep its name; with no id given, no
  // cloth is skipped.
  const isTaken = company.all('RawCloth').some(({ id, name }) => name === input.name && id !== input.id);
  if (isTaken) throw new Refusal(`坯布 ${input.name} 已存在`);
  return input;
}

export const rawCloths: Rules = {
  'Mutation.createRawCloth': (input, company) => {
    const { name, quantityUnit = 'meter', ...values } = withFreeName(input, company);
    // Counting starts at 101: with four cloths on record the next is P105, which also becomes its
    // variant's code.
    const number = `P${101 + company.records.count('RawCloth')}`;
    const own = { name, variantCode: number, variantCategory: 'raw', quantityUnit };
    const variant = company.create('ProductVariant', own);
    const kept = { name, number, quantityUnit, rawProductVariantId: variant.id };
    const rawCloth = company.create('RawCloth', { ...values, ...kept });
    // The link from the variant could not be set earlier, since the cloth had no id yet.
    company.records.put({ ...variant, rawClothId: rawCloth.id, imageIds: rawCloth.imageIds });
    return { rawCloth };
  },
  'Mutation.updateRawCloth': (input, company) => {
    if (company.need('RawCloth', input.id).builtIn) throw new Refusal('系统内置的坯布不能修改');
    // The name is tested before the update is written, and the variant then takes the name that
    // was stored.
    const { rawProductVariantId, name } = company.update('RawCloth', input.id, withFreeName(input, company));
    company.update('ProductVariant', rawProductVariantId, { name });
  },
  'Query.rawClothOffers': (args, company) =>
    company
      .search('RawClothOffer', 'rawClothOffers', args)
      .toSorted((one, other) => other.createdAt.localeCompare(one.createdAt)),
  'RawCloth.rawClothsStocksQuantity': ({ rawProductVariantId }, company, args) =>
    sum(
      company.records
        .leadingTo('RawClothsStock', 'productVariantId', rawProductVariantId)
        .filter((stock) => !stock.completerId && (!args?.factoryId || stock.factoryId === args.factoryId))
        .map(({ quantity }) => quantity),
    ),

  'keeps RawCloth': [
    'rawProductVariant.BatchCloth.productVariant',
    'rawProductVariant.RawClothsStock.productVariant',
  ],

  'RawCloth.productVariantCount': (cloth, company) => made(cloth, company).length,
  /** What warehouses keep of it without rolls; those are counted by its variant. */
  'RawCloth.inStockQuantity': ({ rawProductVariantId }, company) =>
    asLine(company.records.leadingTo('WarehouseStock', 'productVariantId', rawProductVariantId).map(inUnit)),
};
