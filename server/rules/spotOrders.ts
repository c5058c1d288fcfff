import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rollFigures } from './batchCloths.ts';
import { asLine, inUnit, priceUnit, rounded, sum } from './quantities.ts';

const picked = (line: Row, company: Company): Row[] => [
  ...company
    .list(line, 'holdBatchClothsFromDemandOrder')
    .filter(({ allocStatus }) => allocStatus === 'picked'),
  ...company.list(line, 'allocatedWithoutDemand'),
];
const pickedQuantity = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, picked(line, company)).balance;
const pending = (line: Row, company: Company) =>
  Math.max(0, rounded(inUnit(line).value - pickedQuantity(line, company)));

/** A figure of all lines of a shipment as a text with its units. */
const over = (figure: (line: Row, company: Company) => number) => (shipment: Row, company: Company) =>
  asLine(
    company
      .list(shipment, 'items')
      .map((line) => ({ value: figure(line, company), unit: inUnit(line).unit })),
  );

export const spotOrders: Rules = {
  'parts SpotOrderShipment': ['items'],

  /** A shipment whose sending is refused is called off. */
  'decided SpotOrderShipment': ({ id }, { status }, company) => {
    const isOff = status === 'refused';
    company.update('SpotOrderShipment', id, {
      status: isOff ? 'discard' : 'ready_to_ship',
      discardByReject: isOff,
    });
  },

  'SpotOrderShipmentItem.shippedQuantity': pickedQuantity,
  'SpotOrderShipmentItem.pendingQuantityForDemandOrder': pending,
  'SpotOrderShipmentItem.batchCount': (line, company) => picked(line, company).length,
  /** Enough is picked once the rest lies within what may be delivered less. */
  'SpotOrderShipmentItem.allocateFinishedSuggestion': (line, company) =>
    picked(line, company).length > 0 &&
    pending(line, company) <= (inUnit(line).value * (line.moreOrLess ?? 0)) / 100,
  'SpotOrderShipmentItem.priceUnit': priceUnit,
  'SpotOrderShipmentItem.demandPrice': (line) => rounded((line.price ?? 0) * inUnit(line).value),
  'SpotOrderShipmentItem.shippedPrice': (line, company) =>
    rounded((line.price ?? 0) * pickedQuantity(line, company)),
  'SpotOrderShipment.totalDemandQuantityWithUnit': over((line) => inUnit(line).value),
  'SpotOrderShipment.totalAllocatedQuantityWithUnit': over(pickedQuantity),
  'SpotOrderShipment.totalPendingQuantityWithUnit': over(pending),
  'SpotOrderShipment.expectedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.expectedBatchCount')),
  'SpotOrderShipment.allocatedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.batchCount')),
};
