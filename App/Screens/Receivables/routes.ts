import type { AccountQuery, ReceivableCardFragment } from '@/Data/generated/graphql';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { Label } from '@/Utilities/labels';

type Named = { id: string; name: string };

/** A shipment for which something is charged beside its goods. */
type Charged = { id: string; currencyUnitLabel: { name: string; zh_CN: string } };

type OpenedAccount = NonNullable<AccountQuery['account']>;

export default defineRoutes({
  Receivables: page<Scope & { customer?: { id: string } }>(
    () => require('./Bills/ReceivableList').ReceivableList,
  ),
  /** Makes a new receivable, corrects one, or merges several. */
  CreateReceivable: form<{
    receivableTitleType?: 'new' | 'edit' | 'merge';
    customerId?: string;
    customerName?: string;
    shipment?: Charged;
    receivableId?: string;
    receivable?: ReceivableCardFragment;
    receivableIds?: readonly string[];
    receivableCustomers?: readonly string[];
    receivableCustomerIds?: readonly string[];
    booked?: () => void;
  }>('createReceivable', () => require('./Bills/ReceivableForm').ReceivableForm),
  /** Books a receipt on one receivable, on several at once, or on a customer alone. */
  CreateReceivableItem: form<{
    receivableId?: string;
    /** What the user has seen to be open on it. */
    remainderAmount?: number;
    receivableIds?: readonly string[];
    customerId?: string;
    customerName?: string;
    booked?: () => void;
  }>('createReceivableItem', () => require('./Receipts/ReceiptForm').ReceiptForm),
  CreateReceivableItemFromRefund: form<{
    receivableId?: string;
    refundId: string;
    customerId?: string;
    /** What the customer has to get for the goods, as the user has seen it. */
    credit?: Pick<ReceivableCardFragment, 'id' | 'remainderAmount' | 'currencyUnitLabel'> | null;
    /** What the goods are worth that he is to return. */
    agreed?: { amount: number; currencyUnitLabel: Label };
  }>('createReceivableItem', () => require('./Receipts/RefundRecordForm').RefundRecordForm),
  ReceivableItems: page<{ customer?: { id: string }; defaultFilterText?: string }>(
    () => require('./Receipts/ReceiptList').ReceiptList,
  ),

  CustomerReceivedDetail: page<{ customer?: Named | null; id?: string }>(
    () => require('./Customers/CustomerReceivables').CustomerReceivables,
  ),
  Transactions: page<{ customerId: string; customerName?: string }>(
    () => require('./Customers/CustomerStatement').CustomerStatement,
  ),
  ReceivableStatistics: page(() => require('./Statistics/ReceivableStatistics').ReceivableStatistics),

  Accounts: page(() => require('./Accounts/AccountList').AccountList),
  AccountDetail: page<{ account: { id: string } }>(() => require('./Accounts/AccountDetail').AccountDetail),
  CreateAccount: form<{ account?: OpenedAccount }>(
    'createAccount',
    () => require('./Accounts/AccountForm').AccountForm,
  ),
  CreateAccountChanges: form<{ account: Pick<OpenedAccount, 'id'> & Partial<OpenedAccount> }>(
    'createAccountChange',
    () => require('./Accounts/BalanceCorrectionForm').BalanceCorrectionForm,
  ),
  CreateTransfer: form('createAccountTransfer', () => require('./Accounts/TransferForm').TransferForm),
});
