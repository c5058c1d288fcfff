import { untilAnswered } from '@/Data/connection/untilAnswered';
import { dialog } from '@/Utilities/dialog';
import { floatNumberToFixed } from '@/Utilities/numbers';

/** Figures by what the user knows them, such as "剩余金额". */
export type Figures = Readonly<Record<string, number>>;

export type Tally = {
  /** As the form's `check` has found them. */
  before: Figures;
  /** By how much the change moves them. */
  by: Figures;
  now: () => Promise<Figures>;
};

/**
 * Two who send the same in the same moment both find the figures as they were before it, and both succeed: the figures are
 * read once more, and who has sent too much is told. That they have moved less says nothing: some end at 0.
 */
export async function recount({ before, by, now }: Tally, isSignedIn: () => boolean) {
  const after = await untilAnswered(now, isSignedIn);
  const doubled = Object.entries(by).flatMap(([name, own]) => {
    const [from = 0, to = from] = [before[name], after[name]];
    return floatNumberToFixed((to - from - own) * Math.sign(own)) > 0 ? `${name}：${from} → ${to}` : [];
  });
  if (!doubled.length || !isSignedIn()) return;
  dialog.alert({
    title: '请核对',
    message: `同事也许在同一时刻登记了同一笔，请核对：\n${doubled.join('\n')}`,
  });
}
