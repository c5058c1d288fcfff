import { untilAnswered } from '@/Data/connection/untilAnswered';
import { type Amount, amountText, sumIn, type Unit } from '@/Utilities/amounts';
import { dialog, type Question } from '@/Utilities/dialog';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

/** A number in the unit of the take, or amounts in whichever units they were told in. */
type Counted = Numeric | readonly Amount[];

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
   * `documents` tells of the second one who took the last. Of a list, what was taken of it is below 0.
   */
  left: Counted;
  /** How much is taken; below 0 where something is put there. */
  by: Counted;
  unit: Unit;
  /** How much more than is left passes, as long as anything is: see `roughly`. */
  more?: number;
  /** The user was asked about it before, or nobody counts it so carefully: only what was taken since is told. */
  isMeant?: boolean;
  /** What was left as the user knows it, where he who took the rest may have booked the very same. */
  seen?: Numeric;
  /** How many documents have taken of it by now. This change adds one. */
  documents?: number;
  /** The step that takes it, by its key: who tries again after half a success finds his own part gone. */
  step?: string;
  /** The server refuses more than is left, and says how much that is: who is asked first would be told no after his yes. */
  isFirm?: boolean;
  /** What else a colleague has changed there, in words: the user is asked whether he means it all the same. */
  news?: string;
  /** Why nothing can be taken any more, such as "生产计划 SC1 已作废，请返回后重试". */
  refusal?: string | false | null;
};

/** Takes nothing itself, but tells why nothing can be taken, or what else there is to know before. */
export const telling = (id: string, told: Pick<Take, 'refusal' | 'news' | 'step'>): Take => ({
  id,
  name: '',
  left: null,
  by: 0,
  unit: null,
  ...told,
});

/** "JC0003 C0010 可退数量" */
export const nameOfLeft = (
  { name, variantCode }: { name?: string | null; variantCode?: string | null },
  figure: string,
) => [name, variantCode, figure].filter(Boolean).join(' ');

type Agreed = { quantity: Numeric; moreOrLess: Numeric; moreOrLessMark: string | null };

/** How much more than ordered may come or leave (溢短装). */
export const agreedMore = ({ quantity, moreOrLess, moreOrLessMark }: Agreed) =>
  moreOrLessMark === 'non_positive' ? 0 : (Number(quantity) * Number(moreOrLess || 0)) / 100;

/** No roll ends at the metre: the last part of several may bring a tenth of the whole too much, or what was agreed on. */
export const roughly = (whole: Numeric, agreed = 0) => Math.max(Number(whole ?? 0) / 10, agreed);

/** Takes of the same, added up in its unit. `others` are what nobody can tell in it, once somebody has taken some. */
export type Summed = Omit<Take, 'left' | 'by'> & {
  left: Numeric;
  by: number;
  others: { readonly left: readonly Amount[]; readonly by: readonly Amount[] };
};

const isList = (counted: Counted): counted is readonly Amount[] => Array.isArray(counted);

/** Several lines may take from the same. */
export const summed = (takes: readonly Take[]): Summed[] =>
  Array.from(Map.groupBy(takes, ({ id }) => id).values(), (alike) => {
    const [take] = alike;
    const { left, unit } = take!;
    const amounts = isList(left) ? left : [];
    const rest = sumIn(unit, amounts);
    const taken = sumIn(
      unit,
      alike.flatMap(({ by }) => (isList(by) ? by : { value: by, unit })),
    );
    // Of cloth whose weight nobody knows, who takes first can't be told anything.
    const isBegun = amounts.some(({ value }) => Number(value) < 0);
    return {
      ...take!,
      left: isList(left) ? rest.sum : left,
      by: taken.sum,
      others: isBegun ? { left: rest.others, by: taken.others } : { left: [], by: [] },
    };
  });

/** "100 米 - 35 公斤" */
const textOf = (value: Numeric, unit: Unit, others: readonly Amount[] = []) =>
  [{ value, unit }, ...others]
    .filter((amount) => !others.length || Number(amount.value))
    .map(amountText)
    .join(' + ')
    .replaceAll('+ -', '- ');

const isGiven = (figure: Numeric) => figure != null && figure !== '';

/** Whether so much was taken between two looks, beside `own`; what is put there is counted the other way. */
const isTakenBeside = (before: Numeric, after: Numeric, by: number, own = 0) =>
  isGiven(before) &&
  isGiven(after) &&
  floatNumberToFixed(Number(before) - Number(after) - own) * (by < 0 ? -1 : 1) > 0;

function isBeyond({ left, by, more = 0, isMeant, others }: Summed) {
  if (!isGiven(left) || isMeant) return false;
  if (others.by.length || (others.left.length && by > 0)) return true;
  const most = Number(left) + (Number(left) > 0 ? more : 0);
  return by > 0 && by > floatNumberToFixed(most);
}

/** Puts the question into words that are fixed; `figures` has a line for each of those that are asked about. */
export type Asks = (figures: string) => Question;

/** What is asked before more is taken than there is, or than was there when the user chose. */
export function questionOf(all: readonly Summed[], asks?: Asks): Question | undefined {
  const takes = all.filter(({ isFirm, left, by }) => !isFirm || by <= Math.max(0, Number(left)));
  const changed = takes.filter(({ seen, left, by }) => isTakenBeside(seen, left, by));
  const beyond = takes.filter((take) =>
    isBeyond(changed.includes(take) ? { ...take, isMeant: false } : take),
  );
  const told = takes.flatMap((take) => {
    const { name, left, by, seen, unit, others, news = [] } = take;
    const rest = textOf(left, unit, others.left);
    const own = beyond.includes(take) ? [`本次 ${textOf(by, unit, others.by)}`] : [];
    if (changed.includes(take))
      return [[`您填写时，${name}由 ${textOf(seen, unit)} 变为 ${rest}`, ...own].join('，'), news].flat();
    const known = Number(left) < 0 ? `已超出 ${textOf(-Number(left), unit, others.left)}` : `只有 ${rest}`;
    return own.length ? [[`${name}${known}`, ...own].join('，'), news].flat() : news;
  });
  if (!told.length) return undefined;
  const message = told.join('\n');
  const question = asks && beyond.length ? asks(message) : { title: '请确认', message, confirm: '仍要提交' };
  return { ...question, isNews: true };
}

/**
 * Two who take the last in the same moment both find it there, and both succeed: so it is read once more, and who has taken
 * too much is told. As long as some is left, both may have meant it. That less is gone says nothing: some figures end at 0.
 */
export async function recount(
  before: readonly Summed[],
  read: () => Promise<readonly Take[]> | readonly Take[],
  isSignedIn: () => boolean,
) {
  const now = summed(await untilAnswered(async () => read(), isSignedIn));
  const doubled = before.flatMap(({ id, name, left, by, unit, documents }) => {
    const after = now.find((take) => take.id === id);
    if (!after) return [];
    if (documents !== undefined) {
      const added = (after.documents ?? 0) - documents;
      return added > 1 && !(Number(after.left) > 0) ? `${name}：新增 ${added} 张单据` : [];
    }
    return (by < 0 || Number(after.left) < 0) && isTakenBeside(left, after.left, by, by)
      ? `${name}：${textOf(left, unit)} → ${textOf(after.left, unit)}`
      : [];
  });
  if (!doubled.length || !isSignedIn()) return;
  dialog.alert({
    title: '请核对',
    message: `同事也许在同一时刻登记了同一笔，请核对：\n${doubled.join('\n')}`,
  });
}
