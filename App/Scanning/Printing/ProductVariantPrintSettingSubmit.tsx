/*
 * Lets the user pick a label style for product variants and prints the variant whose id comes with
 * the route, through a panel opened from the header.
 */
import { fetchLabelStyles } from '@/Data/labelStyleQueries';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { PrintStyleScreen } from './PrintStyleScreen';
import { ProductVariantLabelPrinter } from './ProductVariantLabelPrinter';

export const ProductVariantPrintSettingSubmit = withData(
  [fetchLabelStyles('ProductVariant')],
  function ProductVariantPrintSettingSubmit({ labelStyles, route }) {
    // The choice is kept under `skuPrintSize`, apart from that of products, and `productLabels`
    // looks there for a `ProductVariant`.
    return (
      <PrintStyleScreen
        labelStyles={labelStyles}
        setting="skuPrintSize"
        printer={(panel) => (
          <ProductVariantLabelPrinter
            {...panel}
            productVariantId={paramsOf<'ProductVariantPrintSettingSubmit'>(route).productVariantId}
          />
        )}
      />
    );
  },
);
