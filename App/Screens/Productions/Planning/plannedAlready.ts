/*
 * Compares order lines with what is planned of them already, supplying beyondOrder with the
 * planned quantity and the wording of its question.
 */
import type { PlannedQuantityQuery } from '@/Data/generated/graphql';
import { beyondOrder, type OfOrder } from '@/Screens/Orders/beyondOrder';

type Ask = (line: { id: string }) => Promise<PlannedQuantityQuery>;

export const plannedAlready = (lines: readonly OfOrder[], ask: Ask) =>
  beyondOrder(lines, ask, {
    taken: ({ productionQuantity }) => productionQuantity,
    verb: '已排产',
    message: '下单数量已超过生产计划总下单数，是否继续创建生产计划？',
  });
