/*
 * Gives the shared product fields what they depend on: the form, the chosen goods, the currency,
 * the company's own fields and the settings in the route. `formType` decides where some of this
 * comes from: an 'Item' takes its currency and price unit from the route, while other types look
 * up the currency in the store. `LineFields` puts the buttons for going on under the fields.
 */
import { useMemo } from 'react';
import { orderCustomAttrs } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { opens, paramsOf } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { useAppSelector } from '@/Store/store';
import { createFormElement } from '../createFormElement';
import { getSimpleInputFormField } from '../customFields/getSimpleInputFormField';
import type { Form } from '../form';
import { LineFields } from './LineFields';
import { chosenCurrency } from './lineDrafts';
import type { ProductItemData } from './lineTools';
import type { LineValues, UnitOption } from './ProductLine';
import { productItemFields } from './productItemFields';
import { useLineGoods } from './useLineGoods';

type Props = {
  form: Form<LineValues>;
  formType: ProductItemData['formType'];
  hidesPrice?: boolean;
  /** Writes the line and starts a fresh one. Without it this line is all there is to enter. */
  onCreateNextProduct?: Press<any>;
};

/** The fields of a product line that is sold. The rest it reads from the route. */
export const ProductItemForm = withData(
  [orderCustomAttrs, props<Props>()],
  function ProductItemForm({ form, formType, hidesPrice, onCreateNextProduct, customAttrs, route }) {
    const opened = paramsOf<'product'>(route);
    // The default stands in for undefined only. A null category stays null, and so doesn't count
    // as raw either.
    const { variantCategory = 'finished', batchCategory, hiddenAddBtn, isBought } = opened;
    const isItem = formType === 'Item';
    const isRaw = variantCategory === 'raw';
    const { selectedProduct, selectProduct, createNewProduct } = useLineGoods(form);
    const currency = useAppSelector((state) =>
      isItem ? (opened.currency as UnitOption | undefined) : chosenCurrency(state, formType),
    );

    // Read for every form type, since hooks can't be called conditionally; only an 'Order' passes
    // it on below.
    const orderTypeId = useAppSelector(({ orderFormDraft }) => orderFormDraft.orderValue?.order_type?.value);

    // For an item, the batch category "samples" turns `sample` into true and any other into false,
    // while a missing one stays undefined. Other form types pass the category on as it is, and
    // only they name variant categories.
    const initialData: ProductItemData = useMemo(
      () => ({
        formType,
        isRaw,
        isBought,
        sample: isItem && batchCategory ? batchCategory === 'samples' : batchCategory,
        variantCategories: isItem ? undefined : [variantCategory],
        selectedProduct,
        selectProduct,
      }),
      [selectedProduct, variantCategory, batchCategory],
    );
    // The array stays the same until the attributes change. As long as there are none to map, it
    // is undefined.
    const customFields = useMemo(
      () => customAttrs.customAttrs?.nodes.map(getSimpleInputFormField),
      [customAttrs.customAttrs],
    );

    // Raw cloth has a creation screen of its own, which gets no order type. Both screens receive
    // `createNewProduct` from `useLineGoods`, which is tied to this form.
    const create = isRaw
      ? opens('CreateRawClothProductVariant', { createNewProduct })
      : opens('CreateNewProduct', {
          createNewProduct,
          orderTypeId: formType === 'Order' ? orderTypeId : null,
        });

    const Fields = createFormElement(form, productItemFields);
    return (
      <LineFields
        form={form}
        kind={isRaw ? '坯布' : undefined}
        onNext={onCreateNextProduct}
        hidesNext={hiddenAddBtn}
        onCreate={create}
      >
        <Fields
          initialData={initialData}
          warehouseId={opened.warehouseId}
          customerId={opened.customerId}
          currency={currency}
          hidesPrice={hidesPrice}
          priceUnit={isItem ? (opened.priceUnit ?? '元') : undefined}
          fields={customFields}
        />
      </LineFields>
    );
  },
);
