import type { ReceptionCardFragment } from '@/Data/generated/graphql';
import { typeToLabel } from '@/Utilities/labels';
import { quantityText } from '@/Utilities/rollQuantities';

type Line = ReceptionCardFragment['items'][number];

/** The sum of each unit, such as "50 米，30.5 公斤": the record's own sums add metres to kilograms. */
function quantities(lines: readonly Line[], quantityOf: (line: Line) => number | null) {
  const sums = new Map<string, number>();
  for (const line of lines) {
    const unit = typeToLabel(line.quantityUnitLabel);
    sums.set(unit, (sums.get(unit) ?? 0) + (quantityOf(line) ?? 0));
  }
  const came = [...sums].filter(([, sum]) => sum);
  const shown = came.length ? came : [...sums].slice(0, 1);
  return shown.map(([unit, sum]) => quantityText(sum, unit)).join('，') || '0';
}

/** How much was sent, until it has arrived, and how much has arrived from then on. */
export const receptionAmounts = (data: ReceptionCardFragment) =>
  data.status === 'delivering'
    ? {
        rolls: data.totalExpectedBatchCount,
        quantity: quantities(data.items, (line) => line.expectedQuantity),
        defectiveRolls: data.totalExpectedDefectiveBatchCount,
        defectiveQuantity: quantities(data.items, (line) => line.expectedDefectiveQuantity),
      }
    : {
        rolls: data.totalReceivedBatchCount,
        quantity: quantities(data.items, (line) => line.receivedQuantity),
        defectiveRolls: data.totalReceivedDefectiveBatchCount,
        defectiveQuantity: quantities(data.items, (line) => line.receivedDefectiveQuantity),
      };
