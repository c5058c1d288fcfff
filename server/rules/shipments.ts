import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { label, rollFigures } from './batchCloths.ts';
import { documentGroup } from './documents.ts';
import {
  type Amount,
  asLine,
  asTexts,
  balance,
  inUnit,
  priceUnit,
  rounded,
  sum,
  textIn,
  totalIn,
  totals,
} from './quantities.ts';
import { addressText, picturesOrNull } from './shared.ts';

const rollsOn = ({ id }: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'shipmentItemId', id);

/** What was taken from stock that is kept without rolls. */
const loose = (line: Row, company: Company): Row[] => company.list(line, 'warehouseStockHistories');

const unitOf = (line: Row) => inUnit(line).unit;

const picked = (line: Row, company: Company): Amount[] => [
  ...rollsOn(line, company).map(balance),
  ...loose(line, company).map(({ quantity }) => ({ value: Math.abs(quantity), unit: unitOf(line) })),
];
const pickedQuantity = (line: Row, company: Company) => totalIn(unitOf(line), picked(line, company));
const pickedText = (line: Row, company: Company) => textIn(unitOf(line), picked(line, company));

const lines = (shipment: Row, company: Company): Row[] => company.list(shipment, 'items');
const wanted = (shipment: Row, company: Company) => lines(shipment, company).map(inUnit);
const worth = (shipment: Row, company: Company) => sum(company.list(shipment, 'items.shippedPrice'));

const shippedLines = ({ id }: Row, company: Company) =>
  company.records.leadingTo('ShipmentItem', 'productVariantId', id);

/** What left the warehouses of one variant. */
const gone = (variant: Row, company: Company) =>
  shippedLines(variant, company)
    .filter((line) => company.find('Shipment', line.shipmentId)?.shippedAt)
    .flatMap((line) => picked(line, company));

export const shipments: Rules = {
  'keeps Shipment': ['refunds', 'receivable.items'],
  'parts Shipment': ['items', 'receivable'],

  'ShipmentItem.batchCount': (line, company) =>
    rollsOn(line, company).length +
    sum(loose(line, company).map(({ batchCount }) => Math.abs(batchCount ?? 0))),
  'ShipmentItem.batchQuantity': pickedQuantity,
  'ShipmentItem.allocatedQuantity': pickedQuantity,
  'ShipmentItem.shippedQuantity': pickedQuantity,
  'ShipmentItem.allocatedQuantityWithUnit': pickedText,
  'ShipmentItem.balanceQuantityWithUnit': pickedText,
  'ShipmentItem.allocatedSecondaryQuantityWithUnit': (line, company) =>
    asLine(
      rollsOn(line, company).flatMap(({ secondaryLabelValue: value, secondaryLabelUnit: unit }) =>
        value ? [{ value, unit }] : [],
      ),
    ),
  'ShipmentItem.totalLabelQuantitiesWithUnit': (line, company) =>
    asLine(rollsOn(line, company).map(label)) ?? '',
  'ShipmentItem.labelQuantity': (line, company) => rollFigures(unitOf(line), rollsOn(line, company)).label,
  'ShipmentItem.deductQuantity': (line, company) =>
    rollFigures(unitOf(line), rollsOn(line, company)).deducted,
  'ShipmentItem.shippedYard': (line, company) => totalIn('yard', picked(line, company)),
  'ShipmentItem^CreatedAt': (line, company) => company.read(line, 'shipment.createdAt'),
  'ShipmentItem.shippedPrice': (line, company) =>
    typeof line.price === 'number' ? rounded(line.price * pickedQuantity(line, company)) : null,
  'ShipmentItem.priceUnit': priceUnit,
  'ShipmentItem.images': picturesOrNull,

  'Shipment.totalQuantitiesWithUnit': (shipment, company) => asLine(wanted(shipment, company)) ?? '',
  'Shipment.totalMergedQuantities': (shipment, company) => asTexts(wanted(shipment, company)),
  'Shipment.expectedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.expectedBatchCount')),
  'Shipment.shippedCount': (shipment, company) => sum(company.list(shipment, 'items.batchCount')),
  'Shipment.totalLabelQuantitiesWithUnit': (shipment, company) =>
    asLine(lines(shipment, company).flatMap((line) => rollsOn(line, company).map(label))) ?? '',
  'Shipment.quantityUnit': (shipment, company) => {
    const units = totals(wanted(shipment, company));
    return units.length === 1 ? units[0].unit : null;
  },
  'Shipment.productVariant': (shipment, company) => company.read(shipment, 'items.productVariant') ?? null,
  'Shipment.taxInclusive': (shipment, company) => lines(shipment, company).some((line) => line.taxInclusive),
  'Shipment.receiverName': (shipment, company) =>
    shipment.receiverName ?? company.read(shipment, 'contact.name') ?? null,
  'Shipment.receiverMobile': (shipment, company) =>
    shipment.receiverMobile ?? company.read(shipment, 'contact.mobile') ?? null,
  'Shipment.addressText': (shipment, company) =>
    shipment.addressText ?? addressText(company.find('Address', shipment.addressId)),
  'Shipment.possibleOrders': (shipment, company) =>
    [...new Set([shipment.orderId, ...company.list(shipment, 'items.orderItem.order.id')])].flatMap(
      (orderId) => (orderId ? [{ orderId }] : []),
    ),
  'Shipment.receivables': (shipment, company) =>
    company.records
      .leadingTo('Receivable', 'shipmentId', shipment.id)
      .filter(({ id }) => id !== shipment.receivableId),
  'Shipment.totalShippedPriceWithManual': worth,
  'Shipment.totalShippedPriceWithManualDecimalDeduction': worth,
  'Shipment.groupedBatchCloths': (shipment, company) =>
    lines(shipment, company).map((line) =>
      documentGroup(line, rollsOn(line, company), company, {
        shipmentItem: line,
        orderItem: company.find('OrderItem', line.orderItemId) ?? null,
      }),
    ),

  'ProductVariant.quantityInShipments': (variant, company) =>
    totalIn(unitOf(variant), shippedLines(variant, company).map(inUnit)),
  'ProductVariant.shippedQuantityInShipments': (variant, company) =>
    totalIn(unitOf(variant), gone(variant, company)),
  'ProductVariant.shippedQuantityLengthInShipments': (variant, company) =>
    textIn('meter', gone(variant, company)),
  'ProductVariant.shippedQuantityWeightInShipments': (variant, company) =>
    textIn('kg', gone(variant, company)),
  'ProductVariant.recentShipmentPrice': (variant, company, { customerId }) =>
    shippedLines(variant, company).findLast(
      (line) => !customerId || company.find('Shipment', line.shipmentId)?.customerId === customerId,
    )?.price ?? null,
  'Product.inShipmentQuantity': (product, company) =>
    asLine(
      company.list(product, 'variants').flatMap((variant) => shippedLines(variant, company).map(inUnit)),
    ),

  'ShipmentPage.totalCount': ({ rows }) => rows.length,
  'ShipmentPage.totalShippedQuantityLength': ({ rows }, company) =>
    textIn(
      'meter',
      rows.flatMap((row: Row) => lines(row, company).flatMap((line) => picked(line, company))),
    ),
  'ShipmentPage.totalShippedQuantityWeight': ({ rows }, company) =>
    textIn(
      'kg',
      rows.flatMap((row: Row) => lines(row, company).flatMap((line) => picked(line, company))),
    ),
  'ShipmentItemPage.totalQuantityLength': ({ rows }, company) =>
    textIn(
      'meter',
      rows.flatMap((line: Row) => picked(line, company)),
    ),
  'ShipmentItemPage.totalQuantityWeight': ({ rows }, company) =>
    textIn(
      'kg',
      rows.flatMap((line: Row) => picked(line, company)),
    ),
};
