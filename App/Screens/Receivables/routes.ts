import type { AccountQuery, ReceivableCardFragment } from '@/Data/generated/graphql';
import { defineRoutes, page, type Refetch, type Scope } from '@/Store/routes';

/** What callers of the money forms load anew once something was booked. */
export type MoneyCallbacks = Refetch & {
  receivablesRefetch?: () => unknown;
  customerRefetch?: () => unknown;
  orderRefetch?: () => unknown;
};

type Named = { id: string; name: string };

/** A shipment for which something is charged beside its goods. */
type Charged = { id: string; currencyUnitLabel: { name: string; zh_CN: string } };

type OpenedAccount = NonNullable<AccountQuery['account']>;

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
      /** What the user has seen to be open on it. */
      remainderAmount?: number;
      receivableIds?: readonly string[];
      customerId?: string;
      customerName?: string;
    }
  >(() => require('./Receipts/ReceiptForm').ReceiptForm),
  CreateReceivableItemFromRefund: page<
    MoneyCallbacks & {
      receivableId?: string;
      refundId: string;
      customerId?: string;
      /** What the customer has to get for the goods, as the user has seen it. */
      credit?: Pick<ReceivableCardFragment, 'id' | 'remainderAmount' | 'currencyUnitLabel'> | null;
    }
  >(() => require('./Receipts/RefundRecordForm').RefundRecordForm),
  ReceivableItems: page<{ customer?: { id: string }; defaultFilterText?: string }>(
    () => require('./Receipts/ReceiptList').ReceiptList,
  ),

  CustomerReceivedDetail: page<{ customer?: Named | null; id?: string; customerRefetch?: () => unknown }>(
    () => require('./Customers/CustomerReceivables').CustomerReceivables,
  ),
  Transactions: page<{ customerId: string; customerName?: string }>(
    () => require('./Customers/CustomerStatement').CustomerStatement,
  ),
  ReceivableStatistics: page(() => require('./Statistics/ReceivableStatistics').ReceivableStatistics),

  Accounts: page(() => require('./Accounts/AccountList').AccountList),
  AccountDetail: page<{ account: { id: string } }>(() => require('./Accounts/AccountDetail').AccountDetail),
  CreateAccount: page<Refetch & { account?: OpenedAccount }>(
    () => require('./Accounts/AccountForm').AccountForm,
  ),
  CreateAccountChanges: page<Refetch & { account: Pick<OpenedAccount, 'id'> & Partial<OpenedAccount> }>(
    () => require('./Accounts/BalanceCorrectionForm').BalanceCorrectionForm,
  ),
  CreateTransfer: page<Refetch>(() => require('./Accounts/TransferForm').TransferForm),
});
