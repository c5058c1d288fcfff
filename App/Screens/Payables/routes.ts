import type {
  DepositFragment,
  LabelFragment,
  PayableCardFragment,
  PayableLineFragment,
  ProcessedItemFragment,
} from '@/Data/generated/graphql';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { Priced } from './Processing/priceForms';

type Named = { id: string; name: string };

/** A deposit that is made, or with `isUse` one that is put to use. */
type MadeDeposit = { isUse?: boolean; id?: string; account?: Named | null };

type Assignment = Pick<DepositFragment, 'id' | 'currencyUnitLabel'> &
  Partial<Pick<DepositFragment, 'amount' | 'depositAmount' | 'customer' | 'receiverId' | 'receiverType'>>;

export default defineRoutes({
  Payables: page<Scope>(() => require('./Bills/PayableList').PayableList),
  /** Makes a new payable, or corrects what is told about one. */
  CreatePayable: form<{
    payableId?: string;
    payable?: PayableCardFragment;
    order?: { id: string };
    /** The sampled item of a task. */
    sampleId?: string;
    factoryId?: string;
  }>('updatePayable', () => require('./Bills/PayableForm').PayableForm),

  PayableItems: page(() => require('./Payments/PaymentList').PaymentList),
  /** Books what was paid on one payable, on several at once, or to a receiver alone. */
  CreatePayableItem: form<{
    payable?: Pick<PayableCardFragment, 'id' | 'receiverId' | 'receiverType'> &
      Partial<Pick<PayableCardFragment, 'remainderAmount'>>;
    payables?: readonly string[];
    booked?: () => void;
  }>('createPayableItem', () => require('./Payments/PaymentForm').PaymentForm),
  PayableStatistics: page(() => require('./Statistics/PayableStatistics').PayableStatistics),

  RepayPayables: page(() => require('./Reimbursements/ReimbursementList').ReimbursementList),
  CreateRepayPayable: form<{ employeeId: string }>(
    'createPayable',
    () => require('./Reimbursements/ReimbursementForm').ReimbursementForm,
  ),

  Deposits: page(() => require('./Deposits/DepositList').DepositList),
  /** Takes a deposit from a customer: 定金, or with `isPurchase` 提货款. */
  CreateDeposit: form<
    MadeDeposit & {
      isPurchase?: boolean;
      order?: {
        id: string;
        customer: Named | null;
        currencyUnitLabel: LabelFragment;
        expectedDepositAmount?: number | null;
        /** What of it is still to be paid, as the user has seen it. */
        openDeposit?: number;
      };
      depositableId?: string;
    }
  >('createDeposit', () => require('./Deposits/ReceivedDepositForm').ReceivedDepositForm),
  /** Pays a deposit to a supplier, a factory or others. */
  CreatePayableDeposit: form<
    MadeDeposit & {
      receiverType?: string;
      receiverId?: string;
      depositableType?: string;
      depositableId?: string;
    }
  >('createDeposit', () => require('./Deposits/PaidDepositForm').PaidDepositForm),
  AssignDeposit: form<Assignment>(
    'assignDeposit',
    () => require('./Deposits/AssignDepositForm').AssignReceivedDeposit,
  ),
  AssignPayableDeposit: form<Assignment>(
    'assignDeposit',
    () => require('./Deposits/AssignDepositForm').AssignPaidDeposit,
  ),
  CreateSkipDepositsApplication: form<{
    order: {
      id: string;
      orderNumber: string;
      customer: { name: string } | null;
      depositReason: string | null;
      purchaseDepositReason: string | null;
    };
    isPurchase?: boolean;
  }>('createSkipDepositsApplication', () => require('./Deposits/SkipDepositForm').SkipDepositForm),

  ProcessingPayables: page<
    Scope & { defaultTabActiveIndex?: number; rawClothsTransfersDefaultFilterValue?: object }
  >(() => require('./Processing/ProcessingPayables').ProcessingPayables),
  /** Sets one price for many lines, or with `editColor` the colour of one. */
  UpdateReceptionItem: form<{
    receptionItems?: readonly Priced[];
    booked?: () => void;
    editColor?: boolean;
    receptionItem?: Pick<ProcessedItemFragment, 'id' | 'colorTagLabel' | 'currencyUnit'>;
  }>('batchUpdateReceptionItemDetailPrice', () => require('./Processing/priceForms').ReceptionPriceForm),
  UpdateProductionsCost: form<{ productions?: readonly Priced[]; booked?: () => void }>(
    'batchUpdateProductionDetailPrice',
    () => require('./Processing/priceForms').ProductionPriceForm,
  ),
  UpdateRawClothsTransferCost: form<{ rawClothsTransfers?: readonly Priced[]; booked?: () => void }>(
    'batchUpdateRawClothsTransfersDetailPrice',
    () => require('./Processing/priceForms').TransferPriceForm,
  ),
  UpdateSamplesCost: form<{ samples?: readonly Priced[]; booked?: () => void }>(
    'batchUpdateSampleActualPrice',
    () => require('./Processing/priceForms').SamplePriceForm,
  ),
  /** Enters what is payable for a line of a reception, or with `type` for a transfer between factories. */
  updaterReceptionItemDetail: form<{
    type?: 'RawClothsTransfer';
    data: { id: string };
    mode?: 'general' | 'detail' | null;
  }>('updateReceptionItem', () => require('./Processing/FinancialLengths').FinancialLengths),

  RawClothReceptionPurchasePayables: page<
    Scope & {
      defaultStartDate?: string;
      defaultEndDate?: string;
      defaultActiveIndex?: number;
      defaultTabActiveIndex?: number;
    }
  >(() => require('./Purchases/PurchasePayables').PurchasePayables),
  updatePurchaseItem: form<{ type?: 'rawReception'; data: PayableLineFragment; purchaseId: string }>(
    'updateFinancialRawClothsReceptionItem',
    () => require('./Purchases/PurchaseItemFinancialForm').PurchaseItemFinancial,
  ),
  /** What a purchase costs beside its goods; `item` is one to correct. */
  CreatePayOthers: form<{
    rawClothsReception: {
      id: string;
      shipperId?: string | null;
      shipperType?: string | null;
      shipperName?: string | null;
    };
    item?: { id: string };
  }>('updatePayable', () => require('./Purchases/SundryForm').SundryForm),
});
