import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rollFigures } from './batchCloths.ts';
import { inUnit, sum, type Unit, withTax } from './quantities.ts';
import { picturesOrNull } from './shared.ts';

/** The rolls of each dye vat, in the order in which the vats appear, counted in the unit of their line. */
const byVat = (unit: Unit, rolls: readonly Row[], company: Company) =>
  [...Map.groupBy(rolls, ({ dyeVat }) => dyeVat?.vatNum ?? null)].map(([vatNum, batchCloths]) => {
    const figures = rollFigures(unit, batchCloths, company);
    return {
      vatNum,
      batchCloths,
      batchCount: figures.count,
      labelQuantity: figures.label,
      deductQuantity: figures.deducted,
      balanceQuantity: figures.balance,
    };
  });

const byPosition = (unit: Unit, rolls: readonly Row[], company: Company) =>
  [...Map.groupBy(rolls, ({ stockPositionId }) => stockPositionId)].map(([stockPositionId, batchCloths]) => ({
    stockPositionId,
    batchCloths,
    batchCount: batchCloths.length,
    balanceQuantity: rollFigures(unit, batchCloths, company).balance,
    vatNumGroupedItems: byVat(unit, batchCloths, company),
  }));

type Vat = Omit<ReturnType<typeof byVat>[number], 'batchCloths'> & { batchCloths: readonly Row[] };
type Of = {
  orderItem?: Row | null;
  shipmentItem?: Row;
  currencyUnit?: string;
  /** What it was billed at; else its rolls at the line's price. */
  shippedPrice?: number;
  /** What left without rolls. */
  loose?: readonly Vat[];
};

/** One line of goods with its rolls, as documents print it: priced in its own unit. `of` names the line. */
export function documentGroup(
  line: Row,
  rolls: readonly Row[],
  company: Company,
  { loose = [], ...of }: Of = {},
) {
  const quantityUnit = inUnit(line).unit;
  const { balance } = rollFigures(quantityUnit, rolls, company);
  const currencyUnit = of.currencyUnit ?? company.read(line, 'currencyUnit') ?? 'rmb';
  const positions = byPosition(quantityUnit, rolls, company);
  const items = [...byVat(quantityUnit, rolls, company), ...loose];
  return {
    ...of,
    productVariantId: line.productVariantId,
    images: picturesOrNull(line, company) ?? [],
    batchCount: sum(items.map(({ batchCount }) => batchCount)),
    price: line.price ?? null,
    priceUnit: line.priceUnit ?? `${currencyUnit}_${quantityUnit}`,
    currencyUnit,
    quantityUnit,
    shippedPrice: of.shippedPrice ?? withTax((line.price ?? 0) * balance, line),
    batchCloths: rolls,
    items,
    stockPositionGroupedItems: positions,
    stockPositionVatNumGroupedItems: positions,
  };
}

export const documents: Rules = {};
