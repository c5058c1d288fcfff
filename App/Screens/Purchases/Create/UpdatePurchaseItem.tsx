/*
 * Edits one line of an existing purchase, starting from the record that the opener hands over, not
 * from a query of its own. `valuesOf` turns the record into form values. The purchase is asked for
 * again through `refetch`, which serves both the form and the check before a quantity is lowered.
 */
import type { ProductVariantCategory, RawClothsReceptionItemFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { productOption, unitOption } from '@/Forms/recordOptions';
import { nameOfLeft } from '@/Forms/takes';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { numberText } from '@/Utilities/numbers';
import { nameOfGoods } from '../boughtGoods';
import { updateRawClothsReceptionItem } from '../changeQueries';
import { fetchPurchasedLines } from '../queries';
import { lineInput } from './purchaseInput';
import { purchaseLineForm } from './purchaseLineForm';
import type { PurchaseLineValues } from './purchaseValue';

/**
 * `editData` fills the form at once; `purchaseId` is needed to find the line again later, and the
 * rest goes to the fields.
 */
export type ItemToEdit = {
  editData: RawClothsReceptionItemFragment;
  purchaseId: string;
  variantCategory?: ProductVariantCategory | null;
  currencyUnit?: string;
};

/**
 * The form works with text and options where the record has numbers, ids and nulls, so each value
 * is converted and null becomes undefined. The product goes in as `upData`, and only if the
 * variant has one.
 */
function valuesOf(item: RawClothsReceptionItemFragment): PurchaseLineValues {
  const { productVariant: variant } = item;
  const { product } = variant;
  return {
    productVariant: {
      value: variant.id,
      data: {
        value: variant.id,
        label: nameOfGoods(variant),
        data: variant as never,
        images: variant.availableImages.map(({ url }) => url),
      },
      upData: product ? productOption(product) : undefined,
    },
    rawNum: item.rawNum ?? undefined,
    factoryNumber: item.factoryNumber ?? undefined,
    purchasedQuantity: numberText(item.purchasedQuantity),
    unit: unitOption(item.quantityUnitLabel),
    batchCount: numberText(item.purchasedBatchCount),
  };
}

/** Changes what a line of a purchase says of its goods; its price is corrected by itself. */
export const UpdatePurchaseItem = withData(
  [updateRawClothsReceptionItem, fetchPurchasedLines],
  function UpdatePurchaseItem({ updateRawClothsReceptionItem, purchasedLines, route }) {
    const opened = paramsOf<'CreateRawClothsReceptionPurchaseProduct'>(route);
    const { editData: item, purchaseId, ...host } = opened;
    // Asks for all lines of the purchase and picks this one by its id. The result is undefined if
    // the line or the purchase is gone.
    const refetch = async () => {
      const { rawClothsReception: purchase } = await purchasedLines.ask({ id: purchaseId });
      return { item: purchase?.items.find(({ id }) => id === item.id) };
    };
    // Record and `refetch` together take the place of a query.
    const form = useEditForm<PurchaseLineValues, { item: RawClothsReceptionItemFragment | undefined }>(
      { item, refetch },
      ({ item }) => item && valuesOf(item),
    );
    const sending = useSubmit({
      form,
      // What was passed on was bought.
      takes: async ({ purchasedQuantity }) => {
        // How much the quantity is lowered: from 300 to 250 it is 50. The server is asked only for
        // a real decrease; a number that is missing gives NaN, which is not above 0 either.
        const by = Number(form.stored('purchasedQuantity')) - Number(purchasedQuantity);
        const { item: now } = by > 0 ? await refetch() : {};
        // Nothing to compare: the quantity was not lowered, or the line no longer exists.
        if (!now) return [];
        // Only what was not passed on yet can be taken back. With 100 of 300 left, lowering the
        // quantity by 150 goes beyond that.
        const { id, productVariant, untransferredQuantity: left, quantityUnitLabel: unit } = now;
        return [
          { id, name: nameOfLeft({ name: nameOfGoods(productVariant) }, '可减少数量'), left, by, unit },
        ];
      },
      send: (values) =>
        updateRawClothsReceptionItem({
          variables: { input: { id: item.id, ...form.changes(values, lineInput) } },
        }),
      success: '更新成功',
    });
    // `isFixed` and `isSaved` tell the shared line form that it shows a line that already exists.
    return (
      <FormScreen
        inHeader
        title="编辑信息"
        fields={purchaseLineForm}
        host={{ ...host, isFixed: true, isSaved: true }}
        {...sending}
      >
        <FormProgressBar total={2} current={2} />
      </FormScreen>
    );
  },
);
