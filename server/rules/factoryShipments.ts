import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rollFigures } from './batchCloths.ts';
import { payableOver } from './payables.ts';
import { asTexts, inUnit, rounded, sum } from './quantities.ts';

const figures = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, company.records.leadingTo('BatchCloth', 'rawClothsShipmentItemId', line.id));

/** Goods without rolls are sent as a plain quantity. */
const sent = (line: Row, company: Company): number | null =>
  figures(line, company).balance || (line.batchQuantity ?? null);

const total = (path: string) => (row: Row, company: Company) => sum(company.list(row, path));

export const factoryShipments: Rules = {
  'parts RawClothsShipment': ['items'],

  'Query.rawClothsShipmentsMeta': (args, company) => {
    const found = company.search('RawClothsShipment', 'rawClothsShipmentsMeta', args);
    const having = (status: string) => found.filter((row) => company.read(row, 'status') === status).length;
    return {
      pickingCount: having('picking'),
      readyToShipCount: having('ready_to_ship'),
      shippedCount: having('shipped'),
      deliveredCount: having('delivered'),
    };
  },
  'RawClothsShipmentItem.batchQuantity': sent,
  'RawClothsShipmentItem.balanceQuantity': (line, company) => sent(line, company) ?? 0,
  'RawClothsShipmentItem.shippedCount': (line, company) =>
    figures(line, company).count || (line.shippedCount ?? 0),
  'RawClothsShipmentItem.shippedPrice': (line, company) =>
    rounded((line.price ?? 0) * (sent(line, company) ?? 0)),
  'RawClothsShipment.variantCategory': ({ variantCategory }) => variantCategory ?? 'raw',
  'RawClothsShipment.batchCount': total('items.batchCount'),
  'RawClothsShipment.batchQuantity': total('items.batchQuantity'),
  'RawClothsShipment.shippedCount': total('items.shippedCount'),
  'RawClothsShipment.totalQuantities': (shipment, company) =>
    asTexts(company.list(shipment, 'items').map(inUnit)),

  'RawClothsTransfer.financialMode': (transfer, company) =>
    company.read(transfer, 'financialQuantities.mode') ?? null,
  'RawClothsTransfer.financialAmount': (transfer, company) =>
    payableOver(company.list(transfer, 'financialQuantities')),
  'RawClothsTransfer.financialLabelDiff': (transfer, company) => {
    const payable = sum(company.list(transfer, 'financialQuantities.quantity'));
    return payable ? rounded(payable - (transfer.receivedQuantity ?? inUnit(transfer).value)) : 0;
  },
  'RawClothsTransfer.unifiedFinancialQuantityUnit': (transfer, company) =>
    company.read(transfer, 'financialQuantities.quantityUnit') ?? inUnit(transfer).unit,
};
