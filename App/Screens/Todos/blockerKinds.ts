/*
 * Describes, for each kind of record that can stand in the way of a deletion, what its row says,
 * what voids it and which screen it opens. A caller looks the kind up with blockerKind, gets the
 * four strings of a row from blockerTexts, and gets from voidOf a sender tied to the screen that
 * asks. A kind that isn't in the table is still shown, by the generic fields title, time, a and
 * aUnit. The accessors read what the destroyDependencies query selects, so a field needed by a new
 * entry has to be selected there too.
 */
import { type MutationWrapper, sendChange } from '@/Data/mutation';
import { deleteRawClothsUsage } from '@/Screens/Productions/queries';
import type { Owned } from '@/Store/press';
import { formatDate, type Time } from '@/Utilities/dates';
import { figure, printed } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { deleteBatchCloth } from '../BatchCloths/changeQueries';
import { deleteAddress, deleteContact } from '../Customers/contactQueries';
import { deleteCustomer } from '../Customers/queries';
import { deleteDocument } from '../Documents/queries';
import { deleteRawClothsShipment, deleteRawClothsTransfer } from '../FactoryShipments/changeQueries';
import { deleteReception, deleteReceptionItem } from '../IncomingStorage/changeQueries';
import { deleteOffer } from '../Offers/queries';
import { deleteOrderItem } from '../Orders/orderItemQueries';
import { deleteOrder } from '../Orders/queries';
import { deletePayable } from '../Payables/queries';
import { deletePreorder, deletePreorderItem } from '../Preorders/queries';
import { deleteProduction } from '../Productions/queries';
import {
  deleteColor,
  deleteFactoryPattern,
  deleteFactoryPatternColor,
  deletePattern,
} from '../Products/colorQueries';
import { deleteProduct, deleteProductCategory } from '../Products/queries';
import { deleteProductVariant } from '../Products/variantQueries';
import { deleteRawClothsReception } from '../Purchases/changeQueries';
import { deleteRawCloth } from '../RawCloths/queries';
import { deleteReceivable, deleteReceivableItem } from '../Receivables/queries';
import { deleteRefund } from '../Refunds/queries';
import { deleteShipment, deleteShipmentItem } from '../Shipments/changeQueries';
import { deleteTransferShipmentItem } from '../Transfers/transferQueries';
import type { Blocker } from './deleteListQueries';

/**
 * What an accessor may yield before blockerTexts makes a trimmed string of it; null and undefined
 * end up as empty text.
 */
type Text = string | number | null | undefined;

/**
 * Only title is obligatory. An absent member switches something off: without destroy, voidOf has
 * no mutation to send, and without date or detail the row uses the generic ones.
 */
type BlockerKind = {
  /** What the questions call it. */
  label?: string;
  /** Without it, such a record isn't voided from here. */
  destroy?: MutationWrapper;
  /** Most are made with a document: whoever has moved its goods doesn't own them. */
  isBill?: true;
  /** Whose the document is that it is a line of, his is the line. */
  whole?: (record: Blocker) => Owned | null;
  /** What keeps a record of this kind can be looked through in its turn. */
  nested?: true;
  /** The screen of such a record, and what it is opened with. */
  opens?: (id: string) => [route: string, params: object];
  /**
   * An empty result isn't final: blockerTexts uses || here, so null, an empty string or a numeric
   * 0 gives way to the generic title.
   */
  title: (record: Blocker) => Text;
  /**
   * Joined to the generic time with ??, so just null and undefined give way to it, before
   * formatDate is applied to whichever is left.
   */
  date?: (record: Blocker) => Time;
  /**
   * Falls back like the title, by ||, to the generic quantity and its unit.
   */
  detail?: (record: Blocker) => Text;
  /**
   * Has no generic counterpart: where it is absent or yields nothing, the fourth text is empty.
   */
  extra?: (record: Blocker) => Text;
};

/**
 * Runs the parts together with no separator and skips the missing ones, so joined('A', null, 'B')
 * gives 'AB'. A 0 isn't missing and would be kept, which a plain truthiness filter would drop.
 */
const joined = (...texts: Text[]) => texts.filter((text) => text !== null && text !== undefined).join('');

/**
 * A missing amount is handed back as it is and never reaches figure; blockerTexts then tries the
 * generic detail.
 */
const amount = (bill: Blocker) => bill.amount && figure(bill, 'amount');

/**
 * Makes the opens of a kind whose screen expects the record under data. Only the id goes along, so
 * screenOf('ProductionDetail')('7') gives ['ProductionDetail', { data: { id: '7' } }] and the
 * screen has to get the rest by itself.
 */
const screenOf = (route: string) => (id: string) => [route, { data: { id } }] as [string, object];

/**
 * The shape that genericTitle casts to. Nothing checks it at run time, which is why both members
 * are optional and read with ?. below.
 */
type Titled = { name?: string; productVariant?: { name?: string } };

/**
 * The generic title comes either as one object with a name or as a list of lines with a product
 * variant each. Three lines whose first variant is 'A1' give 'A1 等3个货号', and a single one gives
 * just 'A1'. An empty list gives undefined, because first is then undefined and the length isn't
 * above 1.
 */
function genericTitle(title: unknown) {
  // Null, and any value without a name, ends here as undefined instead of throwing.
  if (!Array.isArray(title)) return (title as Titled | null)?.name;
  const [first] = title as Titled[];
  const name = first?.productVariant?.name;
  // The number counts the whole list, the named first line included. If that line has no name, the
  // count is still shown, and the space before it goes when blockerTexts trims.
  return title.length > 1 ? `${name ?? ''} 等${title.length}个货号` : name;
}

/**
 * Serves twice: as the entry of kinds the table doesn't list, and as the source of title, date and
 * detail where a listed kind's own yield nothing. It has no destroy and no opens, so an unlisted
 * record can be read but neither voided nor opened through it.
 */
const other: BlockerKind = {
  title: ({ title }) => genericTitle(title),
  date: ({ time }) => time,
  // The space between the two parts makes this a non-empty string even when both are missing; the
  // trim in blockerTexts removes it.
  detail: ({ a, aUnit }) => `${a ?? ''} ${typeToLabel(aUnit)}`,
};

/**
 * The keys have to equal the kind names passed to blockerKind, letter for letter, as a mismatch
 * silently leads to the generic entry. Deposit, DocumentItem, FactoryStockHistory and RefundItem
 * have no destroy: they are shown as blockers, but voidOf gets no mutation for them.
 */
const kinds: Record<string, BlockerKind> = {
  Production: {
    label: '生产计划',
    destroy: deleteProduction,
    nested: true,
    opens: screenOf('ProductionDetail'),
    title: ({ productVariant }) => productVariant?.name,
    date: ({ dueAt }) => dueAt,
    detail: (plan) => printed(plan, 'shippedQuantity'),
  },
  // A plan that has ended offers no other place for it.
  RawClothsUsage: { ...other, label: '投坯记录', destroy: deleteRawClothsUsage },
  Payable: {
    destroy: deletePayable,
    isBill: true,
    title: ({ receiverName }) => receiverName,
    date: ({ dueAt }) => dueAt,
    detail: amount,
  },
  Reception: {
    label: '入仓单',
    destroy: deleteReception,
    nested: true,
    opens: screenOf('IncomingStorageDetail'),
    title: ({ number }) => number,
    date: ({ arrivedAt }) => arrivedAt,
    // The quantity is compared as a string: '0' is truthy in JavaScript, so it would otherwise be
    // shown as a plain zero and not as 未到货. A null passes through and leads to the generic detail.
    detail: ({ totalReceivedQuantity: come }) => (come === '0' ? '未到货' : come),
  },
  Shipment: {
    label: '出仓单',
    destroy: deleteShipment,
    nested: true,
    opens: screenOf('OutStorageDetail'),
    title: ({ number }) => number,
    date: ({ createdAt }) => createdAt,
    detail: ({ customerName }) => customerName,
  },
  Refund: {
    label: '退货单',
    destroy: deleteRefund,
    // This screen takes the id directly and not under data, so screenOf doesn't fit here.
    opens: (id) => ['RefundDetail', { id }],
    title: ({ number }) => number,
    date: ({ createdAt }) => createdAt,
    detail: ({ customer }) => customer?.name,
  },
  Order: {
    label: '订单',
    destroy: deleteOrder,
    nested: true,
    title: ({ orderNumber }) => orderNumber,
    date: ({ createdAt }) => createdAt,
    detail: ({ customerName }) => customerName,
  },
  RawCloth: {
    label: '坯布',
    destroy: deleteRawCloth,
    nested: true,
    title: ({ name }) => name,
    date: ({ createdAt }) => createdAt,
  },
  ProductVariant: {
    destroy: deleteProductVariant,
    // The row speaks of the product that the variant belongs to; of the variant itself it shows
    // just the type, as the extra text.
    title: ({ product }) => product?.name,
    // Here the field is createAt, not createdAt. The query selects both spellings as separate
    // fields, and which one a kind uses has to be kept as it stands.
    date: ({ product }) => product?.createAt,
    detail: ({ product }) => product?.title,
    extra: ({ variantTypeLabel }) => typeToLabel(variantTypeLabel),
  },
  Color: {
    label: '色号',
    destroy: deleteColor,
    nested: true,
    title: ({ code }) => code,
    date: ({ createdAt }) => createdAt,
  },
  Pattern: {
    label: '花型',
    destroy: deletePattern,
    nested: true,
    title: ({ name }) => name,
    date: ({ createdAt }) => createdAt,
  },
  FactoryPattern: {
    label: '花色',
    destroy: deleteFactoryPattern,
    nested: true,
    title: ({ color }) => color,
    date: ({ createAt }) => createAt,
    detail: ({ fileName }) => fileName,
  },
  Product: {
    label: '产品',
    destroy: deleteProduct,
    nested: true,
    // The category heads the row and the product's own name is the detail. A product without a
    // category gets the generic title.
    title: ({ category }) => category?.name,
    date: ({ createdAt }) => createdAt,
    detail: ({ name }) => name,
  },
  FactoryPatternColor: {
    destroy: deleteFactoryPatternColor,
    title: ({ factoryPattern }) => factoryPattern?.color,
    date: ({ createAt }) => createAt,
    detail: ({ factory }) => factory?.name,
    extra: ({ creator }) => creator?.name,
  },
  Preorder: {
    destroy: deletePreorder,
    title: ({ number }) => number,
    date: ({ createAt }) => createAt,
    detail: ({ creator }) => creator?.name,
    // A missing list yields undefined and so an empty text; two totals are shown side by side with
    // 、 between them.
    extra: ({ totalQuantities }) => totalQuantities?.join('、'),
  },
  ReceptionItem: {
    label: '入仓单项',
    destroy: deleteReceptionItem,
    title: ({ productVariant }) => productVariant?.name,
    // The date is that of the order line behind the reception line. A reception line without one
    // takes the generic time.
    date: ({ orderItem }) => orderItem?.createdAt,
    detail: ({ receivedBatchCount }) => receivedBatchCount,
    extra: (line) => printed(line, 'receivedQuantity'),
  },
  Address: {
    label: '联系地址',
    destroy: deleteAddress,
    title: ({ addressCategory }) => addressCategory,
    // Where a country is given, the row shows it with the street and leaves out province, city and
    // area; otherwise those three come before the street. The kind has no date, so the generic
    // time is used.
    detail: ({ country, province, city, area, street }) =>
      country ? joined(country, street) : joined(province, city, area, street),
  },
  Contact: {
    label: '联系人',
    destroy: deleteContact,
    title: ({ name }) => name,
    detail: ({ companiesPosition }) => companiesPosition?.name,
    extra: ({ mobile }) => mobile,
  },
  RawClothsReception: {
    label: '采购单',
    destroy: deleteRawClothsReception,
    opens: screenOf('RawClothReceptionPurchaseDetail'),
    title: ({ order }) => order?.orderNumber,
    date: ({ createdAt }) => createdAt,
    detail: ({ shipperName }) => shipperName,
  },
  RawClothsShipment: {
    destroy: deleteRawClothsShipment,
    title: ({ number }) => number,
    date: ({ createdAt }) => createdAt,
    detail: ({ creator }) => creator?.name,
    extra: ({ totalQuantities }) => totalQuantities?.join(','),
  },
  BatchCloth: {
    label: '布匹',
    destroy: deleteBatchCloth,
    title: ({ code }) => code,
    date: ({ createdAt }) => createdAt,
    detail: ({ productVariant }) => productVariant?.title,
    extra: ({ productVariant }) => productVariant?.name,
  },
  ShipmentItem: {
    destroy: deleteShipmentItem,
    whole: ({ shipment }) => shipment,
    // The number is that of the whole shipment, so several lines of one shipment share a title and
    // differ by their batch count.
    title: ({ shipment }) => shipment?.number,
    detail: ({ shipment }) => shipment?.creator?.name,
    // A count of 0 is shown as '0', because the extra text has no fallback that a falsy value
    // could set off.
    extra: ({ batchCount }) => batchCount,
  },
  PreorderItem: {
    destroy: deletePreorderItem,
    title: ({ preorder }) => preorder?.number,
    date: ({ createdAt }) => createdAt,
    detail: ({ orderItem }) => orderItem?.productVariant?.title,
    extra: ({ batchCount }) => batchCount,
  },
  OrderItem: {
    label: '订单项',
    destroy: deleteOrderItem,
    title: ({ productVariant }) => productVariant?.name,
    date: ({ createdAt }) => createdAt,
    detail: ({ order }) => order?.orderNumber,
  },
  Receivable: {
    destroy: deleteReceivable,
    isBill: true,
    title: ({ customer }) => customer?.name,
    date: ({ dueAt }) => dueAt,
    detail: amount,
  },
  ReceivableItem: {
    destroy: deleteReceivableItem,
    title: ({ creator }) => creator?.name,
    date: ({ receivedAt }) => receivedAt,
    detail: amount,
    extra: ({ account }) => account?.number,
  },
  Document: {
    destroy: deleteDocument,
    title: ({ number }) => number,
    date: ({ createdAt }) => createdAt,
    detail: ({ header }) => header?.name,
    extra: ({ customer }) => customer?.name,
  },
  Offer: {
    destroy: deleteOffer,
    title: ({ creator }) => creator?.name,
    date: ({ createdAt }) => createdAt,
    detail: ({ customer }) => customer?.name,
    extra: ({ freight }) => freight,
  },
  TransferShipmentItem: {
    destroy: deleteTransferShipmentItem,
    whole: ({ shipment }) => shipment,
    title: ({ productVariant }) => productVariant?.name,
    detail: ({ productVariant }) => productVariant?.title,
    extra: ({ batchCount }) => batchCount,
  },
  Customer: {
    label: '客户',
    destroy: deleteCustomer,
    title: ({ name }) => name,
    date: ({ createdAt }) => createdAt,
  },
  ProductCategory: {
    label: '产品分类',
    destroy: deleteProductCategory,
    nested: true,
    title: ({ name }) => name,
  },
  RawClothsTransfer: {
    label: '转厂单',
    destroy: deleteRawClothsTransfer,
    nested: true,
    opens: screenOf('RawClothsTransferDetail'),
    // Either side may lack a stock or a factory and is then left blank: with only the source known
    // this reads 'A =>' once trimmed. The arrow keeps the text non-empty, so the generic title is
    // never used for this kind.
    title: ({ fromStock, toStock }) => `${fromStock?.factory?.name ?? ''} => ${toStock?.factory?.name ?? ''}`,
    date: ({ createdAt }) => createdAt,
    // The received quantity is shown just for the status 'arrived'; in any other status the row
    // shows the transfer's own quantity.
    detail: (transfer) => printed(transfer, transfer.status === 'arrived' ? 'receivedQuantity' : 'quantity'),
  },
  Deposit: {
    label: '定金',
    title: ({ customer }) => customer?.name,
    date: ({ createdAt }) => createdAt,
    detail: amount,
  },
  DocumentItem: {
    title: ({ document }) => document?.number,
    date: ({ document }) => document?.createdAt,
    detail: ({ document }) => document?.order?.orderNumber,
    extra: ({ document }) => document?.header?.name,
  },
  FactoryStockHistory: {
    // A stock movement has no name to go by here, so its quantity is the title and the factory of
    // the stock tells it apart.
    title: ({ quantity }) => quantity,
    date: ({ createdAt }) => createdAt,
    detail: ({ stock }) => stock?.factory?.name,
  },
  RefundItem: {
    title: ({ productVariant }) => productVariant?.name,
    date: ({ refund }) => refund?.createdAt,
    detail: (line) => printed(line, 'quantity'),
  },
};

/**
 * A missing or unlisted kind gets the generic entry, so callers can read title from the result
 * without checking it first.
 */
export const blockerKind = (type: string | null | undefined): BlockerKind => kinds[type ?? ''] ?? other;

/** What voids a record of that kind, if it can go by itself; `routeKey` is that of the screen which asks for it. */
export const voidOf = ({ destroy }: BlockerKind, routeKey: string, more?: object | false) => {
  // Stays undefined for a kind without destroy. The caller then gets an empty object as by, and
  // send must not be called, since it relies on the mutation being there. more is spread after the
  // id, so false adds nothing: send('7') then passes { id: '7' }.
  const by = destroy && sendChange(destroy.document, { routeKey });
  return { by: by ?? {}, send: (id: string) => by!({ variables: { input: { id, ...more } } }) };
};

/** The four texts of a row. A server may tell of any kind by the generic fields alone. */
export const blockerTexts = ({ title, date, detail, extra }: BlockerKind, record: Blocker) =>
  [
    title(record) || other.title(record),
    formatDate(date?.(record) ?? other.date?.(record)),
    detail?.(record) || other.detail?.(record),
    extra?.(record),
  ].map((text) => String(text ?? '').trim());
