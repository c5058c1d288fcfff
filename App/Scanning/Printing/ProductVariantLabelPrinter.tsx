/*
 * Gives `PrintPanel` the label of one product variant, and leaves opening and closing to the
 * caller's props.
 */
import { productLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';

type Props = PrintPanelProps & { productVariantId: string };

export function ProductVariantLabelPrinter({ productVariantId, ...panel }: Props) {
  return <PrintPanel {...panel} labels={productLabels('ProductVariant', productVariantId)} />;
}
