import { showWork } from '@/Utilities/working';

type Line = { id: string; batchCount: number; totalLabelQuantitiesWithUnit?: string | null };

/** Asks before a line is voided. What somebody has picked for it by now stands among the goods that will leave. */
export const voidingOfPicked = (linesNow: () => Promise<readonly Line[]>) => async (id: string) => {
  const lines = await linesNow().finally(showWork('加载中...'));
  const line = lines.find((each) => each.id === id);
  const count = line?.batchCount;
  // Goods without rolls have no labels to add up.
  const picked = count && [`已配 ${count} 匹`, line.totalLabelQuantitiesWithUnit].filter(Boolean).join(' ');
  const message = `${picked ? `${picked}，作废后请放回仓位。\n` : ''}确认作废单项吗？`;
  return { title: '请确认', message, confirm: '确定' };
};
