import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { Choice } from '../defineForm';

export type Held = Choice | null | undefined;
export type Flag = { value: boolean; label: string };

export type MoneyValues = {
  customer?: Held;
  fundTypeId?: Held;
  product?: Held;
  currencyUnit?: Held;
  /** How much of the main currency one is worth. */
  exchangeRate?: string;
  /** Whether the amount counts as it is typed, or the other way. */
  amountType?: Flag;
  /** The amount as it was typed. */
  debt?: string;
  /** Whether no money moves. */
  deduction?: Flag;
  deductionAmountType?: Flag;
  deductionAmount?: string;
  account?: Held;
  taxInclusive?: boolean;
  colorTag?: { value: string | null; label: string } | null;
  note?: string;
  reason?: string;
  images?: readonly PictureEntry[];
  receivedAt?: Date;
  payedAt?: Date;
  balanceAt?: Date;
  debtDate?: Date;
  repayDate?: Date;
  settledAt?: Date;
  payableTypeId?: Held;
  /** Whose purchase a sundry fee belongs to. */
  shipperName?: string;
  noticerIds?: readonly Choice[];
} & Receivers &
  Documents;

/** Whom the company pays, each kind under its own name. */
type Receivers = {
  receiverType?: Held;
  Relevance?: Held;
  Department?: Held;
  Factory?: Held;
  Employee?: Held;
  Supplier?: Held;
  LogisticsCompany?: Held;
};

/** What money belongs to: its kind, and the document under that. */
type Documents = {
  holdType?: Choice;
  orderId?: Held;
  shipmentId?: Held;
  RawClothsReception?: Held;
  Production?: Held;
  Reception?: Held;
  Sample?: Held;
};

export type MoneyName = keyof MoneyValues;
