import type { ReceivableCardFragment } from '@/Data/generated/graphql';
import { defineRoutes, page, type Refetch, type Scope } from '@/Store/routes';

/** What callers of the money forms load anew once something was booked. */
export type MoneyCallbacks = Refetch & {
  receivablesRefetch?: () => unknown;
  customerRefetch?: () => unknown;
  orderRefetch?: () => unknown;
};

/** A shipment for which something is charged beside its goods. */
type Charged = { id: string; currencyUnitLabel: { name: string; zh_CN: string } };

export default defineRoutes({
  Receivables: page<Scope & { customer?: { id: string } }>(
    () => require('./Bills/ReceivableList').ReceivableList,
  ),
  /** Makes a new one, corrects one, or merges several. */
  CreateReceivable: page<
    MoneyCallbacks & {
      receivableTitleType?: 'new' | 'edit' | 'merge';
      customerId?: string;
      customerName?: string;
      shipment?: Charged;
      receivableId?: string;
      receivable?: ReceivableCardFragment;
      receivableIds?: readonly string[];
      receivableCustomers?: readonly string[];
      receivableCustomerIds?: readonly string[];
    }
  >(() => require('./Bills/ReceivableForm').ReceivableForm),
  /** On one receivable, on several at once, or on a customer alone. */
  CreateReceivableItem: page<
    MoneyCallbacks & {
      receivableId?: string;
      receivableIds?: readonly string[];
      customerId?: string;
      customerName?: string;
    }
  >(() => require('./Receipts/ReceiptForm').ReceiptForm),
  CreateReceivableItemFromRefund: page<
    MoneyCallbacks & { receivableId?: string; refundId: string; customerId?: string }
  >(() => require('./Receipts/RefundRecordForm').RefundRecordForm),
  ReceivableItems: page<{ customer?: { id: string }; defaultFilterText?: string }>(
    () => require('./Receipts/ReceiptList').ReceiptList,
  ),
});
