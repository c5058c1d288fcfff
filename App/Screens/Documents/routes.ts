/*
 * Maps the names of the document routes to their screens and to the params each one takes. Most
 * entries share one yard screen and differ only in their param types, while the others name a
 * component of their own. Each require sits inside a function, so a screen's module is not loaded
 * before that function is called. The variables of the document queries are read from these same
 * params, so changing a shape here means changing the reader there.
 */
import { defineRoutes, page, type Route } from '@/Store/routes';
import type { Time } from '@/Utilities/dates';
import type { ShipmentSetting } from './Yards/look';

/** `isPriceMode` asks for the statement in the place of the yard list. */
type Printed = { isPriceMode?: boolean; viewer?: object | null; shipmentSetting?: ShipmentSetting };
/**
 * The record's id is nested under data, which is where the order and shipment queries look for it.
 */
type OfRecord = Printed & { data: { id: string } };
/**
 * Here the id lies directly in the params, so the two shapes are not interchangeable.
 */
type ById = Printed & { id: string };

/**
 * The request for the rolls reads only the id; the remaining fields travel along from the caller.
 */
type ListedItem = {
  id: string;
  reception?: { arrivedAt?: string | null } | null;
  productVariant: { name: string; variantCode?: string | null };
};

/** Whose account, and what of it. */
type Account = {
  transactionerId: string;
  transactionerType?: string;
  transactionableTypes?: readonly string[];
  type?: string;
  startDate?: Time;
  endDate?: Time;
  totalReceivableItem?: boolean;
  totalPayableItem?: boolean;
};

const pdfView: Route<{ url?: string; pageTitle?: string | null }> = {
  getComponent: () => require('./Pictures/PdfView').PdfView,
  // Uses || so that an empty title, like a null or missing one, falls back to the general word.
  options: ({ route }) => ({ title: route.params?.pageTitle || '文档' }),
};

/**
 * The type parameter exists only for checking: each call yields a route to the same component,
 * with params of its own.
 */
const yard = <P extends object>() => page<P>(() => require('./Yards/YardDocument').YardDocument);

/**
 * The keys are the names used to look up param types, as paramsOf does for MemoDetailDocument. In
 * DefaultYardDocument both data and ids are optional because one shipment is requested by data.id
 * and several by ids.
 */
export default defineRoutes({
  /** The yard list of one shipment, or of several in one. */
  DefaultYardDocument: yard<
    Printed & { data?: { id: string }; ids?: readonly string[]; merge?: 'combinedShipment' }
  >(),
  OrderYardDocument: yard<OfRecord>(),
  TransferShipmentDocument: yard<OfRecord>(),
  RefundDocument: yard<ById>(),
  PurchaseRefundDocument: yard<ById>(),
  RawClothsReceptionDocument: yard<OfRecord>(),
  RawClothsShipmentDocument: yard<OfRecord & { variantCategory?: string }>(),
  /** The yard list of one line of an order. */
  ItemYardDocument: yard<OfRecord>(),
  DefaultPreorderDocument: yard<OfRecord>(),
  ProductCardYardDocument: page<OfRecord>(
    () => require('./Yards/ProductCardYardDocument').ProductCardYardDocument,
  ),
  ReceptionItemYardDocument: page<{ item: ListedItem }>(
    () => require('./Yards/ReceptionItemYardDocument').ReceptionItemYardDocument,
  ),
  ShipmentNoticeDocument: page<OfRecord>(() => require('./ShipmentNoticeDocument').ShipmentNoticeDocument),

  CustomerReceivableDocument: page<Account & { customer?: { name: string } }>(
    () => require('./Statements/StatementDocument').CustomerReceivableDocument,
  ),
  PayableStatisticsDocument: page<Account>(
    () => require('./Statements/StatementDocument').PayableStatisticsDocument,
  ),

  TransactionStatementDocument: page<Account>(
    () => require('./Statements/TransactionStatementDocument').TransactionStatementDocument,
  ),
  /** `data` is the order. */
  OrderReceptionStatementDocument: page<{ data: { id: string } }>(
    () => require('./Statements/OrderReceptionStatementDocument').OrderReceptionStatementDocument,
  ),

  OrderItemBatchClothDocument: page<{
    itemId: string;
    /**
     * The spelling matters: the report's query compares with 'OrderItem' exactly and sends a roll
     * order for that type alone.
     */
    itemType: 'OrderItem' | 'ShipmentItem' | 'ReceptionItem';
  }>(() => require('./Pictures/QualityReport').QualityReport),
  /** `category` tells whose it is: "offer" or "shipment". */
  MemoDetailDocument: page<{ id: string | null; sourceId: string; category: string }>(
    () => require('./Pictures/MemoDocument').MemoDocument,
  ),
  PdfView: pdfView,
});
