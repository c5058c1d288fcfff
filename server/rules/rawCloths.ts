import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { asLine, balance } from './quantities.ts';

/** The variants that are made of it, without the one under which it is kept itself. */
const made = (cloth: Row, company: Company) =>
  company.records
    .leadingTo('ProductVariant', 'rawClothId', cloth.id)
    .filter(({ id }) => id !== cloth.rawProductVariantId);

export const rawCloths: Rules = {
  'keeps RawCloth': [
    'rawProductVariant.BatchCloth.productVariant',
    'rawProductVariant.RawClothsStock.productVariant',
  ],

  'RawCloth.productVariantCount': (cloth, company) => made(cloth, company).length,
  'RawCloth.inStockQuantity': ({ rawProductVariantId }, company) =>
    asLine(
      company.records
        .leadingTo('BatchCloth', 'productVariantId', rawProductVariantId)
        .filter(({ stockStatus }) => stockStatus === 'in_stock')
        .map(balance),
    ),
};
