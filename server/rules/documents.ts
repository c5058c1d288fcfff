import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rollFigures } from './batchCloths.ts';
import { inUnit, withTax } from './quantities.ts';
import { picturesOrNull } from './shared.ts';

/** The rolls of each dye vat, in the order in which the vats appear. */
const byVat = (rolls: readonly Row[]) =>
  [...Map.groupBy(rolls, ({ dyeVat }) => dyeVat?.vatNum ?? null)].map(([vatNum, batchCloths]) => {
    const figures = rollFigures(batchCloths[0].unifieldLabelUnit, batchCloths);
    return {
      vatNum,
      batchCloths,
      batchCount: figures.count,
      labelQuantity: figures.label,
      deductQuantity: figures.deducted,
      balanceQuantity: figures.balance,
    };
  });

const byPosition = (rolls: readonly Row[]) =>
  [...Map.groupBy(rolls, ({ stockPositionId }) => stockPositionId)].map(([stockPositionId, batchCloths]) => ({
    stockPositionId,
    batchCloths,
    batchCount: batchCloths.length,
    balanceQuantity: rollFigures(batchCloths[0].unifieldLabelUnit, batchCloths).balance,
    vatNumGroupedItems: byVat(batchCloths),
  }));

type Of = { orderItem?: Row | null; shipmentItem?: Row; currencyUnit?: string };

/** One line of goods with its rolls, as documents print it; `of` names the line. */
export function documentGroup(line: Row, rolls: readonly Row[], company: Company, of: Of = {}) {
  const quantityUnit = rolls[0]?.unifieldLabelUnit ?? line.quantityUnit ?? 'meter';
  const { balance } = rollFigures(quantityUnit, rolls);
  const currencyUnit = of.currencyUnit ?? company.read(line, 'currencyUnit') ?? 'rmb';
  const positions = byPosition(rolls);
  return {
    ...of,
    productVariantId: line.productVariantId,
    images: picturesOrNull(line, company) ?? [],
    batchCount: rolls.length,
    price: line.price ?? null,
    priceUnit: line.priceUnit ?? `${currencyUnit}_${inUnit(line).unit}`,
    currencyUnit,
    quantityUnit,
    shippedPrice: withTax((line.price ?? 0) * balance, line),
    batchCloths: rolls,
    items: byVat(rolls),
    stockPositionGroupedItems: positions,
    stockPositionVatNumGroupedItems: positions,
  };
}

export const documents: Rules = {};
