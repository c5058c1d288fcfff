/*
 * Describes, for each kind of record that can wait for approval, how its card is filled: which
 * query loads it, what stands in the heading, which rows, pictures and lines it has, and which
 * screen opens the whole record. The descriptions are data and plain functions; they render
 * nothing and hold no state. A query's result type flows through `kind` into these functions, so a
 * field that the query does not select is a type error here. The functions get the record and,
 * where they need it, the approval around it, which carries the reason, the pictures and who
 * asked.
 */
import type { ToneBadges } from '@/Components/Display/Badges';
import type { ApprovalCountsQuery } from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import { staffFilter, textFilter } from '@/Forms/listFilters';
import { standingOf } from '@/Screens/Orders/standingOf';
import { fetchRawClothsReceptionAuditings } from '@/Screens/Purchases/queries';
import { editedPrice } from '@/Screens/Shipments/editedPrice';
import { fetchStockCheckAuditings } from '@/Screens/Warehouse/stockCheckQueries';
import type { Params } from '@/Store/navigation';
import { formatDate, formatTime, toDate } from '@/Utilities/dates';
import { figure, linePrice, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getFactoryPatternName, getTextWithPrefix } from '@/Utilities/texts';
import {
  applicationAuditings,
  batchClothAuditings,
  customerAuditings,
  depositAuditings,
  factoryAuditings,
  orderAuditings,
  patternAuditings,
  payableAuditings,
  productAuditings,
  productionAuditings,
  purchaseRefundAuditings,
  rawClothAuditings,
  receivableAuditings,
  receivedPaymentAuditings,
  refundAuditings,
  shipmentAuditings,
  spotOrderShipmentAuditings,
  strikeOffAuditings,
  supplierAuditings,
} from './approvalQueries';

/**
 * Null and undefined are allowed, because a row without a value still stays on the card.
 */
type Value = string | number | null | undefined;
/** Of a value in parts, every second one is stressed. */
export type Row = readonly [label: string, value: Value | readonly string[]];
/**
 * The falsy values that `condition && row` can leave behind. The 0 comes from counts and the empty
 * string from joined texts, so rows can be written without turning the condition into a boolean.
 */
type Missing = false | null | undefined | '' | 0;
type Images = readonly { url: string }[];

/** Whose name and which time stand above the fields. */
export type Heading = {
  /**
   * Optional and nullable, since a record may have lost its creator or never had one.
   */
  by?: string | null;
  at?: string | null;
  /** Stands opposite them, at the left. */
  left?: string;
  /** Makes them small letters under whose record it is. */
  title?: string | null;
  /** Pressing words before and after the title. */
  before?: string | false;
  /**
   * `false` is allowed so that a condition with `&&` can be written in place.
   */
  after?: string | false;
  badges?: ToneBadges;
};

/** One of the lines of a record, which its card unfolds. */
export type Line = {
  /**
   * The id of the item itself, not of its product: two items may be of the same product.
   */
  id: string;
  title?: string | null;
  badge?: string;
  /**
   * Unlike the rows of the card, these take plain values only, not values in parts.
   */
  rows: readonly (readonly [label: string, value: Value] | Missing)[];
  images?: Images;
};

/**
 * Takes the type of a single approval out of a query's type, from the elements of
 * `auditings.nodes`. A query whose data does not fit this shape gives `never`.
 */
type ApprovalOf<W> =
  W extends QueryWrapper<string, { auditings?: { nodes: readonly (infer Approval)[] } }> ? Approval : never;
/**
 * Takes the record out of the approval. Null and the empty object type are removed from the union,
 * which leaves the record with the fields the query selected.
 */
type RecordOf<W> =
  ApprovalOf<W> extends { auditable: infer Record_ }
    ? Exclude<NonNullable<Record_>, Record<PropertyKey, never>>
    : never;

/**
 * Both parameters default to `any`, so that kinds with quite different records fit into one list.
 * The exact types are checked earlier, by `kind`.
 */
export type ApprovalKind<Of = any, Approval = any> = {
  title: string;
  /** Of its records. */
  type: keyof ApprovalCountsQuery;
  /**
   * Loads the approvals of this kind alone. Its selection must cover what the functions below
   * read.
   */
  query: QueryWrapper;
  /**
   * Follows the type of the one set of filters there is; a kind with other filters needs this type
   * widened.
   */
  filters?: typeof customerFilters;
  /** Left out, it is who asks, and since when. */
  heading?: (record: Of, approval: Approval) => Heading;
  /** What one decides by. A row that is missing is left out; one without a value stays. */
  rows: (record: Of, approval: Approval) => readonly (Row | Missing)[];
  /** In two columns, as the eight short facts of a roll. */
  inColumns?: true;
  /**
   * May take the pictures from the record or from the approval, or prefer one over the other.
   */
  pictures?: (record: Of, approval: Approval) => Images;
  lines?: (record: Of) => readonly Line[];
  /** The row that unfolds the lines, too. */
  unfoldedBy?: string;
  /** Above the decision, and by that row alone. */
  unfoldsAbove?: true;
  /** What unfolds them says so, and stands below them. */
  unfoldsInWords?: true;
  /** The screen that shows the whole record, with its parameters. */
  opens?: (record: Of) => [route: string, params: Params] | undefined;
};

/**
 * Returns its argument unchanged; its work is done by the compiler. `W` is inferred from `query`,
 * which types the record and the approval in all functions of the row, and the result is widened
 * to fit the common list.
 */
const kind = <W extends QueryWrapper>(
  row: ApprovalKind<RecordOf<W>, ApprovalOf<W>> & { query: W },
): ApprovalKind => row;

/**
 * An empty list gives an empty string, which callers use with `||` or `&&`. A null name leaves a
 * gap: `A`, null, `B` becomes `A、、B`.
 */
const names = (people: readonly { name: string | null }[], separator = '、') =>
  people.map(({ name }) => name).join(separator);

/**
 * The heading for records that know their creator and time. It asks for no more than these two
 * fields, so any record that has them can be passed.
 */
const ofRecord = (record: { creator: { name: string } | null; createdAt: string }) => ({
  by: record.creator?.name,
  at: record.createdAt,
});

/**
 * Adds the customer as title. Without a customer the title is an empty string, not undefined.
 */
const ofCustomer = (record: Parameters<typeof ofRecord>[0] & { customer: { name: string } | null }) => ({
  ...ofRecord(record),
  title: record.customer?.name ?? '',
});

/**
 * A record is late if it has a due date in the past and is not completed. Due yesterday and still
 * open is late; due yesterday but completed is not, whenever that happened; without a due date it
 * never is.
 */
const isLate = ({ dueAt, completedAt }: { dueAt: string | null; completedAt: string | null }) =>
  !completedAt && !!dueAt && toDate(dueAt)! < new Date();

/**
 * The names `nameCont` and `connectorId` are also the variables that `customerAuditings` declares,
 * and must stay the same in both.
 */
const customerFilters = [textFilter('客户名', 'nameCont'), staffFilter('connectorId')] as const;

/** All that can wait for approval, in the order of the tabs. */
export const approvalKinds: readonly ApprovalKind[] = [
  kind({
    title: '订单',
    type: 'Order',
    query: orderAuditings,
    // The badge for lateness falls away as `false` when the order is on time; the one for its
    // standing is always there.
    heading: (order) => ({
      title: order.customerName ?? '',
      before: order.urgent && '紧急 ',
      badges: [isLate(order) && ['已延期', 'red'], [standingOf(order), 'blue']],
      by: names(order.sellers, ', '),
      at: order.createdAt,
    }),
    // The reason keeps its row even when it is empty, unlike in the shipments below.
    rows: (order, { reason }) => [
      ['订单号：', order.orderNumber],
      ['数量：', order.totalQuantities.join(', ')],
      ['产品数：', order.items.length],
      ['原因：', reason],
    ],
    // The approval's own pictures come first. `??` falls back on null or undefined only, so an
    // empty list from the approval still wins over the pictures of the order.
    pictures: (order, { images }) => images ?? order.images,
    // A variant with a colour is labelled by colour number, one without by pattern number; the
    // code itself comes from the same field.
    lines: ({ items }) =>
      items.map(({ id, productVariant: { name, color, variantCode, availableImages } }) => ({
        id,
        title: name,
        rows: [[color ? '色号: ' : '花号: ', variantCode]],
        images: availableImages,
      })),
    // Hands over the whole record as loaded here, so that screen depends on what `orderAuditings`
    // selects.
    opens: (data) => ['AuditingOrderDetail', { data }],
  }),
  kind({
    title: '出仓单',
    type: 'Shipment',
    query: shipmentAuditings,
    heading: (shipment) => ({
      ...ofRecord(shipment),
      title: shipment.customerName ?? '',
      after: shipment.refunds.length > 0 && '有退货记录',
      badges: [[typeToLabel(shipment.statusLabel), 'blue']],
    }),
    // Without an edited price the row for it falls away. Otherwise the value has four parts, and
    // the second and fourth, the old and the new price, are stressed.
    rows: (shipment, { editChanges, priceUnitLabel, reason }) => {
      const price = editedPrice(editChanges, priceUnitLabel);
      return [
        ['类别：', typeToLabel(shipment.batchCategoryLabel)],
        ['数量：', shipment.totalQuantitiesWithUnit],
        price && ['编辑内容：', ['单价从 ', price.before, ' 修改为 ', price.after]],
        reason && ['原因：', reason],
        ['产品数：', shipment.items.length],
      ];
    },
    pictures: (shipment, { images }) => images ?? shipment.images,
    unfoldedBy: '产品数：',
    // Here an empty list falls back as well: an item without pictures of its own shows those of
    // its variant. The code likewise falls back to the name of the factory pattern when the colour
    // has none.
    lines: ({ items }) =>
      items.map(
        ({ id, statusLabel, images, productVariant: { name, color, factoryPattern, ...variant } }) => ({
          id,
          title: name,
          badge: typeToLabel(statusLabel),
          rows: [[color ? '色号: ' : '花号: ', color?.code || getFactoryPatternName(factoryPattern)]],
          images: images?.length ? images : variant.images,
        }),
      ),
    opens: (data) => ['AuditingShipmentDetail', { data }],
  }),
  kind({
    title: '现货单',
    type: 'SpotOrderShipment',
    query: spotOrderShipmentAuditings,
    // Shows the sellers where other kinds show the creator.
    heading: ({ customer, sellers, createdAt }) => ({
      title: customer?.name ?? '',
      by: names(sellers, ', '),
      at: createdAt,
    }),
    rows: (shipment, { reason }) => [
      ['出仓单号：', shipment.number],
      ['数量：', shipment.totalDemandQuantityWithUnit],
      ['产品数：', shipment.items.length],
      reason && ['原因：', reason],
    ],
    // Passes the id alone, so this screen needs nothing of the record loaded here.
    opens: ({ id }) => ['SpotOrderShipmentDetail', { shipmentId: id }],
  }),
  kind({
    title: '客户',
    type: 'Customer',
    query: customerAuditings,
    filters: customerFilters,
    // There is no heading here, so who asked and since when stand above the card.
    rows: ({ name, connectors, tags }) => [
      ['客户名：', name],
      ['对接销售：', names(connectors)],
      ['标签：', names(tags)],
    ],
    // The id goes along a second time as a preset filter, under the name `customerId`.
    opens: ({ id, name }) => ['AuditingCustomerDetail', { id, name, defaultFilterValue: { customerId: id } }],
  }),
  kind({
    title: '产品',
    type: 'Product',
    query: productAuditings,
    rows: ({ name, skusCount }) => [
      ['货号：', name],
      ['颜色规格：', skusCount],
    ],
    pictures: ({ images }) => images,
    opens: ({ id }) => ['AuditingProductDetail', { productId: id }],
  }),
  kind({
    title: '布匹',
    type: 'BatchCloth',
    query: batchClothAuditings,
    inColumns: true,
    // The variant is taken apart and the remaining fields stay together as `roll`, since `figure`
    // needs the record and the name of a field. Eight rows are fixed, and the reason is a ninth if
    // there is one.
    rows: ({ productVariant: { name, variantCode, rawCloth }, ...roll }, { reason }) => [
      ['编号：', roll.code],
      ['颜色：', variantCode],
      ['货号：', name],
      ['坯布：', rawCloth?.name],
      ['品控状态：', typeToLabel(roll.qcStatusLabel)],
      ['入仓数量：', figure(roll, 'unifieldLabelValue')],
      ['在库状态：', typeToLabel(roll.stockStatusLabel)],
      ['入仓时间：', formatDate(roll.createdAt)],
      reason && ['原因：', reason],
    ],
    pictures: ({ productVariant }) => productVariant.availableImages,
    // Rolls are opened by their code, not by their id.
    opens: ({ code }) => ['AuditingBatchClothDetail', { code }],
  }),
  kind({
    title: '采购单',
    type: 'RawClothsReception',
    query: fetchRawClothsReceptionAuditings,
    heading: ofRecord,
    // The first product stands for all: with three items and a first name `A12` the row reads `A12
    // 等`, with one just `A12`, and with none it stays blank. A shipped count of 0 drops its row,
    // since 0 counts as missing. The label of the last row is repeated in `unfoldedBy` and must
    // match it to the letter.
    rows: ({ items, ...purchase }) => [
      ['采购单号：', purchase.number],
      [`${typeToLabel(purchase.shipperTypeLabel)}：`, purchase.shipperName],
      ['采购人：', names(purchase.buyers, ', ') || '暂无'],
      ['产品：', `${items[0]?.productVariant.name ?? ''} ${items.length > 1 ? '等' : ''}`],
      purchase.expectedArrivedAt && ['交付日期：', formatDate(purchase.expectedArrivedAt)],
      purchase.rawClothsShipmentsCount && ['发厂次数：', `${purchase.rawClothsShipmentsCount} 次`],
      purchase.rawClothsShipmentQuantities && ['发厂数量：', purchase.rawClothsShipmentQuantities],
      purchase.rawClothsShipmentBatchCount && ['发厂匹数：', `${purchase.rawClothsShipmentBatchCount} 匹`],
      ['总数量：', purchase.totalPurchasedQuantity],
    ],
    pictures: ({ skuImages }) => skuImages,
    unfoldedBy: '总数量：',
    unfoldsAbove: true,
    // Each line keeps its own quantity and price apart from the variant, because `figure` and
    // `linePrice` are given the line.
    lines: ({ items }) =>
      items.map(({ productVariant: variant, ...line }) => ({
        id: line.id,
        rows: [
          ['产品名：', variant.name + getTextWithPrefix(variant.variantCode)],
          ['数量：', figure(line, 'purchasedQuantity')],
          ['单价：', linePrice(line)],
        ],
      })),
    // The category is passed beside the record, though the record contains it too.
    opens: (data) => ['RawClothReceptionPurchaseDetail', { data, variantCategory: data.variantCategory }],
  }),
  kind({
    title: '盘点单',
    type: 'StockCheck',
    query: fetchStockCheckAuditings,
    // The checkers stand at the left, and no name stands beside the time.
    heading: ({ checkers, createdAt }) => ({ left: names(checkers, '，'), at: createdAt }),
    rows: (check) => [
      ['仓位：', check.stockPosition?.name],
      ['盘点前匹数：', check.inStoreCount],
      ['盘点后匹数：', check.checkedCount],
      ['盘盈 / 盘亏：', `${check.overcheckedBatchClothsCount} / ${check.uncheckedBatchClothsCount}`],
    ],
    // A stock check that is not completed opens nothing; `undefined` says so.
    opens: ({ id, completedAt }) => (completedAt ? ['StockCheckDetail', { stockCheckId: id }] : undefined),
  }),
  kind({
    title: '退货单',
    type: 'Refund',
    query: refundAuditings,
    heading: ofCustomer,
    // Sums of 0 and an empty list of returned quantities drop their rows: `[]` joins to an empty
    // string, which counts as missing. The total and the reason stay even when they are empty.
    rows: (refund) => {
      const returned = refund.cachedBatchQuantity.join(', ');
      return [
        ['退货总数：', refund.totalQuantities.join(', ')],
        refund.sumMoney && ['退货金额：', figure(refund, 'sumMoney')],
        returned && ['实退总数：', returned],
        refund.sumRefundedMoney && ['实退金额：', figure(refund, 'sumRefundedMoney')],
        ['退货产品数：', refund.items.length],
        ['退货原因：', refund.reason],
      ];
    },
    pictures: ({ images }) => images,
    unfoldsInWords: true,
    // The label comes from the category of the variant, and is `颜色` when that gives no text.
    lines: ({ items }) =>
      items.map(({ productVariant: variant, ...line }) => ({
        id: line.id,
        rows: [
          ['货号：', variant.name],
          ['品名：', variant.title],
          [`${typeToLabel(variant.variantCategoryLabel) || '颜色'}: `, variant.variantCode],
          ['应退数量：', figure(line, 'quantity')],
        ],
        images: variant.availableImages,
      })),
    opens: ({ id }) => ['RefundDetail', { id }],
  }),
  kind({
    title: '采购退货单',
    type: 'PurchaseRefund',
    query: purchaseRefundAuditings,
    heading: ofRecord,
    // The amount is left out when it is 0 or unknown; the other rows stay.
    rows: (refund) => [
      ['退货单号：', refund.number],
      [`${typeToLabel(refund.shipperTypeLabel)}：`, refund.shipperName],
      ['退货总数：', refund.totalQuantity],
      refund.totalAmount && ['退货金额：', figure(refund, 'totalAmount')],
      ['退货原因：', refund.reason],
    ],
    unfoldsInWords: true,
    lines: ({ items }) =>
      items.map(({ productVariant: variant, ...line }) => ({
        id: line.id,
        rows: [
          ['产品名：', variant.name + getTextWithPrefix(variant.variantCode)],
          ['应退数量：', figure(line, 'quantity')],
        ],
        images: variant.availableImages,
      })),
    opens: ({ id }) => ['PurchaseRefundDetail', { id }],
  }),
  kind({
    title: '生产计划',
    type: 'Production',
    query: productionAuditings,
    // The title is put in only if there is one, or the text would begin with a bare ` - `. Without
    // a variant the row stays and has no value. Without a quantity just the unit is shown.
    rows: ({ productVariant: variant, ...plan }) => [
      ['生产单号：', plan.sn],
      [
        '产品：',
        variant &&
          [
            ...(variant.title ? [variant.title] : []),
            variant.name,
            typeToLabel(variant.variantTypeLabel),
            variant.variantCode,
          ].join(' - '),
      ],
      ['需求数量：', plan.quantity ? figure(plan, 'quantity') : unitFor(plan, 'quantity')],
      ['客户：', plan.customerName],
      ['交付时间：', formatTime(plan.dueAt)],
    ],
    // The id is wrapped in `data`, because this screen expects a record and not a bare id.
    opens: ({ id }) => ['AuditingProductionDetail', { data: { id } }],
  }),
  kind({
    title: '打样单',
    type: 'StrikeOff',
    query: strikeOffAuditings,
    heading: ofCustomer,
    // The due time is written down to the second, where the purchases above use the default
    // format.
    rows: (task) => [
      ['任务编号：', task.number],
      ['交付时间：', formatDate(task.dueAt, 'YYYY-MM-DD HH:mm:ss')],
      ['生产负责人：', names(task.producers, '/')],
      ['抄送人：', names(task.noticers, '/')],
    ],
    pictures: (task, { images }) => images ?? task.images,
    // Passes the record and, beside it, its id under the name `strikeOffId`.
    opens: (data) => ['StrikeOffDetail', { data, strikeOffId: data.id }],
  }),
  kind({
    title: '花型',
    type: 'Pattern',
    query: patternAuditings,
    heading: ofRecord,
    // Tags, designer, colourist and drafter get a row only if they are set, so a plain pattern has
    // two rows.
    rows: ({ tags, designer, colorer, drafter, ...pattern }) => [
      ['花型名称：', pattern.name],
      ['花色：', pattern.factoryPatterns.map(({ variantCode }) => variantCode).join(', ')],
      tags.length > 0 && ['标签：', names(tags, ', ')],
      designer && ['设计师：', designer.name],
      colorer && ['配色员：', colorer.name],
      drafter && ['描稿员：', drafter.name],
    ],
    pictures: ({ images }) => images,
    opens: ({ id }) => ['PatternDetail', { patternId: id }],
  }),
  kind({
    title: '坯布',
    type: 'RawCloth',
    query: rawClothAuditings,
    rows: ({ name, alias }) => [
      ['坯布名：', name],
      ['别名：', alias],
    ],
    // The two ids are easily confused: `id` is that of the product variant and may be undefined,
    // while `rawClothId` is the raw cloth itself.
    opens: ({ id, rawProductVariant }) => [
      'AuditingRawClothDetail',
      { data: { rawClothId: id, id: rawProductVariant?.id } },
    ],
  }),
  kind({
    title: '工厂',
    type: 'Factory',
    query: factoryAuditings,
    rows: ({ name, connectors, factoryTypes }) => [
      ['工厂名：', name],
      ['对接人：', names(connectors)],
      ['类型：', names(factoryTypes)],
    ],
    opens: ({ id }) => ['AuditingFactoryDetail', { id }],
  }),
  kind({
    title: '供应商',
    type: 'Supplier',
    query: supplierAuditings,
    // No `opens` and no pictures: these rows are all there is to decide by.
    rows: ({ name, connectors, phone, email, note }) => [
      ['供应商名：', name],
      ['对接人：', names(connectors)],
      ['联系电话：', phone],
      ['Email：', email],
      ['备注：', note],
    ],
  }),
  kind({
    title: '应收款',
    type: 'Receivable',
    query: receivableAuditings,
    heading: ofCustomer,
    rows: ({ fundType, reason, ...bill }) => [
      fundType && ['应收类型：', fundType.name],
      ['金额：', figure(bill, 'amount')],
      reason && ['原因：', reason],
    ],
    // The receivable's query selects no pictures of the record, so those of the approval are
    // shown, or an empty list.
    pictures: (_, { images }) => images ?? [],
  }),
  kind({
    title: '回款',
    type: 'ReceivableItem',
    query: receivedPaymentAuditings,
    heading: ofCustomer,
    // A linked record is named by its type and number: type `Order` with number `A7` gives `订单
    // A7`, and every other type is called `出仓单`. A missing number leaves just the name.
    rows: ({ receivableItemType: type, receivable, ...payment }) => [
      type?.name && ['回款类型：', type.name],
      receivable?.receiveableType && [
        '关联单号：',
        `${receivable.receiveableType === 'Order' ? '订单' : '出仓单'} ${receivable.receiveableNumber ?? ''}`,
      ],
      payment.receivedAt && ['到账日期：', formatTime(payment.receivedAt)],
      ['金额：', figure(payment, 'amount')],
      payment.account && ['账户：', payment.account.name],
      payment.title && ['抬头：', payment.title],
      payment.note && ['备注：', payment.note],
    ],
    pictures: (_, { images }) => images ?? [],
  }),
  kind({
    title: '定金',
    type: 'Deposit',
    query: depositAuditings,
    // The creator and the time are taken from the approval, because `depositAuditings` selects
    // neither for the deposit.
    heading: ({ order }, { creator, createdAt }) => ({
      left: `订单号：${order?.orderNumber ?? ''}`,
      by: creator?.name,
      at: createdAt,
    }),
    // An amount of 0 or null leaves the value empty, but the row stays, as do the others here.
    rows: (deposit) => [
      // The company pays in advance, too.
      deposit.receiverName ? ['收款方：', deposit.receiverName] : ['客户：', deposit.customer?.name],
      ['定金金额：', deposit.amount ? figure(deposit, 'amount') : ''],
      ['入账账户：', deposit.account?.name],
      ['到账时间：', formatDate(deposit.receivedAt)],
      ['操作人：', deposit.operator?.name],
      ['回款抬头：', deposit.title],
      ['备注：', deposit.note],
    ],
    pictures: (_, { images }) => images ?? [],
  }),
  kind({
    title: '应付款',
    type: 'Payable',
    query: payableAuditings,
    // Without an amount the row shows the unit alone. Whether it is a reimbursement is always
    // said, also when the answer is no.
    rows: ({ payableType, reason, ...payable }) => [
      ['收款方：', payable.receiverName],
      payableType && ['应付类型：', payableType.name],
      ['金额：', payable.amount ? figure(payable, 'amount') : unitFor(payable, 'amount')],
      reason && ['原因：', reason],
      ['是否是报销：', payable.repay ? '是' : '否'],
    ],
    // These are the pictures of the payable itself, not of the approval.
    pictures: ({ images }) => images,
  }),
  kind({
    title: '免定金申请',
    type: 'SkipDepositsApplication',
    query: applicationAuditings,
    rows: ({ order, applicationTypeLabel, note, reason }) => [
      ['订单：', order?.orderNumber],
      ['项目类型：', typeToLabel(applicationTypeLabel)],
      ['备注：', note],
      ['事由：', reason],
    ],
  }),
];
