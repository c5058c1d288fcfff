import { currencyUnits, fetchQuantityUnitTypes, gramWeightUnits, widthUnits } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { currencyToSend, isOn, isPermitted } from '@/Data/permits';
import { createAttachment } from '@/Data/recordQueries';
import {
  batchClothWarehouseStockMode,
  fetchCurrencySetting,
  gramWeightUnitSetting,
  productVariantPermission,
  widthUnitSetting,
} from '@/Data/settingQueries';
import { type Data, props } from '@/Data/withData';
import { fetchAllProductsPagination } from '@/Screens/Products/queries';
import {
  fetchAllFinishedProductVariant,
  fetchAllFinishedProductVariantForCreateOrder,
  fetchAllRawProductVariantWithAliasName,
} from '@/Screens/Products/variantQueries';
import type { RootState } from '@/Store/store';
import { stockIn } from '@/Utilities/amounts';
import { getCurrencyUnit, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric, numberText } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import type { Tools } from '../defineForm';
import { type FormType, patternsOf } from './lines';
import type { Amount, ChosenVariant, LineValues, UnitOption } from './ProductLine';

// What the fields of a product line read, and what they work out from it.

export type ProductItemData = {
  /** "Item" for a line that goes to the caller and into no draft. */
  formType: FormType | 'Item';
  isRaw: boolean;
  /** The price list's prices are for what is sold. */
  isBought?: boolean;
  sample?: string | boolean;
  variantCategories?: readonly ProductVariantCategory[];
  /** The product to which the patterns are narrowed, and how one is chosen. */
  selectedProduct?: string;
  selectProduct: (productId: string | undefined) => void;
};

export const composeGpl = [
  fetchAllFinishedProductVariantForCreateOrder,
  fetchAllFinishedProductVariant,
  fetchAllProductsPagination,
  fetchAllRawProductVariantWithAliasName,
  fetchCurrencySetting,
  currencyUnits,
  createAttachment,
  fetchQuantityUnitTypes,
  productVariantPermission,
  widthUnits,
  gramWeightUnits,
  widthUnitSetting,
  gramWeightUnitSetting,
  batchClothWarehouseStockMode,
  props<{
    initialData: ProductItemData;
    warehouseId?: string;
    customerId?: string;
    /** The currency of the order or shipment, where the company works in several. */
    currency?: UnitOption;
    /** Names the currency where no flow has one. */
    priceUnit?: string;
    hidesPrice?: boolean;
  }>(),
] as const;

export const mapToProps = ({ printSetting: { payload } }: RootState) => ({
  selectedUnit: payload.selectedUnit,
  labelStyleIds: payload.labelStyleIds,
});

export type Given = Data<typeof composeGpl> & ReturnType<typeof mapToProps>;
export type Reads = Pick<Tools<LineValues, object, Given>, 'form' | 'getProps'>;

/** Lines of a flow take what is in stock, others any pattern. */
export const patternList = ({ getProps }: Pick<Reads, 'getProps'>) =>
  getProps(
    getProps(['initialData', 'formType']) === 'Item' ? 'productVariants' : 'productVariantsForCreateOrder',
  );

export const showsCost = ({ getProps }: Pick<Reads, 'getProps'>) =>
  isPermitted(getProps('productVariantPermission'), 'view_cost');

export const currencyOf = ({ getProps }: Reads) =>
  currencyToSend(getProps('currencySetting'), getProps('currency')?.value);

export const chosenPatterns = ({ form }: Reads) =>
  patternsOf({
    specification: form.getFieldValue('specification'),
    productVariant: form.getFieldValue('productVariant'),
  });

/** The unit of the line: the chosen one, else that in which the pattern is kept. */
export const unitText = (reads: Reads) =>
  reads.form.getFieldValue('unit')?.label ?? typeToLabel(chosenPatterns(reads)[0]?.data.quantityUnitLabel);

/** "元 / 米" */
export function priceText(reads: Reads) {
  const currency =
    reads.getProps('priceUnit') ??
    getCurrencyUnit(currencyOf(reads), reads.getProps('currencyUnits').__type?.enumValues);
  const unit = unitText(reads);
  return unit ? `${currency} / ${unit}` : currency;
}

const some = (amount: Numeric) => numberText(floatNumberToFixed(amount) || undefined);

/** What can still be allotted of a pattern. */
function stockOf({ data }: ChosenVariant, reads: Reads) {
  const byWarehouse = isOn(reads.getProps('batchClothWarehouseStockMode'));
  const own = data.quantityUnitLabel;
  const { format = '', arrayData = [] } = data.batchCloths2?.totalUnifieldQuantitySummary ?? {};
  const kept = data.quantityInWarehouseStock;
  const rolls = byWarehouse ? data.batchCountInWarehouseStock : data.countInStockStatus;
  return {
    // Carts bring lines whose stock was never asked for.
    text: !byWarehouse ? format : kept == null ? '' : quantityText(kept, typeToLabel(own)),
    quantity: stockIn(
      reads.form.getFieldValue('unit'),
      byWarehouse ? [{ type: own?.name, value: kept }] : arrayData,
      { own: own?.name, cloth: data.product },
    ),
    rolls: some(rolls),
  };
}

/** The stock to show beside a field; of several patterns none can stand for all. */
export function stockToShow(reads: Reads) {
  const [pattern, ...others] = chosenPatterns(reads);
  return pattern && !others.length ? stockOf(pattern, reads) : undefined;
}

/** All that is left: a text for one pattern, for several a text each. Nothing where nobody knows of any. */
export function allOf(kind: 'quantity' | 'rolls', reads: Reads): Amount | undefined {
  const each = chosenPatterns(reads).map(
    (pattern) => [pattern.value, stockOf(pattern, reads)[kind]] as const,
  );
  if (!each.some(([, left]) => left)) return undefined;
  return each.length > 1 ? Object.fromEntries(each.map(([id, left = '']) => [id, left])) : each[0]![1];
}
