/*
 * Puts the body of the product page into an approval screen, which gets the product's
 * `creationAuditing` and the whole query. The body takes its product for granted, so it is drawn
 * only when there is one.
 */
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { fetchProductById } from '../queries';
import { fetchProductVariantsByProductId } from '../variantQueries';
import { ProductDetailBody } from './ProductDetailBody';

/** A new product that is to be approved. */
export const AuditingProductDetail = withData(
  [fetchProductById, fetchProductVariantsByProductId],
  function AuditingProductDetail({ product: query, productVariants, route }) {
    const { product } = query;
    return (
      <ApprovalScreen title="产品详情页" query={query} approval={product?.creationAuditing} route={route}>
        {product && <ProductDetailBody product={query} productVariants={productVariants} />}
      </ApprovalScreen>
    );
  },
);
