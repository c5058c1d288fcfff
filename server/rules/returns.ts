import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { change, free, withCode } from './batchClothChanges.ts';
import { isShipped } from './batchCloths.ts';

// Rolls that go back where they came from. Each keeps what it was, so that its return can be called off.

type Line = Row & { batchClothIds?: string[] };

/** Puts a roll on the line of a refund or of a plan. */
export function giveBack(company: Company, line: Line, roll: Row, values: object, about: Row) {
  // A roll that has left is still booked on the line for which it was picked.
  const {
    stockStatus,
    allocStatus,
    stockPositionId = null,
    shippedAt = null,
  } = isShipped(roll) ? roll : free(roll);
  const now = company.need(line.__typename, line.id);
  if (now.batchClothIds?.includes(roll.id)) throw new Refusal(`布匹 ${roll.code} 已录入`);
  company.records.put({ ...now, batchClothIds: [...(now.batchClothIds ?? []), roll.id] });
  const beforeReturn = { stockStatus, allocStatus, stockPositionId, shippedAt };
  return change(company, roll, { ...values, allocStatus: 'pickable', beforeReturn }, '退货', about);
}

/** What a roll becomes that leaves the warehouse. */
export const sentAway = (company: Company) => ({
  stockStatus: 'shipped',
  stockPositionId: null,
  shippedAt: company.now(),
});

export function callOff(company: Company, line: Line, codes: readonly string[], about: Row) {
  const rolls = codes.map((code) => free(withCode(company, code)));
  for (const roll of rolls) {
    if (!line.batchClothIds?.includes(roll.id)) throw new Refusal(`布匹 ${roll.code} 不在此单据`);
    change(company, roll, { ...roll.beforeReturn, beforeReturn: null }, '取消退货', about);
  }
  const gone = new Set(rolls.map(({ id }) => id));
  company.records.put({ ...line, batchClothIds: line.batchClothIds!.filter((id) => !gone.has(id)) });
}
