import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rounded, sum } from './quantities.ts';

type Grade = Record<string, any>;

/** Figures of one grade: one for all of its rolls, or one for each. */
const isDetailed = ({ mode }: Grade) => mode === 'detail';
const gradeQuantity = (grade: Grade): number =>
  isDetailed(grade) ? sum(grade.detailQuantities ?? []) : (grade.generalQuantity ?? 0);
const gradePrice = (grade: Grade): number | null =>
  (isDetailed(grade) ? grade.detailPrice : grade.generalPrice) ?? null;

/**
 * What the processing of a received line or of a transfer costs: its grades once they are agreed, else all that came. A
 * transfer that corrects an earlier one counts negative.
 */
export function processingOf({ financialQuantities, reason, __typename, ...goods }: Row) {
  const quantity = goods.receivedQuantity ?? goods.quantity ?? 0;
  const amount = financialQuantities?.length
    ? sum(financialQuantities.map((grade: Grade) => rounded(gradeQuantity(grade) * (gradePrice(grade) ?? 0))))
    : rounded(quantity * (goods.detailPrice ?? 0));
  return __typename === 'RawClothsTransfer' && reason === 'error' ? -amount : amount;
}

/** One price for a received line or a transfer, whatever each of its grades cost before. */
export const atPrice = ({ financialQuantities }: Row, detailPrice: number) => ({
  detailPrice,
  ...(financialQuantities?.length && {
    financialQuantities: financialQuantities.map((grade: Grade) => ({
      ...grade,
      [isDetailed(grade) ? 'detailPrice' : 'generalPrice']: detailPrice,
    })),
  }),
});

/** What was agreed for the making of a plan, or of that to which a card belongs: it is the price of its goods in the same unit. */
export function agreedPrice(
  company: Company,
  { productionId, quantityUnit, currencyUnit }: Record<string, any>,
) {
  const plan = company.find('Production', productionId);
  const whole = company.find('Production', plan?.scheduledFromId) ?? plan;
  const isMeant = plan?.quantityUnit === quantityUnit && (currencyUnit ?? 'rmb') === 'rmb';
  return isMeant ? whole?.detailPrice : undefined;
}

export const grades: Rules = {
  'FinancialQuantity.quantity': gradeQuantity,
  'FinancialQuantity.batchCount': (grade) =>
    isDetailed(grade) ? (grade.detailQuantities ?? []).length : (grade.generalBatchCount ?? 0),
  'FinancialQuantity.price': gradePrice,
};
