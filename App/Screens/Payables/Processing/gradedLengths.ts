import type { FinancialQuantityFragment, FinancialQuantityInput } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, round } from '@/Utilities/numbers';

type Processed = { quantityUnitLabel?: Label | null; priceUnitLabel?: Label | null };

/** In what processing is priced. Factories are paid in yuan; what came in for an order may be priced in its currency. */
export const processingUnit = ({ quantityUnitLabel: unit, priceUnitLabel }: Processed) =>
  typeToLabel(priceUnitLabel) || ['元', typeToLabel(unit)].filter(Boolean).join('/');

/** What is payable for one grade: one length for all of its rolls, or the length of each. */
export type GradedLengths = {
  /** Some rolls have no grade: the level is empty then, or absent. */
  level: string | null;
  isDetailed: boolean;
  lengths: readonly number[];
  /** Of a grade with one length. */
  batchCount: number;
  price: number;
  /** In which the first of them was entered. */
  unit?: Choice;
};

export const gradesOf = (
  quantities: readonly FinancialQuantityFragment[],
  unit: Choice | undefined,
): GradedLengths[] =>
  quantities.map((grade) => {
    const isDetailed = grade.mode === 'detail';
    return {
      level: grade.name ?? '',
      isDetailed,
      lengths: isDetailed ? grade.detailQuantities : [grade.generalQuantity ?? 0],
      batchCount: isDetailed ? 0 : (grade.generalBatchCount ?? 0),
      price: (isDetailed ? grade.detailPrice : grade.generalPrice) ?? 0,
      unit,
    };
  });

export const asQuantities = (grades: readonly GradedLengths[]): FinancialQuantityInput[] =>
  grades.map(({ level, isDetailed, lengths, batchCount, price }) => ({
    name: level,
    ...(isDetailed
      ? { detailQuantities: [...lengths], detailPrice: price }
      : { generalBatchCount: batchCount, generalQuantity: lengths[0], generalPrice: price }),
  }));

const sum = (values: readonly number[]) =>
  round(
    values.reduce((total, value) => total + value, 0),
    5,
  );

export function totalsOf(grades: readonly GradedLengths[]) {
  return {
    batchCount: sum(grades.map((grade) => (grade.isDetailed ? grade.lengths.length : grade.batchCount))),
    length: sum(grades.flatMap(({ lengths }) => lengths)),
    amount: sum(grades.map(({ lengths, price }) => floatNumberToFixed(sum(lengths) * price))),
  };
}

const isOf = (name: string | null) => (grade: GradedLengths) => (grade.level ?? '') === (name ?? '');

/** What the rolls of that grade cost so far. */
export const priceOf = (grades: readonly GradedLengths[], level?: string) =>
  grades.findLast(isOf(level?.trim() ?? ''))?.price;

/** A further roll of a grade, or new figures for one that has one length for all. Its price is that of the whole grade. */
export function withLength(grades: readonly GradedLengths[], added: GradedLengths): GradedLengths[] {
  const isSame = isOf(added.level);
  const at = grades.findLastIndex((grade) => isSame(grade) && grade.isDetailed === added.isDetailed);
  const known = grades[at];
  if (!known) return [...grades, added];
  const own = known.isDetailed ? { lengths: [...known.lengths, ...added.lengths], unit: known.unit } : {};
  return grades.toSpliced(at, 1, { ...added, ...own, price: added.price || known.price });
}

/**
 * A price that was typed beside what is entered goes to the grade of that name or, without a name, to the only one. Nothing
 * where there is no such grade.
 */
export function withPrice(grades: readonly GradedLengths[], level: string, price?: number) {
  if (!level && price === undefined) return grades;
  const isMeant = !level && grades.length === 1 ? () => true : isOf(level);
  if (!grades.some(isMeant)) return undefined;
  return grades.map((grade) => (isMeant(grade) ? { ...grade, price: price ?? grade.price } : grade));
}

/** A grade without lengths is gone. */
export const withoutLength = (grades: readonly GradedLengths[], from: number, at: number): GradedLengths[] =>
  grades
    .map((grade, index) =>
      index === from ? { ...grade, lengths: grade.lengths.filter((_, place) => place !== at) } : grade,
    )
    .filter(({ lengths }) => lengths.length > 0);
