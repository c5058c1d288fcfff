/*
 * Joins the product's information, the paged list of its variants and, while variants are being
 * chosen, the bar that puts them into a cart. The permits are read once here and handed down as
 * `showCost` and `showPrice`. `useBatch` keeps the chosen rows: `VariantRow` reports a touch to
 * it, `CartBar` receives the result and unchecks all after adding.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { useBatch } from '@/Components/Lists/useBatch';
import { TextButton } from '@/Components/TextButton';
import { isPermitted } from '@/Data/permits';
import { productPermission } from '@/Data/settingQueries';
import { type Data, props, withData } from '@/Data/withData';
import { opens } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { CartBar } from '../CartBar';
import type { fetchProductByIdWithoutVariants } from '../queries';
import { useNewPicture } from '../useNewPicture';
import type { fetchProductVariantsByProductId } from '../variantQueries';
import { ProductInformation } from './ProductInformation';
import { type ProductVariantRow, VariantRow } from './VariantRow';

/**
 * `selectMode` is optional because the approval screen leaves it out: there the rows only open and
 * no cart appears.
 */
type Props = Data<[typeof fetchProductByIdWithoutVariants, typeof fetchProductVariantsByProductId]> & {
  /** Variants are being chosen for the cart. */
  selectMode?: boolean;
};

/** Everything about a product under the header, also for those who decide about it. */
export const ProductDetailBody = withData(
  [productPermission, props<Props>()],
  function ProductDetailBody({ product: query, productVariants, selectMode = false, route, ...given }) {
    // Both screens that draw this body check for the product first. Another caller has to do the
    // same, as the next lines read its fields at once.
    const product = query.product!;
    // Two separate permits: someone may see the cost without the prices, or the prices without the
    // cost.
    const showCost = isPermitted(given.productPermission, 'view_cost');
    const showPrice = isPermitted(given.productPermission, 'view_price');

    const rows = pagedRows(productVariants, 'productVariants');
    const { checkedValues, onChangeChecked, checkAll, uncheckAll } = useBatch<ProductVariantRow>(
      rows.data,
      true,
    );
    // `useBatch` is given the loaded rows alone, so choosing all waits until every variant is
    // loaded. With 20 of 45 loaded this is false, and the heading keeps the button that creates a
    // variant, even in select mode.
    const isComplete = product.variantsCount === (rows.data?.length ?? 0);

    const { addPicture } = useNewPicture({
      busy: '上传中...',
      success: '上传成功',
    });

    // The form opens for this product and gets its category along, so that the new variant starts
    // with that of its siblings.
    const createVariant = opens('CreateNewProduct', {
      productId: product.id,
      variantCategory: product.variantCategory,
    });

    // `checked` stays undefined outside select mode, which makes a row open its variant instead of
    // choosing it. The selection is among the dependencies so that the rows are drawn anew when it
    // changes. Rows are compared by `id`, so a row that was fetched again still counts as chosen.
    const drawVariant = useCallback(
      (variant: ProductVariantRow, index: number) => (
        <VariantRow
          variant={variant}
          index={index}
          showCost={showCost}
          showPrice={showPrice}
          checked={selectMode ? checkedValues.some(({ id }) => id === variant.id) : undefined}
          onCheck={onChangeChecked}
          onAddPicture={addPicture}
        />
      ),
      [showCost, showPrice, selectMode, checkedValues],
    );

    return (
      <>
        <PaginatedList
          {...rows}
          renderItem={drawVariant}
          // The cart floats over the last row.
          endSpace={130}
          ListHeaderComponent={
            <>
              <ProductInformation
                product={product}
                productId={route.params?.productId}
                showCost={showCost}
                showPrice={showPrice}
              />
              <View style={styles.heading}>
                <Text style={styles.title}>{`规格列表 ( ${product.variantsCount} )`}</Text>
                {selectMode && isComplete ? (
                  <TextButton title="全选" onPress={checkAll} />
                ) : (
                  <TextButton title="+ 创建规格" onPress={createVariant} />
                )}
              </View>
            </>
          }
        />
        {selectMode && (
          <CartBar chosen={checkedValues} fromSample={route.params?.isSample ?? false} onAdded={uncheckAll} />
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({
  heading: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 10,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  title: Texts.name,
});
