import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type {
  OrderOptionsForFormsQuery,
  ProductVariantCategory,
  RawClothsReceptionFragment,
  RawClothsReceptionTypesQuery,
} from '@/Data/generated/graphql';
import type { CustomValue } from '@/Forms/customFields/values';
import type { Choice } from '@/Forms/defineForm';
import type { PickedVariant } from '@/Forms/productLine/fields/ProductVariantPicker';
import type { LineVariant, ProductLine, VariantOption } from '@/Forms/productLine/ProductLine';
import type { Opened } from '@/Forms/wizard/defineFlow';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';
import type { Label } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';

export type OrderToBuyFor = OrderOptionsForFormsQuery['orders']['nodes'][number];

/** The base information of a purchase. */
export type PurchaseValue = {
  /** "Supplier" or "Factory", and the one of that kind. */
  shipperType?: Choice | null;
  factoryShipperId?: Choice | null;
  supplierId?: Choice | null;
  billingType?: Choice | null;
  buyerIds?: readonly Choice[] | null;
  trackerIds?: readonly Choice[] | null;
  orderId?: Choice<OrderToBuyFor> | null;
  purchaseTypeId?: Choice<RawClothsReceptionTypesQuery['rawClothsReceptionTypes'][number]> | null;
  receptionTags?: readonly Choice[] | null;
  note?: string | null;
  taxRate?: string | null;
  spec?: string | null;
  images?: readonly PictureEntry[] | null;

  currencyUnit?: Choice | null;
  exchangeRate?: string | null;

  expectedArrivedAt?: Date | null;
  purchasedDate?: Date | null;

  /** The goods are passed on by themselves once they arrive. */
  autoReceiving?: boolean | null;
  autoReceivingReceptionType?: Choice | null;
  autoReceivingFactory?: Choice | null;
  autoReceivingWarehouse?: Choice | null;
  autoSignReceived?: boolean | null;
  autoReceivingHandledAt?: Date | null;
  autoReceivingNotifierIds?: readonly Choice[] | null;
  autoReceivingImages?: readonly PictureEntry[] | null;
  autoReceivingNote?: string | null;
};

type Common = Pick<ProductLine, 'price' | 'moreOrLessWithMark'> & {
  rawNum?: string;
  /** The weaving mill's. */
  factoryNumber?: string;
  purchasedQuantity?: string;
  unit?: Choice;
  batchCount?: string;
};

/** What the form of a line holds; several variants make several lines. Numbers are texts, as they were typed. */
export type PurchaseLineValues = Common & { productVariant?: PickedVariant };

export type PurchaseLine = Common & {
  /** The id of the variant. */
  id: string;
  productVariant: VariantOption & { upData?: { value?: string; label?: string } };
};

export type TakenPurchase = Taken<PurchaseValue, PurchaseLine>;

/** What was taken down of a new purchase. */
export const purchaseDraft = flowDraft<PurchaseValue, PurchaseLine>('rawClothsReceptionFormDraft');

/** What the wizard can be opened with. */
export type Brought = Opened & {
  /** "edit" changes the purchase `data`; "reaudit" hands it in again after it was refused. */
  receptionType?: 'new' | 'edit' | 'reaudit';
  data?: RawClothsReceptionFragment;
  variantCategory?: ProductVariantCategory | null;
  /** The order for which the goods are bought. */
  orderId?: string;
  /** Lines of an order or of a cart. */
  items?: readonly GivenGoods[];
  /** The currency of their prices, where that isn't the company's own. */
  pricedIn?: string;
  /** The goods of the lines are those of an order, and stay so. */
  receptionFromOrder?: boolean;
  /** The company's own fields of the order: the purchase begins with them. */
  autoFillOptionalInputs?: boolean;
  optionalInputs?: readonly CustomValue[];
  callback?: () => unknown;
  /** The page of the refused purchase, which closes with the flow. */
  fromRouteKey?: string;
};

/** The kind of goods that are bought. */
export const categoryOf = ({ opened, values }: { opened: Brought; values: PurchaseValue }) =>
  opened.variantCategory ?? values.orderId?.data?.variantCategory ?? 'finished';

/** Goods as orders, carts and refused purchases bring them along. */
export type GivenGoods = {
  productVariant: GivenVariant;
  quantity?: Numeric;
  price?: Numeric;
  batchCount?: Numeric;
  unit?: { value: string; label: string } | null;
  quantityUnit?: unknown;
};

export type GivenVariant = Omit<LineVariant, 'rawCloth'> & {
  rawCloth?: { id: string; name: string } | null;
  name?: string;
  quantityUnitLabel?: UnitLabel | null;
  product?: { id: string; name: string; title?: string | null } | null;
};

export type UnitLabel = Label & { name: string };
