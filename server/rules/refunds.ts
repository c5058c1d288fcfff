/*
 * Handles goods that customers send back, from creating a refund through approval and status steps
 * to the credit on the bill, and also sends rolls away on purchase refunds. Quantities and money
 * of a refund line come from the backups of its rolls, so they hold when a roll is later cut or
 * sold again. Rolls are added or called off while the refund is `to_be_confirmed`; `move` then
 * takes it on by the table in `refundSteps` and bills it anew. The `refunds` map ties these
 * helpers to mutations, fields, search filters and record events.
 */
import { type RefundStep, type RefundType, refundSteps } from '../../App/Utilities/refundSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval, tell } from './approvals.ts';
import { addRoll } from './batchClothChanges.ts';
import { isElsewhere, isShipped, isStored, rollFigures } from './batchCloths.ts';
import { bill, billed, paymentsOf } from './bills.ts';
import { isGranted, staffGranted } from './permits.ts';
import { asTexts, balance, inUnit, rounded, sum, totalIn, withTax } from './quantities.ts';
import { backupsOf, callOff, sendAway, takeBack, withCode } from './rollMoves.ts';
import { settingOf, standing } from './shared.ts';
import { rounding } from './shipments.ts';

type Input = Record<string, any>;

/** What came back with a line, as it was when it came. */
const returned = (line: Row, company: Company): Row[] =>
  backupsOf(line, company).map(({ batchCloth }) => batchCloth);
/**
 * Counts and adds up the returned rolls in the unit of the line, whatever unit is on their labels,
 * so that the balance can be multiplied by the line's price.
 */
const figures = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, returned(line, company), company);
/**
 * Falls back to the line's own unit as long as no roll has come back, so there is a unit to show
 * even then.
 */
const firstUnit = (line: Row, company: Company) =>
  returned(line, company)[0]?.unifieldLabelUnit ?? inUnit(line).unit;

/** What is mended is not paid back. */
const priceOf = (line: Row, company: Company) =>
  typeOf(company.find('Refund', line.refundId)) === 'repair' ? 0 : (line.price ?? 0);
/** The tax that was billed with the goods is paid back with them. */
const worth = (line: Row, company: Company, quantity: number) =>
  withTax(
    priceOf(line, company) * quantity,
    company.find('ShipmentItem', line.shipmentItemId) ?? company.find('OrderItem', line.orderItemId),
  );
/**
 * What the announced quantity is worth, whether or not it has arrived. With 100 metres announced
 * at 10 and 60 returned, this gives 1000 and `refunded` gives 600.
 */
const due = (line: Row, company: Company) => worth(line, company, inUnit(line).value);
const refunded = (line: Row, company: Company) => worth(line, company, figures(line, company).balance);

/** The sum of all lines, rounded as it was agreed with the customer. */
const over = (amount: typeof due) => (refund: Row, company: Company) =>
  (rounding[refund.internDeduction] ?? rounded)(
    sum(company.list(refund, 'items').map((line) => amount(line, company))),
  );

/**
 * A refund that is missing or has no type counts as a return, so `priceOf` then keeps the line's
 * price instead of setting it to 0.
 */
const typeOf = (refund: Row | undefined): RefundType => refund?.refundType ?? 'return';

/**
 * A status that no refund of this type has gets no entry at all, rather than one with a count of
 * 0.
 */
const statusCounts = (rows: readonly Row[], type: RefundType) =>
  [
    ...Map.groupBy(
      rows.filter((refund) => typeOf(refund) === type),
      ({ status }) => status,
    ),
  ].map(([value, own]) => ({ value, count: own.length }));

/** What the document behind a new refund tells of it. */
function sourceOf(company: Company, type: string, id: string): Input {
  if (type === 'Customer') return { customerId: company.need('Customer', id).id };
  if (type === 'Reception' || type === 'Order') {
    const { customerId, currencyUnit, orderId } = company.need(type, id);
    // A reception or order without a customer of its own takes the one of the order it points to.
    const customer = customerId ?? company.find('Order', orderId)?.customerId;
    // The key is built from the type: 'Reception' gives `receptionId` and 'Order' gives `orderId`,
    // the fields that the `refundableId` filter compares later.
    return { customerId: customer, currencyUnit, [`${type.toLowerCase()}Id`]: id };
  }
  // Every other type is looked up as a shipment, so a name such as 'BaseShipment' ends up here as
  // well.
  const { customerId, currencyUnit, exchangeRate, number, shippedAt } = company.need('Shipment', id);
  if (!shippedAt) throw new Refusal(`出仓单 ${number} 尚未发货，不能退货`);
  return { customerId, currencyUnit, exchangeRate, shipmentId: id };
}

function addLine(company: Company, refund: Row, { itemRefundableId, itemRefundableType, ...input }: Input) {
  // Written as a negated comparison so that a missing or unreadable quantity is refused too: it
  // becomes NaN, and NaN > 0 is false just as 0 > 0 is.
  if (!(Number(input.quantity) > 0)) throw new Refusal('退货数量必须大于 0');
  const source = itemRefundableId && company.need(itemRefundableType ?? 'ShipmentItem', itemRefundableId);
  // Compared only when both sides name a shipment. An order item, or a refund made out to a
  // customer, has none and passes.
  if (source?.shipmentId && refund.shipmentId && source.shipmentId !== refund.shipmentId) {
    throw new Refusal('所选产品不在该出仓单');
  }
  const isShipmentItem = source?.__typename === 'ShipmentItem';
  // A variant that was sent wins over that of the source, and a line without any source has to
  // name one itself.
  const productVariantId = input.productVariantId ?? source?.productVariantId;
  if (!productVariantId) throw new Refusal('请填写完全产品的信息');
  // A shipment item also hands on its order item, while any other source is itself stored as the
  // order item. `worth` relies on these two links to find the tax, looking at the shipment item
  // first.
  company.create('RefundItem', {
    refundId: refund.id,
    productVariantId,
    quantity: input.quantity,
    quantityUnit:
      input.quantityUnit ??
      source?.quantityUnit ??
      company.need('ProductVariant', productVariantId).quantityUnit,
    price: input.price ?? source?.price,
    expectedBatchCount: input.expectedBatchCount,
    shipmentItemId: isShipmentItem ? source.id : null,
    orderItemId: isShipmentItem ? source.orderItemId : source?.id,
  });
}

/** Whoever may approve refunds decides on those of the others. */
function makeRefund(company: Company, input: Input) {
  const { refundableType, refundableId, noticerIds = [], connectorId, items, ...own } = input;
  if (!items.length) throw new Refusal('请至少添加一款产品');
  const main = settingOf(company, 'main_currency_unit')?.val ?? 'rmb';
  const source = sourceOf(company, refundableType, refundableId);
  // Empty when the user may approve refunds himself, and also when nobody is granted it. In both
  // cases the refund skips approval and starts as `to_be_confirmed`.
  const approverIds = isGranted(company, 'Refund', 'approve')
    ? []
    : staffGranted(company, 'Refund', 'approve');
  // Nulls are dropped because they would otherwise overwrite what the source document supplied,
  // such as its currency, in the spread below.
  const given = Object.fromEntries(Object.entries(own).filter(([, value]) => value != null));
  // Later entries win: what was typed in beats the source, and the source beats the defaults. The
  // contact and the status come last, so the input cannot set them.
  const refund = company.create('Refund', {
    number: company.nextNumber('Refund', 'number', 'TH'),
    returnedAt: company.today(),
    currencyUnit: main,
    ...source,
    ...given,
    contactId: connectorId,
    status: approverIds.length ? 'pending_approval' : 'to_be_confirmed',
  });
  // The lines need the id of the refund, so they can be made only after it.
  for (const item of items) addLine(company, refund, item);
  tell(company, noticerIds, refund, 'refund.create', `退货单 ${refund.number} 已创建`);
  if (!approverIds.length) return refund;
  // The approval refers to the refund and the refund to the approval, so the refund is written a
  // second time once the id of the approval is known.
  const { id: creationAuditingId } = openApproval(company, refund, approverIds, refund.reason);
  return company.update('Refund', refund.id, { creationAuditingId });
}

type Steps = Record<string, { from: readonly string[]; to: string }>;

/** Takes a refund a step on. Goods that are in stock are credited, and no longer when they are to be counted anew. */
export function move(company: Company, id: string, type: RefundType, step: RefundStep) {
  // Each type has its own table of steps, so the type has to match before the step is looked up.
  // Otherwise a repair could be moved by a step meant for returns.
  if (typeOf(company.need('Refund', id)) !== type) throw new Refusal('退货单类型不符');
  const { from, to } = (refundSteps[type] as Steps)[step]!;
  const refund = standing(company, 'Refund', id, ...from);
  const isBack = company.list(refund, 'items').some((line) => returned(line, company).length > 0);
  // Leaving `to_be_confirmed` takes at least one returned roll on any line. One is enough; the
  // full announced quantity need not be there.
  if (from.includes('to_be_confirmed') && !isBack) throw new Refusal('尚未退回布匹，请先录入退回的布匹');
  // Storing stamps the time and reopening clears it. Any other step carries the old value along.
  const inStoredAt = step === 'store' ? company.now() : step === 'reopen' ? null : refund.inStoredAt;
  const next = company.records.put({ ...refund, status: to, inStoredAt, updatedAt: company.now() });
  // Billing comes after the new status is written and works from that row: storing a return of 60
  // metres at 10 adds a credit of -600, and reopening it takes the credit off again.
  bill(company, next);
  const action = `Refund${type === 'return' ? 'Return' : 'Repair'}Action`;
  tell(
    company,
    refund.creatorId ? [refund.creatorId] : [],
    next,
    `refund.${step}`,
    company.shape.textOf(action, step),
  );
  // Read again after billing and notifying, so the answer shows the record as it stands at the
  // end.
  return { refund: company.need('Refund', id) };
}

type Code = { batchClothCode: string };

/**
 * Hands the roll back so that the check can be nested in the call that moves it. A refusal then
 * comes before that roll is touched.
 */
function suited(roll: Row, line: Row) {
  if (roll.productVariantId !== line.productVariantId) throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  return roll;
}

/** Only what this customer has can come back from him. */
function soldTo(company: Company, roll: Row, { customerId }: Row) {
  // Asked first, so that a roll still on the shelf gets its own message and not the one for rolls
  // that never went to a customer.
  if (isStored(roll)) throw new Refusal(`布匹 ${roll.code} 已在仓库`);
  if (!isShipped(roll) || isElsewhere(roll)) throw new Refusal(`布匹 ${roll.code} 未曾发给客户`);
  const shipment =
    company.read(roll, 'shipmentItem.shipment') ?? company.read(roll, 'yardSaleItem.spotOrderShipment');
  // Refuses only when both customers are known and differ. A sale or refund without a customer
  // lets the roll through.
  if (shipment?.customerId && customerId && shipment.customerId !== customerId) {
    throw new Refusal(`布匹 ${roll.code} 售予其他客户`);
  }
  return roll;
}

/** Rolls are taken back until somebody says that all are there. */
const openRefund = (company: Company, line: Row) =>
  standing(company, 'Refund', line.refundId, 'to_be_confirmed');

/**
 * A key names what its rule serves: 'Mutation.…' a mutation, 'Refund.…' a computed field and
 * 'Refund?…' a search filter that tells whether a record matches.
 */
export const refunds: Rules = {
  'keeps Refund': [paymentsOf],
  'parts Refund': ['items'],
  'voided Refund': billed,

  'new Refund': () => ({ refundType: 'return', status: 'pending_approval' }),
  'Mutation.createRefund': (input, company) => ({ refund: makeRefund(company, input), error: null }),
  'Mutation.updateRefundReturnStatus': ({ id, action }, company) => move(company, id, 'return', action),
  'Mutation.updateRefundRepairStatus': ({ id, action }, company) => move(company, id, 'repair', action),
  'Refund.permittedActions': (refund) =>
    Object.entries(refundSteps[typeOf(refund)] as Steps)
      .filter(([, { from }]) => from.includes(refund.status))
      .map(([name]) => name),
  'Mutation.createRefundInternDeduction': ({ id, deductionType }, company) => {
    // The chosen deduction picks the rounding used in `over`, so the sum may change and the bill
    // has to follow.
    const refund = company.records.put({ ...company.need('Refund', id), internDeduction: deductionType });
    bill(company, refund);
    return { refund: company.need('Refund', id) };
  },
  'Mutation.deleteRefund': ({ id }, company) => {
    // Rolls that have come back must be called off first, since voiding the refund would leave
    // them without the papers that explain them.
    const lines = company.list(company.need('Refund', id), 'items');
    if (lines.some((line) => returned(line, company).length > 0)) throw new Refusal('请先取消退货');
    company.void('Refund', id);
  },
  /** What was refused waits for its seller to mend it or to void it. */
  'decided Refund': (refund, { status }, company) => {
    // Moves the refund on only if it still waits for approval, so a decision cannot pull it back
    // from a later status. Any other decision leaves it as it is.
    if (status !== 'approved' || refund.status !== 'pending_approval') return;
    company.update('Refund', refund.id, { status: 'to_be_confirmed' });
  },
  'Query.orphanEnumItems': ({ name }, { shape }) =>
    shape.enumValues(name).map((value) => ({ name: value, description: shape.textOf(name, value) })),
  'Query.refundsMeta': (args, company) => {
    const found = company.search('Refund', 'refundsMeta', args);
    return {
      totalCount: found.length,
      returnStatusCounts: statusCounts(found, 'return'),
      repairStatusCounts: statusCounts(found, 'repair'),
    };
  },
  'Refund?orderNumber': (refund, number, company) =>
    ['order', 'shipment.order', 'reception.order', 'items.orderItem.order'].some((path) =>
      company.list(refund, `${path}.orderNumber`).includes(number),
    ),
  /** Says only which record `refundableId` names. */
  'Refund?refundableType': () => true,
  'Refund?refundableId': (refund, id) =>
    [refund.customerId, refund.orderId, refund.shipmentId, refund.receptionId].includes(id),
  'RefundItem.batchQuantity': (line, company) => figures(line, company).balance,
  'RefundItem.cachedBatchCount': (line, company) => figures(line, company).count,
  'RefundItem.firstLabelUnit': firstUnit,
  'RefundItem.cachedBatchQuantityWithFirstLabelUnit': (line, company) =>
    totalIn(firstUnit(line, company), returned(line, company).map(balance)),
  'RefundItem.quantityWithYard': (line, company) =>
    totalIn('yard', [{ ...inUnit(line), value: figures(line, company).balance }]),
  'RefundItem.money': due,
  'RefundItem.refundedMoney': refunded,
  'Refund.totalQuantities': (refund, company) => asTexts(company.list(refund, 'items').map(inUnit)),
  /** In the units in which it was to come back. */
  'Refund.cachedBatchQuantity': (refund, company) =>
    asTexts(
      company.list(refund, 'items').flatMap((line) => {
        // Lines without a returned roll are left out, so their units do not show up with a zero.
        const { count, balance: value } = figures(line, company);
        return count ? { value, unit: inUnit(line).unit } : [];
      }),
    ),
  'Refund.sumMoney': over(due),
  'Refund.sumRefundedMoney': (refund, company) => over(refunded)(refund, company) || null,

  /** All that came back goes there. */
  'RefundItem.returnFactoryBatchCloths': (line, company) =>
    company.need('Refund', line.refundId).status.startsWith('repair')
      ? company.list(line, 'batchCloths')
      : [],

  /** Made for its return, since its label is lost. */
  'Mutation.allocReturnToStock': ({ refundItemId, batchClothsInfo }, company) => {
    const line = company.need('RefundItem', refundItemId);
    // Checked before any roll is made, so a refund in another status gets no new rolls.
    const refund = openRefund(company, line);
    const batchCloths = batchClothsInfo.map(({ quantity, quantityUnit }: Row) => {
      const { productVariantId } = line;
      // A quantity sent without a unit is taken in the unit of the line.
      const unit = quantityUnit ?? inUnit(line).unit;
      const roll = addRoll(company, { productVariantId, value: quantity, unit, manual: true });
      return takeBack(company, line, roll, refund);
    });
    return { batchCloths };
  },
  'Mutation.returnBatchClothToStock': ({ refundItemId, items }, company) => {
    const line = company.need('RefundItem', refundItemId);
    const refund = openRefund(company, line);
    for (const { batchClothCode } of items as Code[]) {
      const roll = suited(withCode(company, batchClothCode), line);
      takeBack(company, line, soldTo(company, roll, refund), refund);
    }
  },
  'Mutation.returnBatchClothToShipper': ({ refundItemId, items }, company) => {
    // These lines belong to a purchase refund, where goods leave the house. The variant is checked
    // here, but not the customer.
    const line = company.need('PurchaseRefundItem', refundItemId);
    const refund = company.need('PurchaseRefund', line.purchaseRefundId);
    for (const { batchClothCode } of items as Code[]) {
      sendAway(company, line, suited(withCode(company, batchClothCode), line), refund);
    }
    bill(company, refund);
  },
  'Mutation.batchCancelReturnFromRefund': ({ batchCloths }, company) => {
    for (const { refundItemId, batchClothCodes } of batchCloths) {
      const line = company.need('RefundItem', refundItemId);
      // Because `openRefund` wants `to_be_confirmed`, a stored return has to be reopened before
      // its rolls can be called off. No billing is needed here, as a return is credited from the
      // store step on.
      callOff(company, line, batchClothCodes, openRefund(company, line));
    }
  },
  'Mutation.batchCancelReturnFromPurchaseRefund': ({ batchCloths }, company) => {
    for (const { purchaseRefundItemId, batchClothCodes } of batchCloths) {
      const line = company.need('PurchaseRefundItem', purchaseRefundItemId);
      const refund = company.need('PurchaseRefund', line.purchaseRefundId);
      callOff(company, line, batchClothCodes, refund);
      // Billed within the loop, since each entry may belong to a different purchase refund.
      bill(company, refund);
    }
  },
};
