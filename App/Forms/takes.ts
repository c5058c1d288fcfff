import { untilAnswered } from '@/Data/connection/untilAnswered';
import { dialog, type Question } from '@/Utilities/dialog';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { dealNumber, floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

/**
 * What a change takes from something that has an end: a plan, a stock, a bill, what was sold. Figures that are read for it
 * have to be read just then, since colleagues take from the same.
 */
export type Take = {
  /** What it is taken from. Two lines of one colour have the same name. */
  id: string;
  /** How the user knows what is left there, such as "JC0003 C0010 可退数量". */
  name: string;
  /**
   * How much there is by now; nothing where there is no end. Too much taken leaves less than 0: where the server stops at 0,
   * `documents` tells of the second one who took the last.
   */
  left: Numeric;
  /** How much is taken; below 0 where something is put there. */
  by: Numeric;
  unit?: Label | string | null;
  /** What there was of the goods at first: no roll ends at the metre, so 10 % more than is left of them pass. */
  whole?: Numeric;
  /** How much more was agreed on, see `agreedMore`: then the last part of several may bring that much. */
  more?: Numeric;
  /** What was left as the user knows it, where he who took the rest may have booked the very same. */
  seen?: Numeric;
  /** What the form itself has filled in is asked about only when somebody has taken of it since. */
  proposed?: Numeric;
  /** How many documents have taken of it by now. This change adds one. */
  documents?: number;
  /** The step that takes it, by its key: who tries again after half a success finds his own part gone. */
  step?: string;
  /** The server refuses more than is left, and says how much that is: who is asked first would be told no after his yes. */
  isFirm?: boolean;
  /** Why nothing can be taken any more, such as "生产计划 SC1 已作废，请返回后重试". */
  refusal?: string | false | null;
};

/** "JC0003 C0010 可退数量" */
export const nameOfLeft = (
  { name, variantCode }: { name?: string | null; variantCode?: string | null },
  figure: string,
) => [name, variantCode, figure].filter(Boolean).join(' ');

/** Puts the question into words that are fixed; `figures` has a line for each of those that are asked about. */
export type Asks = (figures: string, beyond: readonly Take[]) => Question;

type Agreed = { quantity: Numeric; moreOrLess: Numeric; moreOrLessMark: string | null };

/** How much more than ordered may come or leave (溢短装). */
export const agreedMore = ({ quantity, moreOrLess, moreOrLessMark }: Agreed) =>
  moreOrLessMark === 'non_positive' ? 0 : (Number(quantity) * Number(moreOrLess || 0)) / 100;

const isGiven = (figure: Numeric) => figure != null && figure !== '';

const counted = (figure: Numeric, unit: Take['unit']) =>
  `${dealNumber(figure)} ${typeof unit === 'string' ? unit : typeToLabel(unit)}`.trim();

/** Whether so much was taken between two looks, beside `own`; what is put there is counted the other way. */
const isTakenBeside = (before: Numeric, after: Numeric, by: Numeric, own: Numeric = 0) =>
  isGiven(before) &&
  isGiven(after) &&
  floatNumberToFixed(Number(before) - Number(after) - Number(own)) * (Number(by) < 0 ? -1 : 1) > 0;

function isBeyond({ left, by, whole, more, proposed }: Take) {
  if (!isGiven(left) || Number(by) <= 0) return false;
  const usual = isGiven(whole) ? Number(left) * 0.1 : 0;
  const isWhole = Number(left) >= Number(whole);
  const beyond = isWhole ? Math.max(usual, Number(more || 0)) : Number(more || usual);
  const most = Math.max(Number(left) + (Number(left) > 0 ? beyond : 0), Number(proposed || 0));
  return floatNumberToFixed(by) > floatNumberToFixed(most);
}

/** Several lines may take from the same. */
export const summed = (takes: readonly Take[]): Take[] =>
  Array.from(Map.groupBy(takes, ({ id }) => id).values(), (alike) => ({
    ...alike[0]!,
    by: alike.reduce((sum, { by }) => sum + Number(by || 0), 0),
    proposed: alike.reduce((sum, { proposed }) => sum + Number(proposed || 0), 0),
  }));

/** What is asked before more is taken than there is, or than was there when the user chose. */
export function questionOf(all: readonly Take[], asks?: Asks): Question | undefined {
  const takes = all.filter((take) => !take.isFirm || Number(take.by) <= Math.max(0, Number(take.left)));
  const changed = takes.filter(({ seen, left, by }) => isTakenBeside(seen, left, by));
  const beyond = takes.filter((take) =>
    isBeyond(changed.includes(take) ? { ...take, proposed: undefined } : take),
  );
  const told = takes.flatMap((take) => {
    const { name, left, by, seen, unit } = take;
    const own = beyond.includes(take) ? [`本次 ${counted(by, unit)}`] : [];
    if (changed.includes(take))
      return [`您填写时，${name}由 ${counted(seen, unit)} 变为 ${counted(left, unit)}`, ...own].join('，');
    return own.length ? [`${name}只有 ${counted(left, unit)}`, ...own].join('，') : [];
  });
  if (!told.length) return undefined;
  const message = told.join('\n');
  return asks && beyond.length ? asks(message, beyond) : { title: '请确认', message, confirm: '仍要提交' };
}

/**
 * Two who take the same in the same moment both find it there, and both succeed: so it is read once more, and who has taken
 * too much is told. That less is gone says nothing: some figures end at 0.
 */
export async function recount(
  before: readonly Take[],
  read: () => Promise<readonly Take[]> | readonly Take[],
  isSignedIn: () => boolean,
) {
  const now = await untilAnswered(async () => read(), isSignedIn);
  const doubled = before.flatMap(({ id, name, left, by, unit, documents }) => {
    const after = now.find((take) => take.id === id);
    if (!after) return [];
    if (documents !== undefined) {
      const added = (after.documents ?? 0) - documents;
      return added > 1 ? `${name}：新增 ${added} 张单据` : [];
    }
    return isTakenBeside(left, after.left, by, by)
      ? `${name}：${counted(left, unit)} → ${counted(after.left, unit)}`
      : [];
  });
  if (!doubled.length || !isSignedIn()) return;
  dialog.alert({
    title: '请核对',
    message: `同事也许在同一时刻登记了同一笔，请核对：\n${doubled.join('\n')}`,
  });
}
