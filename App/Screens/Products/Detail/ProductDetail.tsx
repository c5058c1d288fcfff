/*
 * Draws the page of one product and holds the switch between looking at its variants and choosing
 * among them. The header's button turns `selectMode` over and passes it down, while the choice
 * itself is kept in `ProductDetailBody`. Without a product the query goes to `MissingRecord`
 * instead.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { goBackToNews } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { useCartKinds } from '../../Cart/useCartKinds';
import { fetchProductByIdWithoutVariants } from '../queries';
import { fetchProductVariantsByProductId } from '../variantQueries';
import { ProductDetailBody } from './ProductDetailBody';

/** One product with its variants, which can be put into the cart together. */
export const ProductDetail = withData(
  [fetchProductByIdWithoutVariants, fetchProductVariantsByProductId],
  function ProductDetail({ product, productVariants }) {
    const [selectMode, setSelectMode] = useState(false);
    // The batch button needs both a variant to choose and at least one of these kinds. The count
    // is turned into a boolean there, as a plain 0 would be passed to the header as its element.
    const kinds = useCartKinds();
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="产品详情页"
          leftClick={goBackToNews}
          rightElement={
            !!product.product?.variantsCount &&
            kinds.length > 0 && (
              <TextButton
                title={selectMode ? '取消批量' : '批量操作'}
                onPress={() => setSelectMode(!selectMode)}
              />
            )
          }
        />
        {product.product ? (
          <ProductDetailBody product={product} productVariants={productVariants} selectMode={selectMode} />
        ) : (
          <MissingRecord query={product} />
        )}
      </View>
    );
  },
);
