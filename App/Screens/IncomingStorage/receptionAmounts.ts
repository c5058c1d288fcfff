import type { ReceptionCardFragment } from '@/Data/generated/graphql';
import { figure, totalOf } from '@/Utilities/figure';

type Line = ReceptionCardFragment['items'][number];

/** The sum of each unit, such as "50 米，30.5 公斤": the record's own sums add metres to kilograms. */
const quantities = (
  lines: readonly Line[],
  name: 'expectedQuantity' | 'expectedDefectiveQuantity' | 'receivedQuantity' | 'receivedDefectiveQuantity',
) => totalOf(lines, name) || (lines[0] ? figure(lines[0], name, 0) : '0');

/** How much was sent, until it has arrived, and how much has arrived from then on. */
export const receptionAmounts = (data: ReceptionCardFragment) =>
  data.status === 'delivering'
    ? {
        rolls: data.totalExpectedBatchCount,
        quantity: quantities(data.items, 'expectedQuantity'),
        defectiveRolls: data.totalExpectedDefectiveBatchCount,
        defectiveQuantity: quantities(data.items, 'expectedDefectiveQuantity'),
      }
    : {
        rolls: data.totalReceivedBatchCount,
        quantity: quantities(data.items, 'receivedQuantity'),
        defectiveRolls: data.totalReceivedDefectiveBatchCount,
        defectiveQuantity: quantities(data.items, 'receivedDefectiveQuantity'),
      };
