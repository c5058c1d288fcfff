/*
 * Lets the user pick a label style for products and prints the product named by the route's
 * `productId`. Without a `buttonTitle`, the panel is opened from the header.
 */
import { fetchLabelStyles } from '@/Data/labelStyleQueries';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { PrintStyleScreen } from './PrintStyleScreen';
import { ProductLabelPrinter } from './ProductLabelPrinter';

export const ProductPrintSettingSubmit = withData(
  [fetchLabelStyles('Product')],
  function ProductPrintSettingSubmit({ labelStyles, route }) {
    // `productPrintSize` is also what `productLabels` reads for a `Product`; the two must stay the
    // same.
    return (
      <PrintStyleScreen
        labelStyles={labelStyles}
        setting="productPrintSize"
        printer={(panel) => (
          <ProductLabelPrinter
            {...panel}
            productId={paramsOf<'ProductPrintSettingSubmit'>(route).productId}
          />
        )}
      />
    );
  },
);
