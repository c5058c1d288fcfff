import { type ComponentRef, useEffect, useMemo, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { orderCustomAttrs } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { hasScreen } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { createFormElement } from '../createFormElement';
import { getSimpleInputFormField } from '../customFields/getSimpleInputFormField';
import type { Form } from '../form';
import { chosenCurrency } from './lineDrafts';
import type { ProductItemData } from './lineTools';
import type { LineValues } from './ProductLine';
import { productItemFields } from './productItemFields';

type Props = {
  form: Form<LineValues>;
  formType: ProductItemData['formType'];
  hidesPrice?: boolean;
  /** Writes the line and starts a fresh one. Without it this line is all there is to enter. */
  onCreateNextProduct?: () => unknown;
};

/** The fields of a product line, and under them the ways to go on. The rest it reads from the route. */
export const ProductItemForm = withData(
  [orderCustomAttrs, props<Props>()],
  function ProductItemForm({ form, formType, hidesPrice, onCreateNextProduct, customAttrs, ...screen }) {
    const { navigation, route } = screen;
    const { variantCategory = 'finished', batchCategory, hiddenAddBtn } = route.params ?? {};
    const { bottom } = useSafeAreaInsets();
    const isItem = formType === 'Item';
    const isRaw = variantCategory === 'raw';
    const [selectedProduct, selectProduct] = useState<string>();
    const [created, setCreated] = useState(0);
    const currency = useAppSelector((state) => (isItem ? undefined : chosenCurrency(state, formType)));

    const orderTypeId = useAppSelector(({ orderFormDraft }) => orderFormDraft.orderValue?.order_type?.value);

    const initialData: ProductItemData = useMemo(
      () => ({
        formType,
        isRaw,
        sample: isItem && batchCategory ? batchCategory === 'samples' : batchCategory,
        variantCategories: isItem ? undefined : [variantCategory],
        selectedProduct,
        selectProduct,
        created,
      }),
      [selectedProduct, created],
    );
    const customFields = useMemo(
      () => customAttrs.customAttrs?.nodes.map(getSimpleInputFormField),
      [customAttrs.customAttrs],
    );

    /** Called by the screen that has created a record for this line. */
    const createNewProduct = ({ product, ...values }: Partial<LineValues>) => {
      form.setFieldsValue(values);
      if (product) {
        form.setFieldsValue({ product: { ...product, type: 'selectProduct' } });
        selectProduct(product.value);
      }
      setCreated(created + 1);
    };
    const creator = isRaw ? 'CreateRawClothProductVariant' : 'CreateNewProduct';
    const create = () =>
      navigation.navigate(creator, {
        createNewProduct,
        ...(!isRaw && { orderTypeId: formType === 'Order' ? orderTypeId : null }),
      });

    // A fresh line begins at the top, wherever the last one was left.
    const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
    useEffect(() => scroll.current?.scrollTo({ y: 0, animated: false }), [form]);

    const Fields = createFormElement(form, productItemFields);
    const kind = isRaw ? '坯布' : '产品';
    return (
      <>
        <KeyboardScrollView ref={scroll}>
          <Fields
            initialData={initialData}
            warehouseId={route.params?.warehouseId}
            customerId={route.params?.customerId}
            currency={currency}
            hidesPrice={hidesPrice}
            priceUnit={isItem ? (route.params?.priceUnit ?? '元') : undefined}
            fields={customFields}
          />
        </KeyboardScrollView>
        {onCreateNextProduct && (
          <View style={[styles.bar, { paddingBottom: bottom }]}>
            {!hiddenAddBtn && (
              <Button
                look="ghost"
                icon="ios-add-circle-outline"
                title={`继续添加${kind}`}
                onPress={onCreateNextProduct}
                foot
                style={styles.button}
              />
            )}
            {hasScreen(creator) && (
              <Button title={`创建${kind}`} onPress={create} foot style={styles.button} />
            )}
          </View>
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: 'white' },
  button: { flex: 1 },
});
