import type { Rules } from '../engine/rules.ts';
import { rounded } from './quantities.ts';

const sets = { name: 'set', zh_CN: '套' };

export const samples: Rules = {
  'decided StrikeOff': (task, { status }, company) => {
    if (status === 'approved') company.update('StrikeOff', task.id, { status: 'pending_sampling' });
  },
  'StrikeOff.payables': (task, company) =>
    company
      .all('Payable')
      .filter(({ payeeType, payeeId }) => payeeType === 'Sample' && payeeId === task.itemId),
  'Sample.quantityUnitLabel': ({ quantityUnit }, company) =>
    quantityUnit ? { name: quantityUnit, zh_CN: company.shape.textOf('QuantityUnit', quantityUnit) } : sets,
  'Sample.sumPrice': ({ quantity, price }) => rounded((quantity ?? 0) * (price ?? 0)),
  'Sample.actualSumPrice': ({ actualQuantity, actualPrice }) =>
    actualQuantity ? rounded(actualQuantity * (actualPrice ?? 0)) : null,
};
