import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { asLine, inUnit } from './quantities.ts';
import { byRecord } from './shared.ts';

function planFigures(plans: readonly Row[]) {
  const having = (status: string) => asLine(plans.filter((plan) => plan.status === status).map(inUnit));
  return {
    productionsCount: plans.length,
    productionQuantities: asLine(plans.map(inUnit)),
    productionPendingQuantities: having('pending'),
    productionWorkingQuantities: having('working'),
    productionToShipQuantities: having('to_ship'),
    productionShippedQuantities: having('shipped'),
  };
}

export const productions: Rules = {
  'Query.productionProducts': (args, company) => {
    const plans = company.search('Production', 'productionProducts', args);
    const products = byRecord(plans, (plan) => company.read(plan, 'productVariant.product'));
    return {
      ...page(
        products.map(([product, own]) => ({ product, ...planFigures(own) })),
        args,
      ),
      totalCount: products.length,
      totalProductVariantsCount: new Set(plans.map(({ productVariantId }) => productVariantId)).size,
    };
  },
  'Query.productionProductVariants': (args, company) =>
    page(
      byRecord(company.search('Production', 'productionProductVariants', args), ({ productVariantId }) =>
        company.find('ProductVariant', productVariantId),
      ).map(([productVariant, own]) => ({ productVariant, ...planFigures(own) })),
      args,
    ),
};
