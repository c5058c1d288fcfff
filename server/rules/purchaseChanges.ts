/*
 * Carries a purchase from its creation through changes of price and supplier to arrival, reopening
 * and deletion. Steps that depend on the status go through one check against the shared step
 * table, which also names the status that follows. Passing goods on is left to the arrival
 * functions, which change no status, so goods can come in several parts before the purchase is
 * marked as arrived. Changes to the purchase, its status or a line's price are mostly followed by
 * billing, which has to come after the update because it is given the updated purchase.
 */
import { type PurchaseStep, purchaseSteps } from '../../App/Utilities/purchaseSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval } from './approvals.ts';
import { bill } from './bills.ts';
import { keepInputs } from './customFields.ts';
import { passOn, untransferred } from './purchaseArrivals.ts';

const stale = '采购单状态已改变';

/** The purchase, if it may take the step now. */
function ready(company: Company, id: string, step: PurchaseStep) {
  const purchase = company.need('RawClothsReception', id);
  const from: readonly string[] = purchaseSteps[step].from;
  // The status is read through the company and not taken from the row. A request from an outdated
  // screen fails here before anything is written.
  if (!from.includes(company.read(purchase, 'status'))) throw new Refusal(stale);
  return purchase;
}

/** A refused purchase gives its number to the one that takes its place, and goes to the same approvers. */
function handInAgain(company: Company, number: string) {
  const refused = company
    .all('RawClothsReception')
    .find((purchase) => purchase.number === number && company.read(purchase, 'status') === 'rejected');
  if (!refused) throw new Refusal(stale);
  // The refused purchase is voided before its successor is created, so the two don't hold the
  // number at the same time.
  company.void('RawClothsReception', refused.id);
  // If the refused purchase has no approval on record, the approvers are undefined and the new one
  // counts as purchased at once.
  return { number, approverIds: company.find('Auditing', refused.creationAuditingId)?.approverIds };
}

function notePrice(company: Company, line: Row, price: number | null | undefined) {
  // Undefined means that the price wasn't mentioned, whereas null clears it and is recorded: from
  // 12 to null leaves "12" and null in the history. The empty object adds nothing when the caller
  // spreads it.
  if (price === undefined || price === line.price) return {};
  const attribute = {
    column: '单价',
    previousValue: line.price?.toString() ?? null,
    currentValue: price?.toString() ?? null,
    createdAt: company.now(),
  };
  const change = company.create('PriceChange', {
    operatorId: company.viewer?.id,
    dataChangeAttributes: [attribute],
  });
  // The newest change comes first. This only returns the list; the caller has to store it with the
  // line.
  return { priceChangeIds: [change.id, ...(line.priceChangeIds ?? [])] };
}

export const purchaseChanges: Rules = {
  'Mutation.createRawClothsReceptionPurchase': (input, company) => {
    const { reaudit, number, items, optionalValues, ...values } = input;
    if (!items.length) throw new Refusal('请至少添加一款产品');
    // Fails on an unknown variant before anything is written. The variants stand in the order of
    // the items, which the units below rely on when they look up by index.
    const variants = items.map((item: Row) => company.need('ProductVariant', item.productVariantId));
    const type = company.find('PurchaseType', values.purchaseTypeId);
    const again = reaudit && number !== 'new' ? handInAgain(company, number) : undefined;
    // The reception type stands before the spread values and can be overridden by them. Number,
    // status and category stand after, so input can't set them. The category of the first item
    // holds for the whole purchase.
    const purchase = company.create('RawClothsReception', {
      receptionType: 'to_warehouse',
      ...values,
      number: again?.number ?? company.nextNumber('RawClothsReception', 'number', 'CG'),
      status: again?.approverIds ? 'auditing' : 'purchased',
      shipperType: values.shipperType ?? 'Supplier',
      currencyUnit: values.currencyUnit ?? 'rmb',
      variantCategory: variants[0].variantCategory,
      operatorId: company.viewer?.id,
      optionalInputIds: keepInputs(
        company,
        type ? company.list(type, 'optionalColumns') : [],
        optionalValues,
      ),
      items: items.map((item: Row, index: number) => ({
        ...item,
        quantityUnit: item.quantityUnit ?? variants[index].quantityUnit,
      })),
    });
    if (!again?.approverIds) return { reception: purchase };
    // The approval is opened on the purchase and so needs it to exist; its id is then written back
    // in a second step.
    const approval = openApproval(company, purchase, again.approverIds);
    return {
      reception: company.update('RawClothsReception', purchase.id, { creationAuditingId: approval.id }),
    };
  },
  'Mutation.updateRawClothsReception': ({ id, ...input }, company) => {
    const purchase = company.need('RawClothsReception', id);
    const { shipperId = purchase.shipperId } = input;
    // Only a real change of supplier is refused once something is payable. Sending the same
    // supplier again, or none, passes.
    if (shipperId !== purchase.shipperId && company.read(purchase, 'payable')) {
      throw new Refusal('采购单已生成应付款，不能更换供应商');
    }
    bill(company, company.update('RawClothsReception', id, input));
  },
  'Mutation.updateRawClothsReceptionItem': ({ id, ...input }, company) => {
    const line = company.need('RawClothsReceptionItem', id);
    if (company.read(line, 'reception.status') === 'arrived') {
      throw new Refusal('采购单已确认，请先重新确认再修改产品');
    }
    // The change of price is noted from the line as it was before this update, since the arguments
    // are worked out first.
    company.update('RawClothsReceptionItem', id, { ...input, ...notePrice(company, line, input.price) });
  },
  'Mutation.updateRawClothsReceptionItemPrice': ({ id, price }, company) => {
    const line = company.need('RawClothsReceptionItem', id);
    // Unlike the general change of a line, this also works on an arrived purchase, and therefore
    // hands it to billing afterwards.
    company.update('RawClothsReceptionItem', id, { price, ...notePrice(company, line, price) });
    bill(company, company.need('RawClothsReception', line.receptionId));
  },
  'Mutation.updateFinancialRawClothsReceptionItem': ({ id, ...input }, company) => {
    const line = company.update('RawClothsReceptionItem', id, input);
    bill(company, company.need('RawClothsReception', line.receptionId));
    return { receptionItem: line };
  },
  'Mutation.receiveRawClothsReception': ({ id, ...arrival }, company) => {
    const purchase = ready(company, id, 'arrive');
    return { reception: passOn(company, purchase, arrival) };
  },
  'Mutation.markRawClothsReceptionAsArrived': ({ id }, company) => {
    const purchase = ready(company, id, 'arrive');
    // Keeps the lines with something still to come: 100 purchased and 70 handed on leave 30. A
    // line that is complete or over-delivered yields 0 and drops out.
    const left = company.list(purchase, 'items').flatMap((line) => {
      const quantity = untransferred(line, company);
      const { rawNum, factoryNumber, purchasedBatchCount: batchCount } = line;
      return quantity ? [{ id: line.id, quantity, batchCount, rawNum, factoryNumber }] : [];
    });
    // Whoever has entered what came knows better than the purchase.
    if (purchase.autoReceiving && left.length && !company.blockers(purchase).length) {
      // Builds the same arrival that a person would enter, from the settings stored on the
      // purchase, so it passes the same checks and tells the same way.
      passOn(company, purchase, {
        receptionType: purchase.autoReceivingReceptionType,
        warehouseId: purchase.autoReceivingWarehouseId,
        factoryId: purchase.autoReceivingFactoryId,
        direct: purchase.autoSignReceived,
        handledAt: purchase.autoReceivingHandledAt,
        note: purchase.autoReceivingNote,
        images: purchase.autoReceivingImageIds,
        notifierIds: purchase.autoReceivingNotifierIds,
        items: left,
      });
    }
    bill(company, company.update('RawClothsReception', id, { status: purchaseSteps.arrive.to }));
  },
  'Mutation.revertArrivedRawClothsReception': ({ id }, company) => {
    // Called for its check alone. Reopening changes the status and leaves receptions and shipments
    // as they are.
    ready(company, id, 'reopen');
    bill(company, company.update('RawClothsReception', id, { status: purchaseSteps.reopen.to }));
  },
  'Mutation.deleteRawClothsReception': ({ id, withManualBatchCloths }, company) => {
    const purchase = company.need('RawClothsReception', id);
    if (withManualBatchCloths) {
      // A reception that only these rolls came with has nothing left to tell.
      const typedIn = company
        .list(purchase, 'receptions')
        .filter((reception) =>
          company
            .list(reception, 'items')
            .every((line) => company.read(line, 'BatchCloth.receptionItem.manual')),
        );
      // The receptions were picked out beforehand, because the test looks at their rolls, and
      // those are voided here.
      for (const roll of company.list(purchase, 'items.manualBatchCloths')) {
        company.void('BatchCloth', roll.id);
      }
      for (const reception of typedIn) company.void('Reception', reception.id);
    }
    // Comes last, since the rolls and receptions are reached through the purchase.
    company.void('RawClothsReception', id);
  },
  'Mutation.deleteRawClothsReceptionAllQcTasks': ({ id }, company) => {
    const purchase = company.need('RawClothsReception', id);
    for (const line of company.list(purchase, 'receptions.items')) {
      // Skips lines without a task and those whose task can't be found.
      if (!company.find('QualityControlTask', line.qualityControlTaskId)) continue;
      company.void('QualityControlTask', line.qualityControlTaskId);
      // Clears the link so that the line doesn't keep pointing to a voided task.
      company.update('ReceptionItem', line.id, { qualityControlTaskId: null });
    }
  },
};
