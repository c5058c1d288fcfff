import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { counted, label } from './batchCloths.ts';
import { rollsOn } from './incomingStorage.ts';
import { inUnit, rounded, sum, totalIn } from './quantities.ts';

/**
 * Goods that came in as a quantity lie in stock without rolls until they are rolled: what a line has in rolls and without
 * comes to no more than what came. To be called after each change of its rolls.
 */
export function countOnce(company: Company, { receptionItemId }: Row) {
  const line = company.find('ReceptionItem', receptionItemId);
  const notes: Row[] = line ? company.list(line, 'warehouseStockHistories') : [];
  if (!line || !notes.length) return;
  const { unit } = inUnit(line);
  const rolls = rollsOn(line, company);
  const loose = (name: string) => sum(notes.map((note) => note[name]));
  const beyond: Record<string, number> = {
    quantity:
      loose('quantity') +
      totalIn(unit, rolls.map(counted(unit, company, label))) -
      (line.receivedQuantity || line.expectedQuantity || 0),
    batchCount:
      loose('batchCount') + rolls.length - (line.receivedBatchCount || line.expectedBatchCount || 0),
  };
  for (const note of notes) {
    const stock = company.need('WarehouseStock', note.warehouseStockId);
    const kept = { note: { ...note, rolled: { ...note.rolled } }, stock: { ...stock } };
    for (const name of Object.keys(beyond)) {
      const before = note.rolled?.[name] ?? 0;
      // A roll that is voided gives back what was rolled of these goods, and no more.
      const moved = rounded(Math.max(-before, Math.min(beyond[name]!, note[name], stock[name])));
      beyond[name]! -= moved;
      kept.note.rolled[name] = before + moved;
      kept.note = { ...kept.note, [name]: rounded(note[name] - moved) };
      kept.stock = { ...kept.stock, [name]: rounded(stock[name] - moved) };
    }
    company.records.put(kept.note);
    company.records.put(kept.stock);
  }
}
